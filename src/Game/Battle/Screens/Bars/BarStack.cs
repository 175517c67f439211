namespace Ironvale.Game.UI;

/// <summary>Keeps the bars of close units apart: one that would touch another moves aside or above it, whichever is nearer.</summary>
internal static class BarStack
{
    /// <summary>Pixels between two bars.</summary>
    private const float GAP = 4;

    /// <summary>Pixels that a bar needs around one of the other side, or both would look like a single bar of two colours.</summary>
    private const float SIDE_GAP = 10;

    /// <summary>Pixels around a wall within which any other bar matters more, and the wall's would only add to a pile.</summary>
    private const float WALL_GAP = 36;

    /// <summary>A bar that has given way so often is in a pile without room.</summary>
    private const int MOST_MOVES = 6;

    /// <summary>Buildings are large: their bars may go so many times as far, and still belong to them.</summary>
    private const float REACH_ON_BUILDING = 2;

    private static List<(Rect Place, Team? Side, bool IsWall)> s_Bars = [];

    /// <summary>Those of the last frame, as a wall may come before the others.</summary>
    private static List<(Rect Place, Team? Side, bool IsWall)> s_Before = [];
    private static long s_Frame = -1;

    /// <summary>Until this frame, no other bar may be there.</summary>
    private static long s_LastReserved = -1;
    private static Rect s_Reserved;

    static BarStack() => Host.OnReset(static () => s_Frame = s_LastReserved = -1);

    /// <summary>Leaves a bar where it is: all others give way to it. Only one can have this right. Call it once a frame.</summary>
    /// <returns>No way.</returns>
    public static Vector2 Reserve(Rect bar)
    {
        s_Reserved = bar.Grow(SIDE_GAP);
        s_LastReserved = Time.FrameCount + 1;
        return Vector2.Zero;
    }

    /// <summary>Call it once a frame for each bar, always in the same order.</summary>
    /// <param name="bar">Where it would be.</param>
    /// <param name="owner">The unit below it.</param>
    /// <param name="isWall">Whether it gives way to all others around.</param>
    /// <param name="most">How far it may move to the side and up, in pixels.</param>
    /// <returns>How far the bar has to move, in pixels; null if there is no place for it.</returns>
    public static Vector2? Place(Rect bar, Unit? owner, bool isWall, Vector2 most)
    {
        if (s_Frame != Time.FrameCount)
        {
            (s_Bars, s_Before) = (s_Before, s_Bars);
            s_Bars.Clear();
        }

        s_Frame = Time.FrameCount;
        if (isWall && IsNearOthers(bar.Grow(WALL_GAP)))
            return null;
        Team? side = owner?.GetTeam();
        if (owner is BuildingUnit && !isWall)
            most *= REACH_ON_BUILDING;
        Rect place = bar.Grow(GAP);
        Vector2 start = place.Position;
        Vector2? wayOff = BarObstacles.GetWayOffFaces(place, owner, most);

        // What the army fights keeps its bar.
        if (wayOff == null && owner is not BuildingUnit)
            return null;
        place = place.Move(wayOff ?? Vector2.Zero);
        for (int moves = 0; FindOverlap(place, side) is { } other; moves++)
        {
            Vector2 aside = place.Position with { X = place.Center.X < other.Center.X ? other.X - place.Width : other.Right };
            Vector2 up = place.Position with { Y = other.Top };
            bool canAside = MathF.Abs(aside.X - start.X) <= most.X, canUp = up.Y - start.Y <= most.Y;
            if (moves == MOST_MOVES || !canAside && !canUp)
                return null;
            bool isAsideNearer = MathF.Abs(aside.X - place.X) < up.Y - place.Y;
            place = place.Move((canAside && (isAsideNearer || !canUp) ? aside : up) - place.Position);
        }

        s_Bars.Add((place, side, isWall));
        return place.Position - start;
    }

    /// <returns>The first bar in the way, with the gap that it needs.</returns>
    private static Rect? FindOverlap(Rect bar, Team? side)
    {
        if (s_LastReserved >= Time.FrameCount && s_Reserved.Overlaps(bar))
            return s_Reserved;
        foreach ((Rect place, Team? otherSide, _) in s_Bars)
        {
            float gap = otherSide == side ? 0 : SIDE_GAP;
            Rect other = place.Grow(gap);
            if (other.Overlaps(bar))
                return other;
        }

        return null;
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
