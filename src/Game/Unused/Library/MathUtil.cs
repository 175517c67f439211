namespace Ironvale.Game.Core;

/// <summary>Minimum, maximum and clamping for any comparable type.</summary>
/// <remarks>Unused: part of the utility library.</remarks>
public static class MathUtil
{
    public static T Clamp<T>(T value, T min, T max) where T : IComparable<T> =>
        value.CompareTo(min) < 0 ? min : value.CompareTo(max) <= 0 ? value : max;

    /// <summary>Returns the first of equal values, or the default for an empty list.</summary>
    public static T? Max<T>(params IReadOnlyList<T>? values) where T : IComparable<T> => Best(values, 1);

    public static T? Min<T>(params IReadOnlyList<T>? values) where T : IComparable<T> => Best(values, -1);

    /// <summary>The result is not clamped.</summary>
    public static float ConvertRange(float value, float oldMin, float oldMax, float newMin, float newMax) =>
        (value - oldMin) * (newMax - newMin) / (oldMax - oldMin) + newMin;

    private static T? Best<T>(IReadOnlyList<T>? values, int sign) where T : IComparable<T>
    {
        if (values is not { Count: > 0 })
            return default;
        T best = values[0];
        foreach (T value in values)
        {
            if (value.CompareTo(best) * sign > 0)
                best = value;
        }

        return best;
    }
}
