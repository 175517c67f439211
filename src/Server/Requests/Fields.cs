using System.Text.Json;

namespace Ironvale.Server;

/// <summary>
/// A JSON object sent by a client. Requests are read as a whole; the accessors are for what every request has and for real-time frames.
/// </summary>
internal readonly struct Fields
{
    private const int LONGEST_TEXT = 1000;
    private const int LONGEST_LIST = 2000;

    private static readonly JsonDocumentOptions s_Options = new() { MaxDepth = 12, AllowDuplicateProperties = false };

    private readonly JsonElement m_Object;

    private Fields(JsonElement element, string name)
    {
        if (element.ValueKind != JsonValueKind.Object)
            throw Wrong(name);
        m_Object = element;
    }

    public static Fields Parse(string json)
    {
        try
        {
            using JsonDocument document = JsonDocument.Parse(json, s_Options);
            return new Fields(document.RootElement.Clone(), "body");
        }
        catch (Exception e) when (e is JsonException or InvalidOperationException or ArgumentException)
        {
            throw new Refusal("the body is not JSON");
        }
    }

    /// <summary>Reads the object as a message; refuses it if a field is missing or of the wrong kind.</summary>
    public T Read<T>()
    {
        try
        {
            return MessageJson.Read<T>(m_Object);
        }
        catch (Exception problem) when (problem is JsonException or InvalidOperationException)
        {
            throw new Refusal(problem.Message);
        }
    }

    public int Int(string name)
    {
        JsonElement value = Get(name);
        return value.ValueKind == JsonValueKind.Number && value.TryGetInt32(out int number) ? number : throw Wrong(name);
    }

    public long Long(string name)
    {
        JsonElement value = Get(name);
        return value.ValueKind == JsonValueKind.Number && value.TryGetInt64(out long number) ? number : throw Wrong(name);
    }

    public string Text(string name) => ToText(Get(name), name);

    public Fields Object(string name) => new(Get(name), name);

    public string[] Texts(string name)
    {
        JsonElement list = Get(name);
        if (list.ValueKind != JsonValueKind.Array || list.GetArrayLength() > LONGEST_LIST)
            throw Wrong(name);
        return [.. list.EnumerateArray().Select(value => ToText(value, name))];
    }

    private static string ToText(JsonElement value, string name)
    {
        try
        {
            string? text = value.ValueKind == JsonValueKind.String ? value.GetString() : null;
            return text is { Length: <= LONGEST_TEXT } ? text : throw Wrong(name);
        }
        catch (InvalidOperationException)
        {
            throw Wrong(name);
        }
    }

    private static Refusal Wrong(string name) => new($"'{name}' is missing or of the wrong kind");

    private JsonElement Get(string name) => m_Object.TryGetProperty(name, out JsonElement value) ? value : throw Wrong(name);
}
