namespace Ironvale.Engine;

/// <summary>A keyframed curve with tangents, clamped at both ends.</summary>
public sealed class Curve(params Curve.Key[] keys)
{
    /// <param name="Time">Keys are sorted by time.</param>
    /// <param name="Value">The value at the key.</param>
    /// <param name="In">The incoming tangent.</param>
    /// <param name="Out">The outgoing tangent.</param>
    public readonly record struct Key(float Time, float Value, float In = 0, float Out = 0);

    public static Curve Linear { get; } = new(new Key(0, 0, 1, 1), new Key(1, 1, 1, 1));

    public static Curve EaseInOut { get; } = new(new Key(0, 0), new Key(1, 1));

    public static Curve Constant(float value) => new(new Key(0, value));

    /// <summary>
    /// Creates a smooth curve through the points that doesn't overshoot. It loops seamlessly if the first and last values are equal.
    /// </summary>
    public static Curve Through(params ReadOnlySpan<(float Time, float Value)> points)
    {
        int last = points.Length - 1;
        bool closed = last > 1 && points[0].Value == points[last].Value;
        var result = new Key[points.Length];
        for (int i = 0; i <= last; i++)
        {
            float? before = null, after = null;
            if (i > 0)
                before = Slope(points[i - 1], points[i]);
            else if (closed)
                before = Slope(points[last - 1], points[last]);
            if (i < last)
                after = Slope(points[i], points[i + 1]);
            else if (closed)
                after = Slope(points[0], points[1]);
            float slope = before is { } b && after is { } a ? Mean(b, a) : before ?? after ?? 0;
            result[i] = new Key(points[i].Time, points[i].Value, slope, slope);
        }

        return new Curve(result);
    }

    private static float Slope((float Time, float Value) from, (float Time, float Value) to) =>
        to.Time > from.Time ? (to.Value - from.Value) / (to.Time - from.Time) : 0;

    /// <summary>The harmonic mean keeps the curve between its points; a turning point is flat.</summary>
    private static float Mean(float before, float after) => before * after <= 0 ? 0 : 2 * before * after / (before + after);

    public IReadOnlyList<Key> Keys => keys;

    public float Length => keys.Length == 0 ? 0 : keys[^1].Time;

    public float Evaluate(float time)
    {
        if (keys.Length == 0)
            return 0;
        if (!(time > keys[0].Time))
            return keys[0].Value;
        int next = 1;
        while (next < keys.Length && keys[next].Time <= time)
            next++;
        return next == keys.Length ? keys[^1].Value : Between(keys[next - 1], keys[next], time);
    }

    private static float Between(Key a, Key b, float time)
    {
        float length = b.Time - a.Time, t = (time - a.Time) / length, t2 = t * t, t3 = t2 * t;
        return (2 * t3 - 3 * t2 + 1) * a.Value + (t3 - 2 * t2 + t) * length * a.Out
            + (3 * t2 - 2 * t3) * b.Value + (t3 - t2) * length * b.In;
    }
}
