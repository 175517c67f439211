using System.Text.Json.Nodes;

namespace Ironvale.ContentBuild.Motion;

/// <summary>Shared animator definitions. A kind may be "like" another one and list only the differences.</summary>
internal sealed class AnimatorKinds
{
    private const string STATES = "states", PARTS = "parts";

    private readonly Dictionary<string, (string Source, JsonObject Text)> m_Kinds = [];

    /// <param name="files">Keyed by source path.</param>
    public AnimatorKinds(IEnumerable<KeyValuePair<string, JsonObject>> files)
    {
        foreach ((string source, JsonObject file) in files)
        {
            string name = file["kind"]!.GetValue<string>();
            if (!m_Kinds.TryAdd(name, (source, file)))
                throw new ContentException(source, 1, $"The kind \"{name}\" is already defined in {m_Kinds[name].Source}; rename one of them");
        }
    }

    /// <param name="row">
    /// { "kind": "people", "Attack": "people_throw", "onHit": { "Attack": "wp_throw" } }: plain strings assign clips to states.
    /// </param>
    public JsonObject With(JsonObject row)
    {
        var states = new JsonObject(row.Where(field => field.Key != "kind" && field.Value is JsonValue).Select(Copy));
        var changes = new JsonObject(row.Where(field => field.Value is JsonObject).Select(Copy)) { [STATES] = states };
        JsonObject whole = Merge(Find(row["kind"]!.GetValue<string>()), changes);
        CheckStates(changes, whole);
        return whole;
    }

    /// <summary>Sounds and effects of a state that the model doesn't have would never be noticed.</summary>
    private static void CheckStates(JsonObject changes, JsonObject whole)
    {
        HashSet<string> states = [.. NamesIn(whole, STATES).SelectMany(static state => new[] { state, state.Split('/')[0] }), .. NamesIn(whole, PARTS)];
        string? unknown = changes.Where(static list => list.Key is not (STATES or PARTS or "parameters"))
            .SelectMany(list => NamesIn(changes, list.Key)).FirstOrDefault(state => !states.Contains(state));
        if (unknown != null)
            throw new KeyNotFoundException($"There is no state \"{unknown}\"");
    }

    private static IEnumerable<string> NamesIn(JsonObject record, string field) => record[field]?.AsObject().Select(static entry => entry.Key) ?? [];

    /// <param name="steps">The inheritance depth from the requested kind.</param>
    private JsonObject Find(string name, int steps = 0)
    {
        if (!m_Kinds.TryGetValue(name, out (string Source, JsonObject Text) kind))
            throw new KeyNotFoundException($"There is no kind \"{name}\"; expected one of {string.Join(", ", m_Kinds.Keys)}");
        if (steps > m_Kinds.Count)
            throw new ContentException(kind.Source, 1, $"The kind \"{name}\" inherits from itself");
        return kind.Text["like"] is { } other ? Merge(Find(other.GetValue<string>(), steps + 1), kind.Text) : kind.Text;
    }

    /// <summary>Records are merged, lists are concatenated, and everything else is replaced.</summary>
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
