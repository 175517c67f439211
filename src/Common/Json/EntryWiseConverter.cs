/*
 * Loads the whole dictionary into a document, then deserializes each entry on its own, so that a
 * bad entry costs only itself and is reported through Json.OnEntrySkipped.
 */
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Ironvale;

/// <summary>Reads a dictionary entry by entry, skipping invalid entries instead of failing as a whole.</summary>
public sealed class EntryWiseConverter<T> : JsonConverter<Dictionary<string, T>>
    where T : class
{
    public override Dictionary<string, T> Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options)
    {
        // ParseValue consumes the complete value first, so a failing entry can't leave the reader
        // stranded halfway.
        Dictionary<string, T> entries = [];
        using JsonDocument map = JsonDocument.ParseValue(ref reader);
        if (map.RootElement.ValueKind != JsonValueKind.Object)
            return entries;
        foreach (JsonProperty entry in map.RootElement.EnumerateObject())
        {
            try
            {
                // A null entry is dropped without a report; of duplicate names, the last valid one
                // wins.
                if (entry.Value.Deserialize<T>(options) is { } value)
                    entries[entry.Name] = value;
            }
            catch (Exception problem) when (problem is JsonException or FormatException)
            {
                Json.OnEntrySkipped?.Invoke($"{typeof(T).Name} {entry.Name}: {problem.Message}");
            }
        }

        return entries;
    }

    /// <summary>
    /// Attach this converter to members only: registered in the options, it would call itself
    /// endlessly here.
    /// </summary>
    public override void Write(Utf8JsonWriter writer, Dictionary<string, T> value, JsonSerializerOptions options) =>
        JsonSerializer.Serialize(writer, value, options);
}
