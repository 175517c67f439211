using System.Text.Json;
using System.Text.Json.Serialization;

namespace Ironvale.Game;

/// <summary>Reads a player's name as the player is shown: accounts without a chosen name share a translated one.</summary>
internal sealed class PlayerNameConverter : JsonConverter<string>
{
    public override string Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) =>
        AccountsManager.GetDisplayName(reader.GetString()!);

    public override void Write(Utf8JsonWriter writer, string value, JsonSerializerOptions options) => writer.WriteStringValue(value);
}
