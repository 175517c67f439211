namespace Ironvale.Game.Core.UI;

/// <summary>Modifies rectangles along one axis only.</summary>
internal static class RectAxes
{
    public static float Along(this Vector2 vector, Axis axis) => axis == Axis.Horizontal ? vector.X : vector.Y;

    public static Vector2 With(this Vector2 vector, Axis axis, float value) =>
        axis == Axis.Horizontal ? vector with { X = value } : vector with { Y = value };

    /// <summary>Sets both anchors to one fraction of the parent, and the pivot's offset from there.</summary>
    public static void Place(this RectTransform rect, Axis axis, float anchor, float position)
    {
        rect.AnchorMin = rect.AnchorMin.With(axis, anchor);
        rect.AnchorMax = rect.AnchorMax.With(axis, anchor);
        rect.AnchoredPosition = rect.AnchoredPosition.With(axis, position);
    }

    /// <summary>Stretches over a range of the parent.</summary>
    public static void Stretch(this RectTransform rect, Axis axis, float from, float to)
    {
        rect.AnchorMin = rect.AnchorMin.With(axis, from);
        rect.AnchorMax = rect.AnchorMax.With(axis, to);
        rect.OffsetMin = rect.OffsetMin.With(axis, 0);
        rect.OffsetMax = rect.OffsetMax.With(axis, 0);
    }
}
