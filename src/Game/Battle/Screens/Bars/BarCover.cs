namespace Ironvale.Game.UI;

/// <summary>A panel at the top of a battle, below which the bars over units stay readable.</summary>
public sealed class BarCover : Behaviour
{
    private static readonly List<RectTransform> s_Panels = [];

    static BarCover() => Host.OnReset(s_Panels.Clear);

    /// <summary>How far the bar has to move down to be free, in pixels.</summary>
    public static float GetOverlap(Rect bar)
    {
        float overlap = 0;
        foreach (RectTransform panel in s_Panels)
        {
            Rect cover = panel.ScreenRect;
            if (cover.Overlaps(bar))
                overlap = MathF.Max(overlap, bar.Top - cover.Y);
        }

        return overlap;
    }

    protected override void WhenEnabled() => s_Panels.Add((RectTransform)Transform);

    protected override void WhenDisabled() => s_Panels.Remove((RectTransform)Transform);
}
