using System.Text.Json.Serialization;

namespace Ironvale.ContentBuild.Sound;

/// <summary>A value that may change during a sound. Written as 5 or as [seconds, value] pairs in a list.</summary>
[JsonConverter(typeof(GlideConverter))]
public sealed class Glide(params (float Time, float Value)[] points)
{
    public IReadOnlyList<(float Time, float Value)> Points => points;

    /// <summary>Interpolates linearly between the points.</summary>
    public float At(float time) => Find(time, static (from, to, share) => from + (to - from) * share);

    /// <summary>Interpolates exponentially, which sounds linear for pitches.</summary>
    public float Hertz(float time) => Find(time, static (from, to, share) => from * MathF.Pow(to / from, share));

    private float Find(float time, Func<float, float, float, float> between)
    {
        int next = 0;
        while (next < points.Length && points[next].Time <= time)
            next++;

        if (next == 0)
            return points[0].Value;
        if (next == points.Length)
            return points[^1].Value;

        (float start, float from) = points[next - 1];
        (float end, float to) = points[next];
        return between(from, to, (time - start) / (end - start));
    }
}
