namespace Ironvale.Game;

/// <summary>The ground on which a figure may be drawn: outside of buildings, even while these fall, and of the hulls of vehicles.</summary>
internal sealed class FigureGround(Unit unit)
{
    /// <summary>Metres around a figure in which it looks for buildings: it may walk as far before the next look.</summary>
    private const float SIGHT = 3;

    /// <summary>Fraction of half its width that a figure keeps from walls where there is room.</summary>
    private const float ELBOW_ROOM = .8f;

    /// <summary>Metres between a hull and a person, and between two hulls, or their contours would join. Ships have more room.</summary>
    private const float GAP = .3f, HULL_GAP = 1, SHIP_GAP = 2;

    /// <summary>Half of the width of a person's body, as a fraction of their height.</summary>
    private const float SHOULDERS = .2f;

    /// <summary>Metres of ground that a vehicle hides behind it, for each metre of its height.</summary>
    private const float HIDDEN = .5f;

    /// <summary>
    /// Metres from its goal at which a figure that a wall stops climbs over it, walking and standing, and at which it has done so. Who stands would
    /// otherwise stay on the wrong side.
    /// </summary>
    private const float LEFT_BEHIND = 3, CUT_OFF = 1, CROSSED = .4f;

    /// <summary>Seconds after which who is still far from its goal no longer waits for others, and after which it goes through buildings.</summary>
    private const float LATE = 1, PATIENCE = 6;

    /// <summary>Seconds after which it is clear that it doesn't get round others.</summary>
    private const float STUCK = 3;

    /// <summary>The least metres to a building, between two of them, and the most by which a figure is moved out of one in a second.</summary>
    private const float BETWEEN = .1f, FASTEST = 12;

    /// <summary>The cosine of the angle between the ways to two buildings from which on a place isn't between them but in front of both.</summary>
    private const float SAME_SIDE = .5f;

    private const int SIDES = 4;

    private readonly List<BuildingUnit> m_Buildings = [];
    private readonly FigureRoute m_Route = new();

    /// <summary>The vehicles around a person.</summary>
    private readonly List<Unit> m_Vehicles = [];

    /// <summary>When it was last near its goal.</summary>
    private double m_WasNear = Time.Now;

    /// <summary>Whether it is in a wall or a building that it crosses.</summary>
    public bool IsInside { get; private set; }

    /// <summary>
    /// How far it still waits for others: from 1 to 0, when it has been far from its goal for long. If that doesn't help, it stays clear of them for a
    /// moment, and tries again.
    /// </summary>
    public float Patience => 1 - Maths.Clamp01(((float)(Time.Now - m_WasNear) % PATIENCE - LATE) / LATE);

    /// <summary>Whether it has to push past others, beside whom it would otherwise stay.</summary>
    public bool IsStuck => Time.Now > m_WasNear + STUCK;

    /// <summary>Whether walls don't stop it on its way.</summary>
    private bool IsCrossing { get; set; }

    /// <summary>Remembers the vehicles, and the buildings around two places: where the figure is drawn, and where it will be.</summary>
    public void Look(List<Unit> near, Vector3 place, Vector3 goal)
    {
        m_Buildings.Clear();
        m_Vehicles.Clear();
        m_Route.Clear();
        bool isHuman = BraskUtil.IsHuman(unit);
        foreach (Unit other in near)
        {
            if (isHuman && IsHull(other) && !BraskUtil.IsHuman(other))
                AddVehicle(other);
            if (other is not BuildingUnit { IsSolid: true } building)
                continue;
            if (MathF.Max(GetDepth(building, place), GetDepth(building, goal)) > -SIGHT)
                m_Buildings.Add(building);
            if (!BraskUtil.IsWall(building))
                m_Route.Avoid(building);
        }
    }

    /// <summary>People push past vehicles on their way, but walk round those that stand.</summary>
    private void AddVehicle(Unit vehicle)
    {
        m_Vehicles.Add(vehicle);
        if (vehicle.IsMoving())
            return;
        (Vector3 line, float radius) = GetHull(vehicle);
        m_Route.Avoid(Util.Vector3To2(vehicle.GetDrawnPosition()), Util.Vector3To2(Vector3.Abs(line)) + new Vector2(radius));
    }

    /// <summary>Returns the nearest place beside the buildings for a figure on its way.</summary>
    public Vector3 Follow(Vector3 place, Vector3 goal, float width)
    {
        // The goal is free already, but from here, the nearest way out may be another one.
        if (!unit.IsMoving() && !IsFar(place, goal, CROSSED))
        {
            IsCrossing = IsInside = false;
            m_WasNear = Time.Now;
            return place;
        }

        Vector3 beside = Leave(place, width * ELBOW_ROOM, hasWalls: true);
        bool isFar = IsFar(beside, goal, unit.IsMoving() ? LEFT_BEHIND : CUT_OFF);
        if (!isFar)
            m_WasNear = Time.Now;
        IsCrossing = IsCrossing ? IsFar(place, goal, CROSSED) : isFar && beside != place && HasToCross(beside, goal);
        if (IsCrossing)
            beside = Time.Now > m_WasNear + PATIENCE ? place : Leave(place, width * ELBOW_ROOM, hasWalls: false);
        IsInside = IsCrossing && !IsFree(place, except: null);
        return Maths.MoveTowards(place, beside, FASTEST * Time.Step);
    }

    /// <summary>Whether a figure doesn't get past a wall: its goal is on the other side, or it has tried for long enough.</summary>
    private bool HasToCross(Vector3 place, Vector3 goal)
    {
        Vector2 start = Util.Vector3To2(place), way = Util.Vector3To2(goal) - start;
        foreach (BuildingUnit building in m_Buildings)
        {
            if (building.Exists() && building.IsSolid && BraskUtil.IsWall(building)
                && FigureRoute.Crosses(start - building.GetGridPosition2(), way, building.GetDimensions() / 2))
                return true;
        }

        return Time.Now > m_WasNear + LATE;
    }

    /// <summary>Returns where to go first on the way to a goal: to the corner of a building that is between them, or straight ahead.</summary>
    public Vector3 FindWay(Vector3 place, Vector3 goal, float width)
    {
        if (!IsFar(place, goal, CROSSED))
            return goal;
        Vector2 next = m_Route.FindNext(Util.Vector3To2(place), Util.Vector3To2(goal), width * ELBOW_ROOM);
        return new Vector3(next.X, goal.Y, next.Y);
    }

    /// <summary>Returns the nearest place outside of the buildings.</summary>
    public Vector3 KeepOut(Vector3 place, float width)
    {
        float room = width * ELBOW_ROOM;
        foreach (BuildingUnit building in m_Buildings)
        {
            if (building.Exists() && building.IsSolid && GetDepth(building, place) > -room)
                place = FindWayOut(building, place, room);
        }

        return place;
    }

    /// <summary>Returns the nearest place beside the buildings for a person whom a blow, a hit or a leap has taken off their place.</summary>
    public Vector3 Clear(Vector3 place) => IsInside ? place : Leave(place, SHOULDERS * unit.GetDrawHeight(), hasWalls: !IsCrossing);

    /// <summary>
    /// Returns the way out of vehicles. Of two, the one that looks first goes all of it. A vehicle makes half as much way for people, who may stand
    /// at a wall, unless it lands among them.
    /// </summary>
    public Vector3 GetWayFromHulls(List<Unit> near, Vector3 place)
    {
        Vector3 way = Vector3.Zero;
        bool isHuman = BraskUtil.IsHuman(unit);
        foreach (Unit other in near)
        {
            bool isOtherHuman = BraskUtil.IsHuman(other);
            if ((isHuman && isOtherHuman) || !IsHull(other))
                continue;
            Vector3 apart = GetWayApart(place + way, other, other.GetDrawnGoal());
            way += isOtherHuman && !unit.IsLanding ? apart / 2 : apart;
        }

        return way;
    }

    /// <summary>Returns a person's way out of the vehicles around them, which may still be on their way.</summary>
    /// <param name="isArriving">Whether the vehicles count where they will be drawn when they have made way.</param>
    public Vector3 GetWayFromVehicles(Vector3 place, bool isArriving)
    {
        Vector3 way = Vector3.Zero;
        foreach (Unit vehicle in m_Vehicles)
        {
            if (vehicle.Exists() && !vehicle.GetHealth().IsDead())
                way += GetWayApart(place + way, vehicle, isArriving ? vehicle.GetDrawnGoal() : vehicle.GetDrawnPosition());
        }

        return way;
    }

    /// <summary>Whether another one takes room on the ground.</summary>
    private bool IsHull(Unit other) =>
        other is not BuildingUnit && !FigurePlaces.Ignores(unit, other) && other.GetData().m_MoveType != MoveType.Air;

    /// <summary>Compares the ground only: a goal may lie on a ruin.</summary>
    private static bool IsFar(Vector3 place, Vector3 goal, float distance) => ((goal - place) with { Y = 0 }).LengthSquared() > distance * distance;

    /// <summary>Leaves each building by the nearest side. Between two, it keeps less room.</summary>
    private Vector3 Leave(Vector3 place, float most, bool hasWalls)
    {
        float wanted = MathF.Min(most, FindRoomBetween(place));
        for (int i = 0; i < 2; i++)
        {
            float room = i == 0 ? wanted : BETWEEN;
            foreach (BuildingUnit building in m_Buildings)
            {
                if (!building.Exists() || !building.IsSolid || GetDepth(building, place) <= -room || (!hasWalls && BraskUtil.IsWall(building)))
                    continue;
                place = LeaveSide(building, place, room);
            }
        }

        return place;
    }

    /// <summary>
    /// Returns the mean distance to the two nearest buildings, if a place is between them. With more room, each of them would send a figure back to
    /// the other one, and it would never get through.
    /// </summary>
    private float FindRoomBetween(Vector3 place)
    {
        Vector2 nearest = new(float.PositiveInfinity), second = nearest;
        foreach (BuildingUnit building in m_Buildings)
        {
            if (!building.Exists() || !building.IsSolid || BraskUtil.IsWall(building))
                continue;
            Vector2 half = building.GetDimensions() / 2, apart = Util.Vector3To2(building.GetGridPosition() - place);
            Vector2 way = apart - Vector2.Clamp(apart, -half, half);
            if (way.LengthSquared() < nearest.LengthSquared())
                (nearest, second) = (way, nearest);
            else if (way.LengthSquared() < second.LengthSquared())
                second = way;
        }

        float one = nearest.Length(), other = second.Length();
        return float.IsFinite(other) && Vector2.Dot(nearest, second) < SAME_SIDE * one * other ? (one + other) / 2 : float.PositiveInfinity;
    }

    /// <summary>Returns the nearest place beside a building, round its corners: who is on the way past one isn't sent back.</summary>
    private static Vector3 LeaveSide(BuildingUnit building, Vector3 place, float room)
    {
        Vector3 middle = building.GetGridPosition(), apart = place - middle;
        Vector2 half = building.GetDimensions() / 2, beyond = new Vector2(MathF.Abs(apart.X), MathF.Abs(apart.Z)) - half;
        Vector2 way = beyond is { X: > 0, Y: > 0 } ? beyond * MathF.Max(room / beyond.Length(), 1) - beyond
            : beyond.X > beyond.Y ? new Vector2(room - beyond.X, 0)
            : new Vector2(0, room - beyond.Y);
        return place + new Vector3(MathF.CopySign(way.X, apart.X), 0, MathF.CopySign(way.Y, apart.Z));
    }

    /// <summary>How many metres within a building's plot a place lies; below 0 it is outside.</summary>
    internal static float GetDepth(BuildingUnit building, Vector3 place)
    {
        Vector3 apart = Vector3.Abs(place - building.GetGridPosition());
        Vector2 half = building.GetDimensions() / 2;
        return MathF.Min(half.X - apart.X, half.Y - apart.Z);
    }

    /// <summary>
    /// Of the four sides, the nearest one counts beyond which there is free ground. Where there is little, the figure keeps less room, and where
    /// there is none, it stands between two buildings.
    /// </summary>
    private Vector3 FindWayOut(BuildingUnit building, Vector3 place, float room)
    {
        Vector3 middle = building.GetGridPosition(), apart = place - middle, best = place;
        Vector2 half = building.GetDimensions() / 2;
        float shortest = float.PositiveInfinity;
        for (int side = 0; side < SIDES * 3 && (side < SIDES * 2 || best == place); side++)
        {
            float sign = side % 2 == 0 ? 1 : -1, gap = side < SIDES ? room : 0;
            bool isAcross = side / 2 % 2 == 0;
            Vector3 exit = isAcross ? place with { X = middle.X + sign * (half.X + gap) } : place with { Z = middle.Z + sign * (half.Y + gap) };
            float way = Vector3.Distance(exit, place);
            if (way < shortest && (side >= SIDES * 2 || IsFree(exit, building)))
                (best, shortest) = (exit, way);
        }

        return best;
    }

    private bool IsFree(Vector3 place, BuildingUnit? except)
    {
        foreach (BuildingUnit building in m_Buildings)
        {
            if (building != except && building.Exists() && building.IsSolid && GetDepth(building, place) >= 0)
                return false;
        }

        return true;
    }

    /// <summary>A hull is as wide everywhere along its middle line, and round at both ends.</summary>
    /// <param name="otherPlace">Where the other one is drawn.</param>
    private Vector3 GetWayApart(Vector3 place, Unit other, Vector3 otherPlace)
    {
        (Vector3 line, float radius) = GetHull(unit);
        (Vector3 otherLine, float otherRadius) = GetHull(other);
        Vector3 apart = (place - otherPlace) with { Y = 0 }, nearest = GetShortest(apart, line, otherLine);
        float distance = nearest.Length(), missing = radius + otherRadius + GetGap(apart, other) - distance;
        if (missing <= 0)
            return Vector3.Zero;
        if (distance > Core.Util.EPSILON)
            return nearest * (missing / distance);

        // Their lines cross: it leaves to the side of the other on which its middle is.
        Vector3 side = Vector3.Normalize(new Vector3(other.GetTransform().Forward.Z, 0, -other.GetTransform().Forward.X));
        float beside = Vector3.Dot(apart, side);
        return side * MathF.CopySign(missing + MathF.Abs(Vector3.Dot(line, side)) - MathF.Abs(beside), beside);
    }

    /// <summary>Returns the metres between two, of which the front one of two vehicles hides some.</summary>
    private float GetGap(Vector3 apart, Unit other)
    {
        if (BraskUtil.IsHuman(unit) || BraskUtil.IsHuman(other))
            return GAP + SHOULDERS * (BraskUtil.IsHuman(unit) ? unit : other).GetDrawHeight();
        float behind = Vector3.Dot(apart, new Vector3(GameView.Away.X, 0, GameView.Away.Y)) / MathF.Max(apart.Length(), Core.Util.EPSILON);
        float gap = unit.GetData().m_MoveType == MoveType.Sea ? SHIP_GAP : HULL_GAP;
        return gap + HIDDEN * MathF.Abs(behind) * (behind > 0 ? other : unit).GetDrawHeight();
    }

    /// <summary>Returns the half of a hull's middle line that points ahead, and its radius. People are points.</summary>
    private static (Vector3 Line, float Radius) GetHull(Unit one)
    {
        if (BraskUtil.IsHuman(one))
            return default;
        float radius = one.GetDrawBreadth() / 2;
        return ((one.GetTransform().Forward with { Y = 0 }) * MathF.Max(one.GetDrawWidth() / 2 - radius, 0), radius);
    }

    /// <summary>Returns the shortest way from the second line to the first one, each of which reaches as far to both sides of its middle.</summary>
    private static Vector3 GetShortest(Vector3 apart, Vector3 line, Vector3 otherLine)
    {
        // The ends of each against the other; if the lines cross, there is no way between them.
        Vector3 shortest = ToLine(apart + line, otherLine);
        Take(ToLine(apart - line, otherLine));
        Take(-ToLine(otherLine - apart, line));
        Take(-ToLine(-otherLine - apart, line));
        return Cross(line, otherLine) is var area && MathF.Abs(area) > Core.Util.EPSILON
            && MathF.Abs(Cross(apart, otherLine) / area) < 1 && MathF.Abs(Cross(apart, line) / area) < 1 ? Vector3.Zero : shortest;

        void Take(Vector3 way)
        {
            if (way.LengthSquared() < shortest.LengthSquared())
                shortest = way;
        }
    }

    private static float Cross(Vector3 one, Vector3 other) => one.X * other.Z - one.Z * other.X;

    private static Vector3 ToLine(Vector3 point, Vector3 line) =>
        point - line * Math.Clamp(Vector3.Dot(point, line) / MathF.Max(line.LengthSquared(), Core.Util.EPSILON), -1, 1);
}
