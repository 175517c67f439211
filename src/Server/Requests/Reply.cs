using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Ironvale.Server;

/// <summary>Writes the text of a reply. Members without a value are left out, which the client reads as "nothing new".</summary>
internal static class Reply
{
    public const string REFUSED = """{"success":false}""";
    private const string PLAIN = """{"success":true}""";

    private static readonly JsonSerializerOptions s_Options = new()
    {
        DefaultIgnoreCondition = JsonIgnoreCondition.WhenWritingNull,
        Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
    };

    /// <summary>The members alone, for replies that are kept.</summary>
    public static string ToJson(object members) => JsonSerializer.Serialize(members, s_Options);

    public static string Write(object? members)
    {
        if (members == null)
            return PLAIN;

        string text = ToJson(members);
        return text == "{}" ? PLAIN : string.Concat(PLAIN.AsSpan(0, PLAIN.Length - 1), ",", text.AsSpan(1));
    }
}
