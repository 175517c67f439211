using System.Text.Json;

namespace Ironvale.Server;

/// <summary>A JSON object sent by a client. Every accessor returns a value of the right type or refuses the request.</summary>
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
        catch (JsonException problem)
        {
            throw new Refusal(problem.Message);
        }
    }

    public bool Has(string name) => m_Object.TryGetProperty(name, out JsonElement value) && value.ValueKind != JsonValueKind.Null;

    public int Int(string name) => ToInt(Get(name), name);

    public int Int(string name, int absent) => Has(name) ? Int(name) : absent;

    public long Long(string name)
    {
        JsonElement value = Get(name);
        return value.ValueKind == JsonValueKind.Number && value.TryGetInt64(out long number) ? number : throw Wrong(name);
    }

    public float Float(string name)
    {
        JsonElement value = Get(name);
        if (value.ValueKind != JsonValueKind.Number || !value.TryGetSingle(out float number) || !float.IsFinite(number))
            throw Wrong(name);
        return number;
    }

    /// <summary>Accepts 0, 1, false and true; false if absent.</summary>
    public bool Flag(string name)
    {
        if (!Has(name))
            return false;

        JsonElement value = Get(name);
        return value.ValueKind switch
        {
            JsonValueKind.True => true,
            JsonValueKind.False => false,
            _ => ToInt(value, name) != 0,
        };
    }

    public string Text(string name) => ToText(Get(name), name);

    public string Text(string name, string absent) => Has(name) ? Text(name) : absent;

    public Fields Object(string name) => new(Get(name), name);

    public Fields[] Objects(string name) => List(name, (value, list) => new Fields(value, list));

    public int[] Ints(string name) => List(name, ToInt);

    public string[] Texts(string name) => List(name, ToText);

    private static int ToInt(JsonElement value, string name) =>
        value.ValueKind == JsonValueKind.Number && value.TryGetInt32(out int number) ? number : throw Wrong(name);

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

    private T[] List<T>(string name, Func<JsonElement, string, T> read)
    {
        JsonElement list = Get(name);
        if (list.ValueKind != JsonValueKind.Array || list.GetArrayLength() > LONGEST_LIST)
            throw Wrong(name);
        return [.. list.EnumerateArray().Select(value => read(value, name))];
    }
}
