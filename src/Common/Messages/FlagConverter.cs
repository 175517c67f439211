/*
 * Lets a bool field that is marked with it travel as a number, which the serializer does not
 * accept for a bool by itself.
 */
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Ironvale.Messages;

/// <summary>Writes a switch as 1 or 0, and reads true and false, too.</summary>
public sealed class FlagConverter : JsonConverter<bool>
{
    /// <summary>
    /// A number other than 0 counts as true, so 2 reads as true; GetInt32 throws on a string or a
    /// fraction such as 0.5.
    /// </summary>
    public override bool Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) => reader.TokenType switch
    {
        JsonTokenType.True => true,
        JsonTokenType.False => false,
        _ => reader.GetInt32() != 0,
    };

    public override void Write(Utf8JsonWriter writer, bool value, JsonSerializerOptions options) => writer.WriteNumberValue(value ? 1 : 0);
}
