namespace Ironvale.Game.UI;

/// <summary>Layout helpers shared by toasts and tooltips.</summary>
internal static class Panels
{
    private const float SMALL_ICON = 40, ENLARGED = 1.3f;

    /// <summary>The margin to the window's edge.</summary>
    private const float EDGE = 16;

    /// <summary>The least distance of a panel's arrow from its corners.</summary>
    private const float LEAST_MARK_DISTANCE = 28;

    /// <summary>Lines without a text are hidden.</summary>
    public static void Write(Text? line, string? text, Align? align = null)
    {
        if (!line.Exists())
            return;
        line.Object.Active = !Str.IsEmpty(text);
        line.Align = align ?? line.Align;
        LocUtil.AssignText(line, text ?? "");
    }

    /// <summary>Uses the sprite's native size; small ones are enlarged a little.</summary>
    public static void TakeIconSize(Image icon)
    {
        icon.TakeSpriteSize();
        EnlargeSmall(icon);
    }

    /// <summary>Returns the pivot position nearest to a point that keeps the panel inside the available area.</summary>
    public static Vector2 KeepInside(Vector2 point, Vector2 size, Vector2 pivot, Vector2 room)
    {
        Vector2 least = (size * pivot) + new Vector2(EDGE);
        return Vector2.Max(least, Vector2.Min(point, room - (size * (Vector2.One - pivot)) - new Vector2(EDGE)));
    }

    /// <summary>Returns the place nearest to a panel's own one where it covers none of the obstacles; its own if there is no such place.</summary>
    public static Rect KeepClear(Rect panel, IReadOnlyCollection<Rect> obstacles, Vector2 room) =>
        obstacles.SelectMany(obstacle => Beside(panel, obstacle)).Prepend(panel)
            .Select(place => KeepInside(place.Position, place.Size, Vector2.Zero, room))
            .Select(corner => panel with { X = corner.X, Y = corner.Y })
            .Where(place => !obstacles.Any(place.Overlaps))
            .OrderBy(place => Vector2.DistanceSquared(place.Position, panel.Position))
            .FirstOrDefault(panel);

    /// <summary>Slides the arrow of a placed panel along its upper or lower edge towards what it explains.</summary>
    /// <param name="target">The place in the coordinates of the panel's position.</param>
    public static void PlaceMark(RectTransform? mark, RectTransform panel, float target, bool isOnTop)
    {
        if (!mark.Exists())
            return;
        float place = target - panel.AnchoredPosition.X + (panel.Size.X * panel.Pivot.X);
        mark.AnchorMin = mark.AnchorMax = new Vector2(0, isOnTop ? 1 : 0);
        mark.LocalEuler = new Vector3(0, 0, isOnTop ? 0 : 180);
        float x = Math.Clamp(place, LEAST_MARK_DISTANCE, MathF.Max(LEAST_MARK_DISTANCE, panel.Size.X - LEAST_MARK_DISTANCE));
        mark.AnchoredPosition = new Vector2(x, isOnTop ? -2 : 5);
    }

    public static void EnlargeSmall(Image icon)
    {
        Vector2 size = icon.Rect.Size;
        if (size.X >= SMALL_ICON || size.Y >= SMALL_ICON)
            return;
        icon.Rect.SetSize(Axis.Horizontal, size.X * ENLARGED);
        icon.Rect.SetSize(Axis.Vertical, size.Y * ENLARGED);
    }

    /// <summary>Above, below, left and right of the obstacle.</summary>
    private static Rect[] Beside(Rect panel, Rect obstacle) =>
    [
        panel with { Y = obstacle.Top + EDGE },
        panel with { Y = obstacle.Y - panel.Height - EDGE },
        panel with { X = obstacle.X - panel.Width - EDGE },
        panel with { X = obstacle.Right + EDGE },
    ];
}
