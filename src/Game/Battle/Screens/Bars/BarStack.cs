namespace Ironvale.Game.UI;

/// <summary>
/// Keeps the bars of close units apart: one that would touch another moves aside or above it, whichever is nearer. Only a few are shown besides those
/// that tell the player what decides the fight, and all others give way to these.
/// </summary>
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

    /// <summary>
    /// The bars of buildings may go so many times as far, and still belong to them, as these are large. So may those that lead, rather than vanish.
    /// </summary>
    private const float LONG_REACH = 2;

    /// <summary>How many usual bars are shown at once.</summary>
    private const int MOST_USUAL = 2;

    private static List<(Rect Place, Unit? Owner, BarRank Rank)> s_Bars = [];

    /// <summary>Those of the last frame, as a lesser one may come before the others.</summary>
    private static List<(Rect Place, Unit? Owner, BarRank Rank)> s_Before = [];
    private static long s_Frame = -1;

    /// <summary>Until this frame, no other bar may be there.</summary>
    private static long s_LastReserved = -1;
    private static Rect s_Reserved;

    static BarStack() => Host.OnReset(static () => s_Frame = s_LastReserved = -1);

    /// <summary>All other bars give way to this one, which only keeps off people. Only one can have this right. Call it once a frame.</summary>
    /// <returns>How far it has to move, in pixels.</returns>
    public static Vector2 Reserve(Rect bar, Unit? owner, Vector2 most)
    {
        Vector2 way = BarObstacles.GetWayOffFaces(bar, owner, most) ?? Vector2.Zero;
        s_Reserved = bar.Move(way).Grow(SIDE_GAP);
        s_LastReserved = Time.FrameCount + 1;
        return way;
    }

    /// <summary>Call it once a frame for each bar, always in the same order.</summary>
    /// <param name="bar">Where it would be.</param>
    /// <param name="owner">The unit below it.</param>
    /// <param name="rank">Which others give way to it.</param>
    /// <param name="most">How far it may move to the side and up, in pixels.</param>
    /// <returns>How far the bar has to move, in pixels; null if there is no place for it.</returns>
    public static Vector2? Place(Rect bar, Unit? owner, BarRank rank, Vector2 most)
    {
        if (s_Frame != Time.FrameCount)
        {
            (s_Bars, s_Before) = (s_Before, s_Bars);
            s_Bars.Clear();
        }

        s_Frame = Time.FrameCount;
        if (rank == BarRank.Wall ? IsNear(s_Before, bar.Grow(WALL_GAP)) : rank == BarRank.Usual && AreEnough(owner))
            return null;
        if (rank >= BarRank.Leading || (rank != BarRank.Wall && owner is BuildingUnit))
            most *= LONG_REACH;
        Rect start = bar.Grow(GAP);

        // A call for help covers others rather than vanish.
        if ((FindPlace(start, owner, rank, most) ?? (rank == BarRank.Calling ? start : null)) is not { } place)
            return null;
        s_Bars.Add((place, owner, rank));
        return place.Position - start.Position;
    }

    /// <summary>All bars of others also give way to this sign beside a calling squad's bar. Call it once a frame.</summary>
    public static void AddSign(Rect sign, Unit? owner) => s_Bars.Add((sign, owner, BarRank.Calling));

    /// <summary>Whether any bar except those of walls is there.</summary>
    /// <param name="fallen">A unit whose bar is about to vanish.</param>
    public static bool IsTaken(Rect place, Unit? fallen = null) =>
        s_Frame >= Time.FrameCount - 1 && (IsNear(s_Bars, place, fallen) || IsNear(s_Before, place, fallen));

    private static Rect? FindPlace(Rect start, Unit? owner, BarRank rank, Vector2 most)
    {
        Vector2? wayOff = BarObstacles.GetWayOffFaces(start, owner, most);

        // What the army fights keeps its bar, and so does who is near their end.
        if (wayOff == null && owner is not BuildingUnit && rank < BarRank.Endangered)
            return null;
        Rect place = start.Move(wayOff ?? Vector2.Zero);
        for (int moves = 0; FindOverlap(place, owner, rank) is { } other; moves++)
        {
            Vector2 aside = place.Position with { X = place.Center.X < other.Center.X ? other.X - place.Width : other.Right };
            Vector2 up = place.Position with { Y = other.Top };
            bool canAside = MathF.Abs(aside.X - start.X) <= most.X, canUp = up.Y - start.Y <= most.Y;
            if (moves == MOST_MOVES || !canAside && !canUp)
                return null;
            bool isAsideNearer = MathF.Abs(aside.X - place.X) < up.Y - place.Y;
            place = place.Move((canAside && (isAsideNearer || !canUp) ? aside : up) - place.Position);
        }

        return place;
    }

    /// <returns>The first bar in the way, with the gap that it needs.</returns>
    private static Rect? FindOverlap(Rect bar, Unit? owner, BarRank rank)
    {
        if (s_LastReserved >= Time.FrameCount && s_Reserved.Overlaps(bar))
            return s_Reserved;
        BarRank higher = (BarRank)Math.Clamp((int)rank + 1, (int)BarRank.Leading, (int)BarRank.Calling);
        return FindOverlap(s_Bars, bar, owner, rank >= BarRank.Leading ? rank : BarRank.Wall) ?? FindOverlap(s_Before, bar, owner, higher);
    }

    /// <param name="least">The lowest rank to which it gives way.</param>
    private static Rect? FindOverlap(List<(Rect Place, Unit? Owner, BarRank Rank)> bars, Rect bar, Unit? owner, BarRank least)
    {
        foreach ((Rect place, Unit? other, BarRank rank) in bars)
        {
            if (other == owner || rank < least)
                continue;
            Rect taken = place.Grow(other?.GetTeam() == owner?.GetTeam() ? 0 : SIDE_GAP);
            if (taken.Overlaps(bar))
                return taken;
        }

        return null;
    }

    /// <summary>Whether a usual bar would be one too many. Those that are shown stay until their news is old.</summary>
    private static bool AreEnough(Unit? owner)
    {
        int count = 0;
        foreach ((_, Unit? other, BarRank rank) in s_Before)
        {
            if (other == owner)
                return false;
            count += rank == BarRank.Usual ? 1 : 0;
        }

        foreach ((_, Unit? other, BarRank rank) in s_Bars)
            count += rank == BarRank.Usual && !s_Before.Exists(before => before.Owner == other) ? 1 : 0;
        return count >= MOST_USUAL;
    }

    private static bool IsNear(List<(Rect Place, Unit? Owner, BarRank Rank)> bars, Rect surroundings, Unit? except = null)
    {
        foreach ((Rect place, Unit? owner, BarRank rank) in bars)
        {
            if (rank >= BarRank.Usual && (except == null || owner != except) && place.Overlaps(surroundings))
                return true;
        }

        return false;
    }
}
