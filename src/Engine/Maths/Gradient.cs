/*
 * Blends linearly between the keys on both sides of a position; they must be in ascending order,
 * since the search stops at the first later one.
 */
namespace Ironvale.Engine;

/// <summary>Colours at positions from 0 to 1, clamped at both ends.</summary>
public sealed class Gradient(params (float Position, Color Color)[] keys)
{
    public IReadOnlyList<(float Position, Color Color)> Keys => keys;

    public Color Evaluate(float position)
    {
        if (keys.Length == 0)
            return Color.White;
        int next = 0;
        while (next < keys.Length && keys[next].Position <= position)
            next++;
        if (next == 0 || next == keys.Length)
            return keys[Math.Min(next, keys.Length - 1)].Color;
        (float from, Color first) = keys[next - 1];
        (float to, Color second) = keys[next];
        // The search passes keys at equal positions, so this never divides by zero.
        return Color.Lerp(first, second, (position - from) / (to - from));
    }
}
