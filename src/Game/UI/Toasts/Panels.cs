namespace Ironvale.Game.UI;

/// <summary>Layout helpers shared by toasts and tooltips.</summary>
internal static class Panels
{
    private const float SMALL_ICON = 40, ENLARGED = 1.3f;

    /// <summary>The margin to the window's edge.</summary>
    private const float EDGE = 16;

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

    public static void EnlargeSmall(Image icon)
    {
        Vector2 size = icon.Rect.Size;
        if (size.X >= SMALL_ICON || size.Y >= SMALL_ICON)
            return;
        icon.Rect.SetSize(Axis.Horizontal, size.X * ENLARGED);
        icon.Rect.SetSize(Axis.Vertical, size.Y * ENLARGED);
    }
}
