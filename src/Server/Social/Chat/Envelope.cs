using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Ironvale.Server;

/// <summary>A real-time message: its type selects the client's handler, and its data is a JSON string.</summary>
internal sealed record Envelope(
    [property: JsonPropertyName("type")] string Type, [property: JsonPropertyName("data")] string? Data)
{
    private static readonly JsonSerializerOptions s_Json = new() { Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };

    public static Envelope Of(string type, object? data = null) => new(type, data == null ? null : MessageJson.Write(data));

    public static Envelope Parse(string json) => JsonSerializer.Deserialize<Envelope>(json, s_Json)!;

    public static string ToJson(object value) => JsonSerializer.Serialize(value, s_Json);
}
