namespace Ironvale.Game.UI;

/// <summary>Keeps the bars of close units apart: one that would touch another moves above it.</summary>
internal static class BarStack
{
    /// <summary>Pixels between two bars.</summary>
    private const float GAP = 2;

    private static readonly List<Rect> s_Bars = [];
    private static long s_Frame = -1;

    static BarStack() => Host.OnReset(static () => s_Frame = -1);

    /// <summary>Call it once a frame for each bar, always in the same order.</summary>
    /// <param name="bar">Where it would be.</param>
    /// <param name="most">How far it may move, in pixels.</param>
    /// <returns>How far the bar has to move up, in pixels; null if there is no place for it.</returns>
    public static float? Place(Rect bar, float most)
    {
        if (s_Frame != Time.FrameCount)
            s_Bars.Clear();
        s_Frame = Time.FrameCount;
        bar = new Rect(bar.X - GAP, bar.Y - GAP, bar.Width + 2 * GAP, bar.Height + 2 * GAP);
        float low = bar.Y;
        for (int i = 0; i < s_Bars.Count; i++)
        {
            if (!s_Bars[i].Overlaps(bar))
                continue;
            if (s_Bars[i].Top - low > most)
                return null;
            bar = new Rect(bar.X, s_Bars[i].Top, bar.Width, bar.Height);

            // There it may cover one that it has passed before.
            i = -1;
        }

        s_Bars.Add(bar);
        return bar.Y - low;
    }
}
