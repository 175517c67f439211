namespace Ironvale.Game;

/// <summary>The shortest way of a figure round the buildings between it and its goal, from corner to corner.</summary>
internal sealed class FigureRoute
{
    /// <summary>Metres by which a way has to miss a building, and by which its corners are farther away than the figure has to be.</summary>
    private const float MARGIN = .05f, BESIDE = .1f;

    /// <summary>Where to go next is found out anew after so many seconds, or metres before that place.</summary>
    private const float SECONDS = .1f, REACHED = .3f;

    /// <summary>The building hides one of its corners from the camera. The way round that one has to be so many metres shorter.</summary>
    private const float UNSEEN = 4;

    private const int CORNERS = 4, UNSEEN_CORNER = 0;

    /// <summary>
    /// A corner with less than so many metres to the next building lies in a narrow gap, where those who follow each other would be seen as one. The way
    /// through it has to be so many metres shorter.
    /// </summary>
    private const float NARROW = 2.5f, SQUEEZING = 5;

    /// <summary>
    /// A way doesn't lead over ground that a building hides either: this fraction of its width, at this fraction of the farthest way behind it.
    /// </summary>
    private const float SHADE_WIDTH = 1.05f, SHADE_SHIFT = .8f;

    private static readonly List<(Vector2 Middle, Vector2 Half, BuildingUnit? Building)> s_InTheWay = [];
    private static readonly List<Corner> s_Corners = [];

    private readonly List<(Vector2 Middle, Vector2 Half, BuildingUnit? Building)> m_Buildings = [];
    private Vector2 m_Next;
    private double m_Until;

    /// <param name="Fee">Metres as which it counts besides the way there.</param>
    /// <param name="Way">Metres from the start.</param>
    /// <param name="First">The first corner on that way.</param>
    private record struct Corner(Vector2 Place, float Fee, float Way, Vector2 First, bool IsDone);

    public void Clear() => m_Buildings.Clear();

    public void Avoid(BuildingUnit building)
    {
        Vector2 middle = building.GetGridPosition2(), half = building.GetDimensions() / 2;
        m_Buildings.Add((middle, half + new Vector2(MARGIN), building));
        m_Buildings.Add((middle + GameView.Away * (FigureBody.RISE * building.GetExtents().Y * SHADE_SHIFT), half * SHADE_WIDTH, building));
    }

    /// <summary>Avoids anything that one sees over.</summary>
    public void Avoid(Vector2 middle, Vector2 half) => m_Buildings.Add((middle, half + new Vector2(MARGIN), null));

    /// <summary>Returns the next corner, or the goal if nothing is in the way or no way leads there.</summary>
    /// <param name="room">Metres to keep from the corners.</param>
    public Vector2 FindNext(Vector2 start, Vector2 goal, float room)
    {
        if (Time.Now < m_Until && Vector2.Distance(start, m_Next) > REACHED)
            return m_Next;
        s_InTheWay.Clear();
        foreach ((Vector2 middle, Vector2 half, BuildingUnit? building) in m_Buildings)
        {
            if (!Contains(middle, half, start) && !Contains(middle, half, goal))
                s_InTheWay.Add((middle, half, building));
        }

        if (IsFree(start, goal))
            return goal;
        m_Until = Time.Now + SECONDS;
        return m_Next = Search(start, goal, room);
    }

    private static Vector2 Search(Vector2 start, Vector2 goal, float room)
    {
        s_Corners.Clear();
        bool isAtSea = Shore.IsPointOnWater2(goal);
        foreach ((Vector2 middle, Vector2 half, BuildingUnit? building) in s_InTheWay)
        {
            for (int i = 0; i < CORNERS; i++)
            {
                Vector2 place = middle + (half + new Vector2(room + BESIDE)) * new Vector2(i % 2 == 0 ? 1 : -1, i < 2 ? 1 : -1);
                if (Shore.IsPointOnWater2(place) != isAtSea)
                    continue;
                float fee = (i == UNSEEN_CORNER ? UNSEEN : 0) + (IsInGap(place, building) ? SQUEEZING : 0);
                float way = IsFree(start, place) ? Vector2.Distance(start, place) + fee : float.PositiveInfinity;
                if (!s_InTheWay.Exists(other => Contains(other.Middle, other.Half, place)))
                    s_Corners.Add(new Corner(place, fee, way, place, false));
            }
        }

        while (FindNearest(goal) is var nearest and >= 0)
        {
            Corner corner = s_Corners[nearest];
            if (IsFree(corner.Place, goal))
                return corner.First;
            s_Corners[nearest] = corner with { IsDone = true };
            for (int i = 0; i < s_Corners.Count; i++)
            {
                Corner other = s_Corners[i];
                float way = corner.Way + Vector2.Distance(corner.Place, other.Place) + other.Fee;
                if (way < other.Way && !other.IsDone && IsFree(corner.Place, other.Place))
                    s_Corners[i] = other with { Way = way, First = corner.First };
            }
        }

        return goal;
    }

    /// <summary>Returns the corner over which the way may be the shortest, or −1 if none is left.</summary>
    private static int FindNearest(Vector2 goal)
    {
        int best = -1;
        float shortest = float.PositiveInfinity;
        for (int i = 0; i < s_Corners.Count; i++)
        {
            if (!s_Corners[i].IsDone && s_Corners[i].Way + Vector2.Distance(s_Corners[i].Place, goal) is var way && way < shortest)
                (best, shortest) = (i, way);
        }

        return best;
    }

    /// <summary>Whether a place beside a building is near another one, too.</summary>
    private static bool IsInGap(Vector2 place, BuildingUnit? beside)
    {
        foreach ((Vector2 middle, Vector2 half, BuildingUnit? building) in s_InTheWay)
        {
            if (building != null && building != beside && Contains(middle, half + new Vector2(NARROW), place))
                return true;
        }

        return false;
    }

    private static bool Contains(Vector2 middle, Vector2 half, Vector2 place) =>
        MathF.Abs(place.X - middle.X) < half.X && MathF.Abs(place.Y - middle.Y) < half.Y;

    /// <summary>Whether no building is on the straight way between two places.</summary>
    private static bool IsFree(Vector2 start, Vector2 end)
    {
        foreach ((Vector2 middle, Vector2 half, _) in s_InTheWay)
        {
            if (Crosses(start - middle, end - start, half))
                return false;
        }

        return true;
    }

    /// <summary>Whether a straight way leads through a box in the middle.</summary>
    public static bool Crosses(Vector2 start, Vector2 way, Vector2 half)
    {
        float enter = 0, leave = 1;
        return Clip(start.X, way.X, half.X) && Clip(start.Y, way.Y, half.Y);

        bool Clip(float from, float ahead, float most)
        {
            if (MathF.Abs(ahead) < Core.Util.EPSILON)
                return MathF.Abs(from) < most;
            float one = (-most - from) / ahead, other = (most - from) / ahead;
            enter = MathF.Max(enter, MathF.Min(one, other));
            leave = MathF.Min(leave, MathF.Max(one, other));
            return enter < leave;
        }
    }
}
