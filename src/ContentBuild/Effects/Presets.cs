using System.Text.Json.Nodes;

namespace Ironvale.ContentBuild.Effects;

/// <summary>
/// Expands records of the form <c>{ "is": "preset", "value": … }</c>. A preset holds default values and either builds on another
/// preset or has a "body", in which "$value" is replaced, and "$value+End" by the value with that end. References to values that were not set are left out.
/// </summary>
internal sealed class Presets(IEnumerable<KeyValuePair<string, JsonNode?>> presets)
{
    private const string IS = "is";
    private const string BODY = "body";

    private readonly Dictionary<string, JsonNode?> m_Presets = new(presets);

    /// <exception cref="KeyNotFoundException">An unknown preset, or a value that its preset does not use.</exception>
    public JsonNode Expand(JsonNode node) =>
        node is JsonObject call && call.ContainsKey(IS) ? Expand(Apply(call)) : MapChildren(node, Expand);

    private static JsonNode MapChildren(JsonNode node, Func<JsonNode, JsonNode?> map) => node switch
    {
        JsonObject record => new JsonObject(
            record.Select(field => KeyValuePair.Create(field.Key, map(field.Value!))).Where(static field => field.Value != null)),
        JsonArray list => new JsonArray([.. list.Select(item => map(item!)).Where(static item => item != null)]),
        _ => node.DeepClone(),
    };

    private JsonNode Apply(JsonObject call)
    {
        Dictionary<string, JsonNode> values = CollectValues(call);
        HashSet<string> used = [IS];
        JsonNode body = Fill(values[BODY])!;
        return call.FirstOrDefault(field => !used.Contains(field.Key)).Key is { } unused && unused != "id"
            ? throw new KeyNotFoundException($"the preset \"{call[IS]}\" has no value \"{unused}\"")
            : body;

        JsonNode? Fill(JsonNode node)
        {
            if (node is not JsonValue text || !text.TryGetValue(out string? written) || written is not ['$', .. var name])
                return MapChildren(node, Fill);
            string[] parts = name.Split('+', 2);
            used.Add(parts[0]);
            JsonNode? filled = values.TryGetValue(parts[0], out JsonNode? value) ? Fill(value) : null;
            return filled != null && parts.Length > 1 ? JsonValue.Create(filled + parts[1]) : filled;
        }
    }

    /// <summary>The call's own values, then the defaults of its presets. An object is named after the preset it calls.</summary>
    private Dictionary<string, JsonNode> CollectValues(JsonObject call)
    {
        var values = new Dictionary<string, JsonNode>();
        for (JsonObject? level = call; level != null; level = level[IS] is { } parent ? Find(parent.ToString()) : null)
        {
            foreach ((string name, JsonNode? value) in level)
                values.TryAdd(name, value!);
        }

        values.TryAdd("name", call[IS]!);
        return values;
    }

    private JsonObject Find(string name) =>
        m_Presets.GetValueOrDefault(name)?.AsObject() ?? throw new KeyNotFoundException($"there is no preset \"{name}\"");
}
