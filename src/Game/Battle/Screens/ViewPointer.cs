namespace Ironvale.Game.UI;

/// <summary>
/// Places an arrow that points to something which the player can't see now. It keeps off the cards, and apart from others like it.
/// </summary>
internal sealed class ViewPointer
{
    /// <summary>Fraction of the window's height between the edge and the sign, and the width of what stays upright behind its arrow.</summary>
    private const float EDGE_MARGIN = .015f, WIDTH = .08f;

    /// <summary>Fraction of the window's height between its tip and the buttons below: nearer, it would seem to point at one of them.</summary>
    private const float CLEARANCE = .03f;

    /// <summary>Fraction of the window's width by which it moves aside to point between the cards instead of at them.</summary>
    private const float MOST_ASIDE = .25f;

    /// <summary>The room that it needs between the cards, in its own widths. Beside the spells, it would look like one of them.</summary>
    private const float ROOM = 2, ROOM_TO_SINK = 3.4f;

    /// <summary>How far to the side it points between the cards, as a fraction of the way down. Else it would point at one of them.</summary>
    private const float STEEP = .4f;

    /// <summary>How far it may make way for others, in its own widths.</summary>
    private const float REACH = 2.3f;

    /// <summary>The fraction of the way to its new place that it covers in 1/30 s.</summary>
    private const float SPEED = .2f;

    private readonly MarkPlace m_Place = new() { Rank = BarRank.Guiding, IsWanted = true };
    private Vector2? m_Way;

    /// <summary>
    /// Between the cards, it sinks to the edge of the window as the goal goes farther away. On the field, it would seem to mark what is there.
    /// </summary>
    public bool Sinks { get; init; }

    /// <param name="arrow">Its origin is the tip, and it points down while it isn't turned.</param>
    /// <param name="upright">What stays upright behind it.</param>
    /// <param name="goal">In pixels.</param>
    /// <param name="free">What no panel covers, in pixels.</param>
    public void Point(RectTransform arrow, RectTransform upright, Vector2 goal, Rect free)
    {
        float scale = arrow.Canvas?.ScaleFactor ?? 1;
        Vector2 tip = FindEdge(goal, free), size = upright.Size * scale;
        Vector2 middle = tip - Vector2.Normalize(FindDirection(goal, tip)) * upright.AnchoredPosition.Length() * scale;
        m_Place.Home = new Rect(middle.X - size.X / 2, middle.Y - size.Y / 2, size.X, size.Y);
        m_Place.Reach = new Vector2(REACH * size.X, 0);
        if (m_Way == null)
            MarkLayout.Add(m_Place);
        MarkLayout.Update(scale);
        m_Way = m_Way is { } way ? way + (m_Place.Way - way) * Time.Ease(SPEED) : m_Place.Way;
        Turn(arrow, upright, Clamp(tip + m_Way.Value, new Rect(0, 0, Display.Width, Display.Height), EDGE_MARGIN), goal);
    }

    /// <summary>Leaves its place to others.</summary>
    public void Leave()
    {
        if (m_Way != null)
            MarkLayout.Remove(m_Place);
        m_Way = null;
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
    public static void Turn(RectTransform arrow, Transform upright, Vector2 tip, Vector2 goal)
    {
        Vector2 way = FindDirection(goal, tip);
        arrow.LocalRotation = Maths.AngleAxis(MathF.Atan2(way.X, -way.Y) * 180 / MathF.PI, Vector3.UnitZ);
        upright.LocalRotation = Quaternion.Inverse(arrow.LocalRotation);
        if (arrow.Parent is RectTransform parent && parent.ToLocal(tip) is { } place)
            arrow.AnchoredPosition = place - parent.Rect.Position;
    }

    private static Vector2 FindDirection(Vector2 goal, Vector2 tip)
    {
        Vector2 way = goal - tip;
        if (way.Y < 0 && tip.Y < BarCover.HandTop + 2 * CLEARANCE * Display.Height)
            way.X = Math.Clamp(way.X, STEEP * way.Y, -STEEP * way.Y);
        return way == Vector2.Zero ? -Vector2.UnitY : way;
    }

    /// <returns>The point nearest to a hidden one that is above or between the cards and not behind a panel, in pixels.</returns>
    private Vector2 FindEdge(Vector2 hidden, Rect free)
    {
        float width = WIDTH * Display.Height;
        Vector2 tip = Clamp(hidden, new Rect(free.X + width / 2, 0, free.Width - width, Display.Height), EDGE_MARGIN);
        if (tip.Y < BarCover.HandTop)
        {
            float room = width * (Sinks ? ROOM_TO_SINK : ROOM);
            bool isAbove = BarCover.GetHandTop(tip.X - room / 2, tip.X + room / 2) > 0;
            if (isAbove && BarCover.FindGap(tip.X, room) is { } gap && MathF.Abs(gap - tip.X) < MOST_ASIDE * Display.Width)
                (tip.X, isAbove) = (gap, false);
            float sunk = Sinks && !isAbove ? Math.Clamp(-hidden.Y, 0, BarCover.HandTop) : 0;
            tip.Y = BarCover.HandTop - sunk + (isAbove ? CLEARANCE : EDGE_MARGIN) * Display.Height;
        }

        return tip - Vector2.UnitY * BarCover.GetOverlap(new Rect(tip.X - width / 2, tip.Y - width, width, width));
    }
}
