namespace Ironvale.Engine;

/// <summary>The coloured part of bars and sliders.</summary>
internal static class BarFill
{
    /// <summary>Never narrower than it is high, so that its ends stay round; hidden at 0.</summary>
    public static void Set(RectTransform? fill, float share)
    {
        if (!fill.Exists() || fill.Parent is not RectTransform trough)
            return;
        fill.Object.Active = share > 0;
        Vector2 inset = fill.OffsetMin;
        float room = trough.Size.X - inset.X * 2;
        float width = MathF.Max(room * share, MathF.Min(fill.Size.Y, room));
        fill.AnchorMin = new Vector2(0, fill.AnchorMin.Y);
        fill.AnchorMax = new Vector2(0, fill.AnchorMax.Y);
        fill.OffsetMin = fill.OffsetMin with { X = inset.X };
        fill.OffsetMax = fill.OffsetMax with { X = inset.X + width };
    }
}
