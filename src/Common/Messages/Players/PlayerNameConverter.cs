using System.Text.Json;
using System.Text.Json.Serialization;

namespace Ironvale.Messages;

/// <summary>Reads a player's name as the player is shown: accounts without a chosen name share a translated one.</summary>
public sealed class PlayerNameConverter : JsonConverter<string>
{
    /// <summary>Set by the game, which knows the language.</summary>
    public static Func<string, string> Display { get; set; } = static name => name;

    public override string Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) => Display(reader.GetString()!);

    public override void Write(Utf8JsonWriter writer, string value, JsonSerializerOptions options) => writer.WriteStringValue(value);
}
