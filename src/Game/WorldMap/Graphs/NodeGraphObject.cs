using System.Text.Json.Nodes;

namespace Ironvale.Game.Graph;

/// <summary>Base class for the nodes, branches and requirements of a graph.</summary>
public abstract class NodeGraphObject
{
    [Authored] public string ID { get; set; } = "";

    [Authored] public Vector3 GraphPosition { get; set; }

    public Vector2 GraphPosition2D => new(GraphPosition.X, GraphPosition.Z);

    public NodeGraph? Parent { get; internal set; }

    /// <summary>Keyed by id; throws if an id occurs twice.</summary>
    public static JsonObject ToJson(IEnumerable<NodeGraphObject> objects) =>
        new(objects.Select(static item => KeyValuePair.Create<string, JsonNode?>(item.ID, item.ToJson())));

    public virtual JsonObject ToJson() => new() { ["ID"] = ID };

    protected static JsonObject With(JsonObject json, params ReadOnlySpan<(string Key, JsonNode? Value)> members)
    {
        foreach ((string key, JsonNode? value) in members)
            json.Add(key, value);
        return json;
    }
}
