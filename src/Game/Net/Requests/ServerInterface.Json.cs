using System.Text.Json;

namespace Ironvale.Game;

/// <summary>JSON helpers and the base response type.</summary>
public sealed partial class ServerInterface
{
    public static string BuildJson(IReadOnlyDictionary<string, object?> values) => Json.Write(values);

    /// <summary>
    /// Returns the default if the text is empty or not a valid <typeparamref name="T"/>; the text itself is never logged.
    /// </summary>
    public static T? SafeDeserialize<T>(string? text)
    {
        if (Str.IsEmpty(text))
            return default;
        try
        {
            return Json.Read<T>(text!);
        }
        catch (Exception problem) when (problem is JsonException or FormatException or NotSupportedException)
        {
            Log.Error($"ServerInterface.SafeDeserialize() Parse {typeof(T).Name} {problem.Message}  failed");
            return default;
        }
    }

    /// <summary>The fields common to all responses.</summary>
    public class BaseServerResponse
    {
        public bool success;
    }
}
