using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Nodes;
using System.Text.Json.Serialization.Metadata;

namespace Ironvale;

/// <summary>
/// The JSON that the game stores and exchanges: public fields or members with a declared key, base class first. Unknown keys are ignored;
/// null members are skipped, so that the field keeps its default.
/// </summary>
public static class Json
{
    private static readonly JsonSerializerOptions s_Compact = CreateOptions();
    private static readonly JsonSerializerOptions s_Indented = CreateOptions(indented: true);

    /// <summary>Raised with the reason when a dictionary's invalid entry is skipped.</summary>
    public static Action<string>? OnEntrySkipped { get; set; }

    public static string Write(object? value, bool indented = false) =>
        JsonSerializer.Serialize(value, value?.GetType() ?? typeof(object), indented ? s_Indented : s_Compact);

    /// <summary>Throws <see cref="JsonException"/> if the text is not a valid <typeparamref name="T"/>.</summary>
    public static T? Read<T>(string text)
    {
        if (!text.Contains("null", StringComparison.Ordinal))
            return JsonSerializer.Deserialize<T>(text, s_Compact);

        JsonNode? tree = JsonNode.Parse(text);
        DropNullMembers(tree);
        return tree.Deserialize<T>(s_Compact);
    }

    /// <summary>
    /// The first object of a type takes long to read, because its members' setters are compiled. This does it in advance, on any thread.
    /// </summary>
    /// <param name="type">The type; those of its members are prepared, too.</param>
    /// <param name="prepared">The types that can be skipped.</param>
    public static void Prepare(Type type, HashSet<Type> prepared)
    {
        if (!prepared.Add(type))
            return;
        JsonTypeInfo info = s_Compact.GetTypeInfo(type);
        if (info.ElementType is { } element)
            Prepare(element, prepared);
        if (info is not { Kind: JsonTypeInfoKind.Object, CreateObject: not null } || JsonSerializer.Deserialize("{}", info) is not { } sample)
            return;
        foreach (JsonPropertyInfo member in info.Properties)
        {
            Prepare(member.PropertyType, prepared);
            member.Set?.Invoke(sample, member.Get?.Invoke(sample));
        }
    }

    private static void DropNullMembers(JsonNode? node)
    {
        if (node is JsonArray list)
        {
            foreach (JsonNode? entry in list)
                DropNullMembers(entry);
        }
        else if (node is JsonObject members)
        {
            foreach ((string key, JsonNode? value) in members.ToList())
            {
                if (value == null)
                    members.Remove(key);
                else
                    DropNullMembers(value);
            }
        }
    }

    internal static JsonSerializerOptions CreateOptions(bool indented = false) => new()
    {
        WriteIndented = indented,
        IncludeFields = true,
        Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
        NumberHandling = System.Text.Json.Serialization.JsonNumberHandling.AllowReadingFromString,
        Converters = { new FloatConverter(), new DoubleConverter() },
        TypeInfoResolver = new DefaultJsonTypeInfoResolver { Modifiers = { JsonMembers.Arrange } },
    };
}
