using System.Text.Json;

namespace Ironvale.Game;

/// <summary>The catalogue of everything that the game asks its server.</summary>
public sealed partial class ServerInterface
{
    public static string BuildJson(IReadOnlyDictionary<string, object?> values) => Json.Write(values);

    /// <summary>None (or 0) for a text that is empty or no <typeparamref name="T"/>; the text itself is never logged.</summary>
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

    /// <summary>What every answer says.</summary>
    public class BaseServerResponse
    {
        public bool success;
    }
}
