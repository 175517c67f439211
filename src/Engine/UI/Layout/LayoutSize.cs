namespace Ironvale.Engine;

/// <summary>The size requirements of one object along one axis.</summary>
internal readonly record struct LayoutSize(float Minimum, float Preferred, float Flexible)
{
    /// <summary>The object requests no size. Its current one may come from an earlier stretch, and must not keep it from shrinking.</summary>
    public bool IsCurrentSize { get; private init; }

    /// <summary>
    /// A <see cref="LayoutEntry"/> takes precedence, then components that report a size; other objects keep their current size.
    /// </summary>
    public static LayoutSize Of(RectTransform rect, Axis axis)
    {
        float min = 0, preferred = -1, flexible = 0;
        IReadOnlyList<Component> components = rect.Object.Components;
        for (int i = 0; i < components.Count; i++)
        {
            if (components[i] is not ILayoutSize size || !components[i].IsRunning)
                continue;
            min = MathF.Max(min, size.Minimum(axis));
            preferred = MathF.Max(preferred, size.Preferred(axis));
            flexible = MathF.Max(flexible, size.Flexible(axis));
        }

        if (rect.Object.Get<LayoutEntry>() is { IsRunning: true } entry)
        {
            min = Along(entry.Minimum, axis) is >= 0 and var l ? l : min;
            preferred = Along(entry.Preferred, axis) is >= 0 and var p ? p : preferred;
            flexible = MathF.Max(flexible, Along(entry.Flexible, axis));
            preferred = preferred < 0 && min > 0 ? min : preferred;
        }

        if (preferred < 0)
            return new LayoutSize(Along(rect.Size, axis), Along(rect.Size, axis), flexible) { IsCurrentSize = true };
        return new LayoutSize(min, MathF.Max(min, preferred), flexible);
    }

    public static float Along(Vector2 vector, Axis axis) => axis == Axis.Horizontal ? vector.X : vector.Y;
}
