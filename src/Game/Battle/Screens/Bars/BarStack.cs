namespace Ironvale.Game.UI;

/// <summary>Keeps the bars of close units apart: one that would touch another moves above it.</summary>
internal static class BarStack
{
    /// <summary>Pixels between two bars.</summary>
    private const float GAP = 2;

    /// <summary>Pixels that a bar needs beside one of the other side, or both would look like a single bar of two colours.</summary>
    private const float SIDE_GAP = 14;

    /// <summary>Pixels around a wall within which any other bar matters more, and the wall's would only add to a pile.</summary>
    private const float WALL_GAP = 36;

    private static List<(Rect Place, Team? Side, bool IsWall)> s_Bars = [];

    /// <summary>Those of the last frame, as a wall may come before the others.</summary>
    private static List<(Rect Place, Team? Side, bool IsWall)> s_Before = [];
    private static long s_Frame = -1;

    static BarStack() => Host.OnReset(static () => s_Frame = -1);

    /// <summary>Call it once a frame for each bar, always in the same order.</summary>
    /// <param name="bar">Where it would be.</param>
    /// <param name="side">Whom it belongs to.</param>
    /// <param name="isWall">Whether it gives way to all others around.</param>
    /// <param name="most">How far it may move, in pixels.</param>
    /// <returns>How far the bar has to move up, in pixels; null if there is no place for it.</returns>
    public static float? Place(Rect bar, Team? side, bool isWall, float most)
    {
        if (s_Frame != Time.FrameCount)
        {
            (s_Bars, s_Before) = (s_Before, s_Bars);
            s_Bars.Clear();
        }

        s_Frame = Time.FrameCount;
        if (isWall && IsNearOthers(bar.Grow(WALL_GAP)))
            return null;
        bar = bar.Grow(GAP);
        float low = bar.Y;
        for (int i = 0; i < s_Bars.Count; i++)
        {
            (Rect other, Team? otherSide, _) = s_Bars[i];
            float gap = otherSide == side ? 0 : SIDE_GAP;
            if (!other.Overlaps(new Rect(bar.X - gap, bar.Y, bar.Width + 2 * gap, bar.Height)))
                continue;
            if (other.Top - low > most)
                return null;
            bar = new Rect(bar.X, other.Top, bar.Width, bar.Height);

            // There it may cover one that it has passed before.
            i = -1;
        }

        s_Bars.Add((bar, side, isWall));
        return bar.Y - low;
    }

    private static bool IsNearOthers(Rect surroundings)
    {
        foreach ((Rect place, _, bool isWall) in s_Before)
        {
            if (!isWall && place.Overlaps(surroundings))
                return true;
        }

        return false;
    }
}
