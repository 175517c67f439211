namespace Ironvale.Game.UI;

/// <summary>Places an arrow that points to something which the player can't see now.</summary>
internal static class ViewPointer
{
    /// <summary>Fraction of the window's height between the edge and the sign, and the width of what stays upright behind its arrow.</summary>
    private const float EDGE_MARGIN = .015f, WIDTH = .08f;

    /// <summary>Fraction of the window's height between its tip and the buttons below: nearer, it would seem to point at one of them.</summary>
    private const float CLEARANCE = .08f;

    /// <returns>The point nearest to a hidden one that is above the cards and not behind a panel, in pixels.</returns>
    public static Vector2 FindEdge(Vector2 hidden, Rect free)
    {
        Vector2 size = new(WIDTH * Display.Height);
        Rect safe = new(free.X + size.X / 2, free.Y, free.Width - size.X, Display.Height - free.Y);
        Vector2 tip = Clamp(hidden, safe, EDGE_MARGIN);
        tip.Y = MathF.Max(tip.Y, BarCover.GetHandTop(tip.X - size.X / 2, tip.X + size.X / 2) + CLEARANCE * Display.Height);
        return tip - Vector2.UnitY * BarCover.GetOverlap(new Rect(tip.X - size.X / 2, tip.Y - size.Y, size.X, size.Y));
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
        arrow.LocalRotation = Maths.AngleAxis(way == Vector2.Zero ? 0 : MathF.Atan2(way.X, -way.Y) * 180 / MathF.PI, Vector3.UnitZ);
        upright.LocalRotation = Quaternion.Inverse(arrow.LocalRotation);
        if (arrow.Parent is RectTransform parent && parent.ToLocal(tip) is { } place)
            arrow.AnchoredPosition = place - parent.Rect.Position;
    }
}
