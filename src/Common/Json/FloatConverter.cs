using System.Globalization;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Ironvale;

/// <summary>Writes a decimal point even for whole numbers, so that readers parse them as floating point.</summary>
internal sealed class FloatConverter : JsonConverter<float>
{
    public override float Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) =>
        (float)DoubleConverter.ReadNumber(ref reader);

    public override void Write(Utf8JsonWriter writer, float value, JsonSerializerOptions options) =>
        writer.WriteRawValue(DoubleConverter.WithPoint(value.ToString("R", CultureInfo.InvariantCulture)));
}
