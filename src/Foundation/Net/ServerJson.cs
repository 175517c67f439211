using System.Text.Json;

namespace Ironvale.Game;

/// <summary>Reads what the server sends, which may come from another version or be damaged.</summary>
public static class ServerJson
{
    /// <summary>
    /// Returns the default if the text is empty or not a valid <typeparamref name="T"/>; the text itself is never logged.
    /// </summary>
    public static T? Read<T>(string? text)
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
}
