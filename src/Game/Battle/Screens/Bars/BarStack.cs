namespace Ironvale.Game.UI;

/// <summary>Keeps the bars of close units apart: one that would touch another moves above it.</summary>
internal static class BarStack
{
    /// <summary>Pixels between two bars.</summary>
    private const float GAP = 2;

    /// <summary>Pixels that a bar needs beside one of the other side, or both would look like a single bar of two colours.</summary>
    private const float SIDE_GAP = 14;

    private static readonly List<(Rect Place, Team? Side)> s_Bars = [];
    private static long s_Frame = -1;

    static BarStack() => Host.OnReset(static () => s_Frame = -1);

    /// <summary>Call it once a frame for each bar, always in the same order.</summary>
    /// <param name="bar">Where it would be.</param>
    /// <param name="side">Whom it belongs to.</param>
    /// <param name="most">How far it may move, in pixels.</param>
    /// <returns>How far the bar has to move up, in pixels; null if there is no place for it.</returns>
    public static float? Place(Rect bar, Team? side, float most)
    {
        if (s_Frame != Time.FrameCount)
            s_Bars.Clear();
        s_Frame = Time.FrameCount;
        bar = bar.Grow(GAP);
        float low = bar.Y;
        for (int i = 0; i < s_Bars.Count; i++)
        {
            (Rect other, Team? otherSide) = s_Bars[i];
            float gap = otherSide == side ? 0 : SIDE_GAP;
            if (!other.Overlaps(new Rect(bar.X - gap, bar.Y, bar.Width + 2 * gap, bar.Height)))
                continue;
            if (other.Top - low > most)
                return null;
            bar = new Rect(bar.X, other.Top, bar.Width, bar.Height);

            // There it may cover one that it has passed before.
            i = -1;
        }

        s_Bars.Add((bar, side));
        return bar.Y - low;
    }
}
