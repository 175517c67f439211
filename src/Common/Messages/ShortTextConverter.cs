using System.Text.Json;
using System.Text.Json.Serialization;

namespace Ironvale.Messages;

/// <summary>No text that players enter or that the game sends in a request is longer.</summary>
internal sealed class ShortTextConverter : JsonConverter<string>
{
    private const int LONGEST = 1000;

    public override string Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) =>
        reader.GetString() is { Length: <= LONGEST } text ? text : throw new JsonException();

    public override void Write(Utf8JsonWriter writer, string value, JsonSerializerOptions options) => writer.WriteStringValue(value);
}
