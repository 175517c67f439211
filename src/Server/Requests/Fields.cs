using System.Text.Json;

namespace Ironvale.Server;

/// <summary>A JSON object sent by a client.</summary>
internal readonly struct Fields
{
    private static readonly JsonDocumentOptions s_Options = new() { MaxDepth = 12, AllowDuplicateProperties = false };

    private readonly JsonElement m_Object;

    private Fields(JsonElement element) => m_Object = element;

    public static Fields Parse(string json)
    {
        try
        {
            using JsonDocument document = JsonDocument.Parse(json, s_Options);
            JsonElement root = document.RootElement;
            return root.ValueKind == JsonValueKind.Object ? new Fields(root.Clone()) : throw new JsonException();
        }
        catch (Exception e) when (e is JsonException or InvalidOperationException or ArgumentException)
        {
            throw new Refusal("the body is not a JSON object");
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

    /// <summary>The number that every request of a session has.</summary>
    public int GetMessageNumber() =>
        m_Object.TryGetProperty(GameWire.MESSAGE_NUMBER, out JsonElement value)
        && value.ValueKind == JsonValueKind.Number && value.TryGetInt32(out int number)
            ? number
            : throw new Refusal("no message number");
}
