using System.Text.Json;
using System.Text.Json.Serialization;

namespace Ironvale.Server;

/// <summary>Stores a part of a response as it will be sent.</summary>
internal sealed class StoredMessageConverter<T> : JsonConverter<T>
    where T : class
{
    public override T? Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) => MessageJson.ReadStored<T>(ref reader);

    public override void Write(Utf8JsonWriter writer, T value, JsonSerializerOptions options) => MessageJson.Write(writer, value);
}
