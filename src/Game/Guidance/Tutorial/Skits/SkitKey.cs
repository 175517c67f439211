namespace Ironvale.Game;

/// <summary>A pose that a part of a skit passes through.</summary>
public sealed class SkitKey
{
    /// <summary>Seconds since the part was activated.</summary>
    public float Time;
    public Vector3 Position;

    /// <summary>Euler angles in degrees.</summary>
    public Vector3 Turn;

    /// <summary>For a camera: how far it is from the position that it looks at.</summary>
    public float Distance;

    /// <summary>Follows a smooth curve through the keys. It rests at both ends and wherever a value repeats.</summary>
    /// <param name="keys">At least one, in increasing time.</param>
    /// <param name="time">Seconds.</param>
    /// <param name="value">Selects what to interpolate.</param>
    public static Vector3 Sample(SkitKey[] keys, float time, Func<SkitKey, Vector3> value)
    {
        int next = Array.FindIndex(keys, key => key.Time > time);
        if (next <= 0)
            return value(keys[next == 0 ? 0 : ^1]);

        SkitKey from = keys[next - 1], to = keys[next];
        float span = to.Time - from.Time, t = (time - from.Time) / span, rest = 1 - t;
        return Vector3.Lerp(value(from), value(to), t * t * (3 - 2 * t)) + (Slope(next - 1) * rest - Slope(next) * t) * (t * rest * span);

        Vector3 Slope(int i) => i == 0 || i == keys.Length - 1 || value(keys[i]) == value(keys[i - 1]) || value(keys[i]) == value(keys[i + 1])
            ? Vector3.Zero
            : (value(keys[i + 1]) - value(keys[i - 1])) / (keys[i + 1].Time - keys[i - 1].Time);
    }
}
