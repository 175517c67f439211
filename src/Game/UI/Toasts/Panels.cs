namespace Ironvale.Game.UI;

/// <summary>What the small panels that explain something have in common.</summary>
internal static class Panels
{
    private const float SMALL_ICON = 40, ENLARGED = 1.3f;

    /// <summary>Lines without a text are hidden.</summary>
    public static void Write(Text? line, string? text, Align? align = null)
    {
        if (!line.Exists())
            return;
        line.Object.Active = !Str.IsEmpty(text);
        line.Align = align ?? line.Align;
        LocUtil.AssignText(line, text ?? "");
    }

    /// <summary>The picture's own size; small ones are enlarged a little.</summary>
    public static void TakeIconSize(Image icon)
    {
        icon.TakeSpriteSize();
        EnlargeSmall(icon);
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
