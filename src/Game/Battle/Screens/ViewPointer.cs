namespace Ironvale.Game.UI;

/// <summary>Places an arrow that points to something which the player can't see now.</summary>
internal static class ViewPointer
{
    /// <summary>Fraction of the window's height between the edge and the sign, and the width of what stays upright behind its arrow.</summary>
    private const float EDGE_MARGIN = .015f, WIDTH = .08f;

    /// <summary>Fraction of the window's height between its tip and the buttons below: nearer, it would seem to point at one of them.</summary>
    private const float CLEARANCE = .08f;

    /// <summary>Fraction of the window's width by which it moves aside to stand beside the cards instead of above them.</summary>
    private const float MOST_ASIDE = .25f;

    /// <summary>How far to the side it points between the cards, as a fraction of the way down. Else it would point at one of them.</summary>
    private const float STEEP = .4f;

    /// <returns>The point nearest to a hidden one that is beside or above the cards and not behind a panel, in pixels.</returns>
    public static Vector2 FindEdge(Vector2 hidden, Rect free)
    {
        float width = WIDTH * Display.Height;
        Vector2 tip = Clamp(hidden, new Rect(free.X + width / 2, 0, free.Width - width, Display.Height), EDGE_MARGIN);
        float hand = BarCover.GetHandTop(tip.X - width, tip.X + width);
        if (tip.Y < hand && BarCover.FindGap(tip.X, 2 * width) is { } gap && MathF.Abs(gap - tip.X) < MOST_ASIDE * Display.Width)
            tip.X = gap;
        else if (hand > 0)
            tip.Y = MathF.Max(tip.Y, hand + CLEARANCE * Display.Height);
        return tip - Vector2.UnitY * BarCover.GetOverlap(new Rect(tip.X - width / 2, tip.Y - width, width, width));
    }

    /// <param name="margin">Fraction of the window's height.</param>
    public static Vector2 Clamp(Vector2 point, Rect area, float margin)
    {
        Rect inner = area.Grow(-margin * Display.Height);
        return Vector2.Clamp(point, inner.Position, inner.Position + inner.Size);
    }

    /// <param name="arrow">Its origin is the tip, and it points down while it isn't turned.</param>
    /// <param name="upright">What stays upright behind it.</param>
    /// <param name="tip">In pixels.</param>
    /// <param name="goal">In pixels.</param>
    public static void Point(RectTransform arrow, Transform upright, Vector2 tip, Vector2 goal)
    {
        Vector2 way = goal - tip;
        if (way.Y < 0 && tip.Y < BarCover.HandTop)
            way.X = Math.Clamp(way.X, STEEP * way.Y, -STEEP * way.Y);
        arrow.LocalRotation = Maths.AngleAxis(way == Vector2.Zero ? 0 : MathF.Atan2(way.X, -way.Y) * 180 / MathF.PI, Vector3.UnitZ);
        upright.LocalRotation = Quaternion.Inverse(arrow.LocalRotation);
        if (arrow.Parent is RectTransform parent && parent.ToLocal(tip) is { } place)
            arrow.AnchoredPosition = place - parent.Rect.Position;
    }
}
