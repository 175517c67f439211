/*
 * Converts doubles for the options that Json creates, and shares its parsing and formatting with
 * FloatConverter, so that both types follow the same rules.
 */
using System.Globalization;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Ironvale;

/// <summary>Writes a decimal point even for whole numbers, so that readers parse them as floating point.</summary>
internal sealed class DoubleConverter : JsonConverter<double>
{
    public override double Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) => ReadNumber(ref reader);

    public override void Write(Utf8JsonWriter writer, double value, JsonSerializerOptions options) =>
        writer.WriteRawValue(WithPoint(value.ToString("R", CultureInfo.InvariantCulture)));

    public static double ReadNumber(ref Utf8JsonReader reader)
    {
        // A custom converter must accept quoted numbers itself; "1.5" and 1.5 both give 1.5.
        if (reader.TokenType != JsonTokenType.String)
            return reader.GetDouble();
        bool isNumber = double.TryParse(reader.GetString(), NumberStyles.Float, CultureInfo.InvariantCulture, out double value);
        return isNumber ? value : throw new JsonException("not a number");
    }

    /// <summary>
    /// 3 becomes 3.0, while 0.5 and 1E+20 already read as floating point and stay unchanged.
    /// </summary>
    public static string WithPoint(string number) => number.AsSpan().IndexOfAny(".eEN∞") < 0 ? number + ".0" : number;
}
