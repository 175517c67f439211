namespace Ironvale.Engine;

/// <summary>A value over time: keys with tangents, held at both ends.</summary>
public sealed class Curve(params Curve.Key[] keys)
{
    /// <param name="Time">Keys rise by time.</param>
    /// <param name="Value">At the key.</param>
    /// <param name="In">Slope before the key.</param>
    /// <param name="Out">Slope behind the key.</param>
    public readonly record struct Key(float Time, float Value, float In = 0, float Out = 0);

    public static Curve Linear { get; } = new(new Key(0, 0, 1, 1), new Key(1, 1, 1, 1));

    /// <summary>Slow at both ends.</summary>
    public static Curve EaseInOut { get; } = new(new Key(0, 0), new Key(1, 1));

    public static Curve Constant(float value) => new(new Key(0, value));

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
