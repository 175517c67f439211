namespace Ironvale.Game.UI;

/// <summary>
/// Finds the places of all bars and signs over a battle, those that matter most first. Each takes the cheapest place near its owner: it costs to
/// move, to touch others, and to lie where it would seem to belong to somebody else. A place is kept until another one is clearly better, so that
/// nothing trembles. Only a few bars are shown besides those that tell the player what decides the fight, and
/// in a crowded spot, only the most urgent one is large.
/// </summary>
internal static class MarkLayout
{
    /// <summary>Between two looks. Bars follow their owners all the time.</summary>
    private const double SECONDS_BETWEEN = .1;

    /// <summary>How long a place is kept as long as it is free.</summary>
    private const double SECONDS_SETTLED = 1;

    /// <summary>In canvas units: between two bars of a side, and of both, or they would look like a single bar of two colours.</summary>
    private const float GAP = 5, SIDE_GAP = 9;

    /// <summary>In canvas units: around the bars that lead in a crowd, which must not be taken for those of others.</summary>
    private const float WIDE_GAP = 13;

    /// <summary>In canvas units: around a wall within which any other bar matters more, and the wall's would only add to a pile.</summary>
    private const float WALL_GAP = 36;

    /// <summary>
    /// The bars of buildings may go so many times as far, and still belong to them, as these are large. So may those that lead, rather than vanish.
    /// </summary>
    private const float LONG_REACH = 2;

    /// <summary>How many places are tried to each side, and in canvas units from one to the next above it.</summary>
    private const int COLUMNS = 2;
    private const float ROW = 6;

    /// <summary>What it costs to touch another bar, in canvas units of a way, and what is added if that is covered.</summary>
    private const float TOUCH = 150, COVER = 150;

    /// <summary>A place must be better by so much to be taken instead of the last one.</summary>
    private const float CLEARLY = 8;

    /// <summary>Above these costs, a bar that matters less is hidden, and below them it returns.</summary>
    private const float HIDE = 75, RETURN = 45;

    /// <summary>How many usual bars are shown at once, and how many others may be around one that tells little: more would hide the fight.</summary>
    private const int MOST_USUAL = 2, MOST_AROUND = 1;

    /// <summary>In canvas units: how near those others are, and how far off they must be until it returns.</summary>
    private const float AROUND = 36, AWAY = 56;

    /// <summary>In canvas units: how near a more urgent mark is in the same spot, and how far off it must be until it no longer counts.</summary>
    private const float SPOT = 120, BEYOND = 140;

    private static readonly List<MarkPlace> s_Marks = [];

    /// <summary>Those that have a place, in the order of their ranks.</summary>
    private static readonly List<MarkPlace> s_Placed = [];

    /// <summary>What is shown only for a moment. Bars don't move for it, but others like it keep off.</summary>
    private static readonly List<MarkPlace> s_Brief = [];

    private static double s_Next;

    /// <summary>Pixels of a canvas unit.</summary>
    private static float s_Scale = 1;

    static MarkLayout() => Host.OnReset(static () =>
    {
        s_Marks.Clear();
        s_Placed.Clear();
        s_Brief.Clear();
        s_Next = 0;
    });

    /// <summary>A new mark is placed at once.</summary>
    public static void Add(MarkPlace mark)
    {
        s_Marks.Add(mark);
        s_Next = 0;
    }

    public static void Remove(MarkPlace mark)
    {
        s_Marks.Remove(mark);
        s_Placed.Remove(mark);
        mark.HasRoom = false;
    }

    /// <summary>Call it every frame.</summary>
    /// <param name="scale">Pixels of a canvas unit.</param>
    public static void Update(float scale)
    {
        if (Time.RealNow < s_Next)
            return;
        s_Next = Time.RealNow + SECONDS_BETWEEN;
        s_Scale = scale;
        MarkObstacles.Find();
        s_Placed.Clear();
        for (BarRank rank = BarRank.Calling; rank >= BarRank.Status; rank--)
        {
            // Those that are shown come first, so that they aren't replaced by others like them.
            PlaceAll(rank, areShown: true);
            PlaceAll(rank, areShown: false);
        }
    }

    /// <summary>Whether any bar is there except those of walls and of this unit.</summary>
    public static bool IsTaken(Rect place, Unit? owner = null) =>
        s_Placed.Exists(mark => mark.Rank > BarRank.Wall && (owner == null || mark.Owner != owner) && mark.Area.Overlaps(place));

    /// <summary>Finds a place for something that is shown only for a moment.</summary>
    /// <param name="seconds">How long it stays there.</param>
    /// <returns>The way there; null if there is none.</returns>
    public static Vector2? FindWay(Rect home, Vector2 reach, Unit? owner, float seconds)
    {
        MarkPlace mark = new() { Home = home, Reach = reach, Owner = owner, Rank = BarRank.Damaged, Settled = Time.RealNow + seconds };
        MarkObstacles.Find();
        MarkObstacles.GatherNear(mark, reach);
        s_Brief.RemoveAll(static old => old.Settled <= Time.RealNow);
        int placed = s_Placed.Count;
        s_Placed.AddRange(s_Brief);
        mark.Way = FindBest(mark, reach, out float cost).Way;
        s_Placed.RemoveRange(placed, s_Brief.Count);
        if (cost >= HIDE)
            return null;
        s_Brief.Add(mark);
        return mark.Way;
    }

    /// <returns>What it would cost to put the mark right above somebody else; infinity if they aren't seen.</returns>
    public static float RateAbove(MarkPlace mark, Unit unit)
    {
        MarkObstacles.Find();
        Rect home = mark.Home;
        if (unit != mark.Owner && MarkObstacles.FindTop(unit) is { } top)
            home = home with { X = top.X - home.Width / 2, Y = top.Y };
        else if (unit != mark.Owner || !mark.IsWanted)
            return float.PositiveInfinity;
        MarkPlace there = new() { Home = home, Owner = unit, Rank = mark.Rank };
        MarkObstacles.GatherNear(there, Vector2.Zero);
        bool wasPlaced = s_Placed.Remove(mark);
        float cost = Rate(there, Vector2.Zero, isSignLeft: false);
        if (wasPlaced)
            s_Placed.Add(mark);
        return cost;
    }

    private static void PlaceAll(BarRank rank, bool areShown)
    {
        foreach (MarkPlace mark in s_Marks)
        {
            if (mark.Rank == rank && mark.HasRoom == areShown && !s_Placed.Contains(mark))
                Place(mark);
        }
    }

    private static void Place(MarkPlace mark)
    {
        bool wasShown = mark.HasRoom, mustShow = mark.Rank >= BarRank.Endangered;
        mark.HasRoom = mark.IsWanted && !IsTooMuch(mark) && (mark.Rank >= BarRank.Leading || !IsInPile(mark, (wasShown ? AROUND : AWAY) * s_Scale));
        if (!mark.HasRoom)
            mark.Settled = 0;
        else if (wasShown || mustShow || Time.RealNow >= mark.Settled)
            mark.HasRoom = Settle(mark, wasShown) < (wasShown ? HIDE : RETURN) || mustShow;
        else
            mark.HasRoom = false;
        mark.IsMinor = !mustShow && IsBesideUrgent(mark, (mark.IsMinor ? BEYOND : SPOT) * s_Scale);
        if (mark.HasRoom)
            s_Placed.Add(mark);
    }

    /// <summary>Those that have a place already matter more.</summary>
    private static bool IsBesideUrgent(MarkPlace mark, float distance) => s_Placed.Exists(
        other => other.Rank != BarRank.Guiding && other.Owner != mark.Owner && Vector2.Distance(other.Area.Center, mark.Area.Center) < distance);

    /// <summary>Looks for a better place now and then, and at once when something gets in the way.</summary>
    /// <returns>What the place costs.</returns>
    private static float Settle(MarkPlace mark, bool wasShown)
    {
        bool isFarReaching = mark.Rank != BarRank.Guiding && (mark.Rank >= BarRank.Leading || mark.Owner is BuildingUnit);
        Vector2 reach = mark.Reach * (isFarReaching ? LONG_REACH : 1);
        MarkObstacles.GatherNear(mark, reach + new Vector2(mark.SignWidth));
        float kept = wasShown ? Rate(mark, mark.Way, mark.IsSignLeft) : float.PositiveInfinity;
        if (Time.RealNow < mark.Settled && kept <= mark.Cost + CLEARLY)
            return kept;
        (Vector2 way, bool isSignLeft) = FindBest(mark, reach, out float cost);
        if (cost + CLEARLY < kept)
            (mark.Way, mark.IsSignLeft, kept) = (way, isSignLeft, cost);
        (mark.Cost, mark.Settled) = (kept, Time.RealNow + SECONDS_SETTLED);
        return kept;
    }

    /// <summary>Whether it would only add to those that matter more.</summary>
    private static bool IsTooMuch(MarkPlace mark) => mark.Rank switch
    {
        BarRank.Status => s_Placed.Exists(other => other.Rank == BarRank.Calling && other.Owner != mark.Owner
            && Vector2.Distance(other.Area.Center, mark.Home.Center) < (mark.HasRoom ? SPOT : BEYOND) * s_Scale),
        BarRank.Wall => IsTaken(mark.Home.Grow(WALL_GAP * s_Scale)),
        BarRank.Usual => s_Placed.Count(static other => other.Rank == BarRank.Usual) >= MOST_USUAL,
        _ => false,
    };

    /// <summary>Whether there are already enough around it. A squad that calls for help is enough by itself.</summary>
    private static bool IsInPile(MarkPlace mark, float gap)
    {
        Rect around = mark.Area.Grow(gap);
        return s_Placed.Sum(other => other.Owner == mark.Owner || !other.Area.Overlaps(around) ? 0 : other.Rank == BarRank.Calling ? MOST_AROUND + 1 : 1)
            > MOST_AROUND;
    }

    private static (Vector2 Way, bool IsSignLeft) FindBest(MarkPlace mark, Vector2 reach, out float least)
    {
        (Vector2 Way, bool IsSignLeft) best = default;
        least = Rate(mark, Vector2.Zero, isSignLeft: false);
        if (least <= 0)
            return best;
        float row = ROW * s_Scale, lowest = mark.Owner is BuildingUnit ? -reach.Y : 0;
        for (float y = MathF.Ceiling(lowest / row) * row; y <= reach.Y; y += row)
        {
            for (int column = -COLUMNS; column <= COLUMNS; column++)
            {
                Vector2 way = new(reach.X * column / COLUMNS, y);
                if (way.Length() / s_Scale >= least)
                    continue;
                Try(mark, way, isSignLeft: false, ref best, ref least);
                if (mark.SignWidth > 0)
                    Try(mark, way, isSignLeft: true, ref best, ref least);
            }
        }

        return best;
    }

    private static void Try(MarkPlace mark, Vector2 way, bool isSignLeft, ref (Vector2, bool) best, ref float least)
    {
        float cost = Rate(mark, way, isSignLeft);
        if (cost < least)
            (best, least) = ((way, isSignLeft), cost);
    }

    /// <returns>What the place costs, in canvas units of a way.</returns>
    private static float Rate(MarkPlace mark, Vector2 way, bool isSignLeft)
    {
        Rect area = mark.GetArea(way, isSignLeft);
        float cost = way.Length() / s_Scale + MarkObstacles.Rate(mark, area);
        foreach (MarkPlace other in s_Placed)
        {
            if (other.Owner != null && other.Owner == mark.Owner)
                continue;
            float gap = other.Rank >= BarRank.Calling ? WIDE_GAP : other.Owner?.GetTeam() == mark.Owner?.GetTeam() ? GAP : SIDE_GAP;
            Rect taken = other.Area.Grow(gap * s_Scale);
            if (taken.Overlaps(area))
                cost += TOUCH + COVER * MarkObstacles.GetShare(area, taken);
        }

        return cost;
    }
}
