/*
 * Reads a bare number as one point at time 0, which holds for the whole sound, and a list as its
 * points. Writing uses just the list form, so 5 becomes [[0, 5]], and both spellings give
 * SoundSheet.Fingerprint the same text.
 */
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Ironvale.ContentBuild.Sound;

/// <summary>Reads both JSON forms of a <see cref="Glide"/>.</summary>
internal sealed class GlideConverter : JsonConverter<Glide>
{
    public override Glide Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options)
    {
        if (reader.TokenType == JsonTokenType.Number)
            return new Glide((0, reader.GetSingle()));

        float[][] points = JsonSerializer.Deserialize<float[][]>(ref reader, options)!;
        // Glide falls back on its first point, so an empty list is refused here.
        if (points.Length == 0 || points.Any(point => point.Length != 2))
            throw new JsonException("A changing value is written as [[seconds, value], …].");

        return new Glide([.. points.Select(point => (point[0], point[1]))]);
    }

    public override void Write(Utf8JsonWriter writer, Glide value, JsonSerializerOptions options) =>
        JsonSerializer.Serialize(writer, value.Points.Select(point => new[] { point.Time, point.Value }), options);
}
