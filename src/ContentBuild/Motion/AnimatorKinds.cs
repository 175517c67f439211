using System.Text.Json.Nodes;

namespace Ironvale.ContentBuild.Motion;

/// <summary>What all of a kind can do. A kind may be "like" another one and say only what differs.</summary>
internal sealed class AnimatorKinds(IEnumerable<JsonObject> files)
{
    private readonly Dictionary<string, JsonObject> m_Kinds = files.ToDictionary(file => file["kind"]!.GetValue<string>());

    /// <param name="row">{ "kind": "people", "Attack": "people_throw", "onHit": { "Attack": "wp_throw" } }: plain texts are clips of states.</param>
    public JsonObject With(JsonObject row)
    {
        var states = new JsonObject(row.Where(field => field.Key != "kind" && field.Value is JsonValue).Select(Copy));
        var changes = new JsonObject(row.Where(field => field.Value is JsonObject).Select(Copy)) { ["states"] = states };
        return Merge(Find(row["kind"]!.GetValue<string>()), changes);
    }

    private JsonObject Find(string name)
    {
        if (!m_Kinds.TryGetValue(name, out JsonObject? kind))
            throw new KeyNotFoundException($"There is no kind \"{name}\"");
        return kind["like"] is { } other ? Merge(Find(other.GetValue<string>()), kind) : kind;
    }

    /// <summary>Records are laid over each other, lists are joined, all else is replaced.</summary>
    private static JsonObject Merge(JsonObject below, JsonObject above)
    {
        JsonObject merged = below.DeepClone().AsObject();
        foreach ((string name, JsonNode? value) in above)
        {
            merged[name] = (merged[name], value) switch
            {
                (JsonObject old, JsonObject added) => Merge(old, added),
                (JsonArray old, JsonArray added) => new JsonArray([.. old.Concat(added).Select(item => item?.DeepClone())]),
                _ => value?.DeepClone(),
            };
        }

        return merged;
    }

    private static KeyValuePair<string, JsonNode?> Copy(KeyValuePair<string, JsonNode?> field) => new(field.Key, field.Value?.DeepClone());
}
