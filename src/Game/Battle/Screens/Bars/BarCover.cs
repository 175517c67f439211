namespace Ironvale.Game.UI;

/// <summary>A panel at the top of a battle, below which the bars over units stay readable.</summary>
public sealed class BarCover : Behaviour
{
    private static readonly List<RectTransform> s_Panels = [];
    private static readonly List<Rect> s_Places = [];
    private static long s_Frame = -1;

    static BarCover() => Host.OnReset(static () =>
    {
        s_Panels.Clear();
        s_Frame = -1;
    });

    /// <summary>The height below which no panel covers anything, in pixels.</summary>
    public static float Bottom { get; private set; }

    /// <summary>How far the bar has to move down to be free, in pixels.</summary>
    public static float GetOverlap(Rect bar)
    {
        float overlap = 0;
        foreach (Rect cover in s_Places)
        {
            if (cover.Overlaps(bar))
                overlap = MathF.Max(overlap, bar.Top - cover.Y);
        }

        return overlap;
    }

    /// <summary>Finds the panels once a frame, for all bars.</summary>
    public static void Update()
    {
        if (s_Frame == Time.FrameCount)
            return;
        s_Frame = Time.FrameCount;
        s_Places.Clear();
        Bottom = float.MaxValue;
        foreach (RectTransform panel in s_Panels)
        {
            s_Places.Add(panel.ScreenRect);
            Bottom = MathF.Min(Bottom, s_Places[^1].Y);
        }
    }

    protected override void WhenEnabled() => s_Panels.Add((RectTransform)Transform);

    protected override void WhenDisabled() => s_Panels.Remove((RectTransform)Transform);
}
