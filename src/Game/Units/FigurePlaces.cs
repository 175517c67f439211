using Ironvale.Game.Island;

namespace Ironvale.Game;

/// <summary>
/// Finds out where a figure is best drawn: near its own place, but clear of others, of buildings and of the water. Each fault of a place counts as
/// the metres that one would go to avoid it.
/// </summary>
internal sealed class FigurePlaces(Unit unit)
{
    /// <summary>Factors of the distance at which two figures just don't touch: what they look for, and what makes one who stands leave.</summary>
    private const float WANTED = 1.45f, LEAST = 1.25f;

    /// <summary>
    /// Factors of that distance to other squads, between two machines, and from a flyer to anybody else: only a squad stands close together.
    /// </summary>
    private const float BESIDE_SQUAD = 1.65f, BESIDE_MACHINE = 1.3f, BESIDE_FLYER = 1.45f;

    /// <summary>The same between leaders and others: one looks for them, and for their ring.</summary>
    private const float BESIDE_LEADER = 2.2f;

    /// <summary>Factor of the height of those who land: a canopy hangs over them, and would hide the face of who is behind it.</summary>
    private const float CANOPY = 1.5f;

    /// <summary>
    /// For each such factor that is missing; for each that is missing to the wider distances, which counts less, or who stands between two would as
    /// soon touch one of them; and for each metre that it stands in a vehicle's hull or in a building.
    /// </summary>
    private const float TOUCHING = 40, CLOSE = 7, IN_HULL = 5, IN_BUILDING = 6;

    /// <summary>
    /// For each such factor that is missing until they only just touch: that is, to stand right before or behind another one. It is worse than to brush
    /// against several others, or who finds little room would end up there.
    /// </summary>
    private const float COVERED = 130;

    /// <summary>
    /// The distance of two people of whom one strikes the other by hand; for a place right before or behind the other one, who would be covered at each
    /// blow; and the share of it from which on one who stands leaves.
    /// </summary>
    private const float DUEL = 1.15f, IN_LINE = 30, LINED_UP = .5f;

    /// <summary>
    /// Hidden by a building; before the one it fights; in a burning wreck or across a spell's rim; and beyond a wall, which is worst: it would go
    /// through the building.
    /// </summary>
    private const float HIDDEN = 26, IN_FRONT = 2.4f, MISPLACED = 7, CUT_OFF = 45;

    /// <summary>On another side of the building that it strikes, round which it walks.</summary>
    private const float ROUND_CORNER = 8;

    /// <summary>
    /// For each metre to where the ground behind a building is seen, which is farther than its wall by a fraction of its width; and the metres from
    /// which on one who stands leaves. One would seem to sit on the roof, even if only the feet are hidden.
    /// </summary>
    private const float ON_ROOF = 7, BAND = .2f, SITTING = .5f;

    /// <summary>
    /// A building so many times as high as the figure is a high one: its roof line looks like a floor to those right behind it, who need so many
    /// metres of ground in sight before them. Who strikes it by hand can't stand there, as the wall would be too far away. The same applies to leaders
    /// behind any building, as its bar would cover them.
    /// </summary>
    private const float HIGH = 1.25f, GROUND = 1.2f;

    /// <summary>With a foot where a building is seen: one would seem to stand in it, however little it hides. Flyers would seem to sit on it.</summary>
    private const float ONTO = 12;

    /// <summary>
    /// For each metre by which a leader or a flyer covers a large building that is fought; the fraction of half its width that should be seen beside
    /// them; and the fault from which on one who stands leaves.
    /// </summary>
    private const float MASKING = .9f, SEEN = .8f, BLOCKING = 1.6f;

    /// <summary>For each metre by which a leader covers another building, before which they are easily overlooked.</summary>
    private const float OVERLOOKED = .35f;

    /// <summary>
    /// For all of a building that one strikes by hand, and once more for its upper half with the gun: one stands beside it, so that it is seen.
    /// </summary>
    private const float COVERING = 8;

    /// <summary>
    /// For each metre that is missing to what one strikes by hand, the missing metres from which on one who stands leaves, and for each metre that
    /// even a leap doesn't cover: the blows would seem to end in the air.
    /// </summary>
    private const float TOO_FAR = 8, MISSING = 1.5f, BEYOND = 15;

    /// <summary>How far a leap gets even if others are in its way, as a fraction of the figure's height.</summary>
    private const float LEAP = .7f;

    /// <summary>On the wrong side of the waterline, which is worse than any crowd, and for each direction in which that is near.</summary>
    private const float IN_WATER = 200, IN_SURF = .5f;

    /// <summary>For each direction in which the beach is nearer to a ship than its hull is long: it would run aground, or hide behind trees.</summary>
    private const float AGROUND = 5;

    /// <summary>With a part of the ring on a pond: one would seem to stand on the water.</summary>
    private const float ON_BRINK = 8;

    /// <summary>
    /// For each metre that a person is too far from the middle of the others of its squad, and how far that may be: so many times its height, times the
    /// square root of their number. One sees who belongs together, but large figures need room to go side by side.
    /// </summary>
    private const float ASTRAY = 3, LOOSE = 1;

    /// <summary>For each metre from its own place, and farther away from what it strikes.</summary>
    private const float FROM_HOME = 1.2f, FROM_TARGET = 2.2f;

    /// <summary>
    /// For each metre from the present place, standing and walking. Who stands would otherwise often cross the whole fight for a slightly better
    /// one, and cover others on the way.
    /// </summary>
    private const float FROM_HERE = .8f, FROM_HERE_WALKING = .06f;

    /// <summary>For each figure that it would cover on its way there.</summary>
    private const float PASSING = 6;

    /// <summary>How much better another place has to be, and the fraction of it for those who walk anyway.</summary>
    private const float WORTH_GOING = .5f, RELUCTANCE_WALKING = .2f;

    /// <summary>Who stands leaves if a building hides more of it than this, or if a hull is so many metres too near to a person or a hull.</summary>
    private const float LOST = .15f, RUN_OVER = 1.5f, JAMMED = .6f;

    /// <summary>
    /// The places lie on rings around the present one. Those of people are closer together near it, as a small step often is enough for them.
    /// </summary>
    private const int RINGS = 6, RINGS_WALKING = 3, RINGS_DRIVING = 2, DIRECTIONS = 10;

    /// <summary>The farthest way aside, in metres for each factor of its drawn size and for each metre of half its width.</summary>
    private const float MOST = 4.3f, MOST_PER_WIDTH = .8f;

    /// <summary>The share of that way from which on who is cut off from its own place by a building also looks around that one.</summary>
    private const float FAR = .9f;

    /// <summary>A flyer may be drawn so many times as far aside, as nothing ties it to the ground.</summary>
    private const float MOST_FLYING = 1.5f;

    /// <summary>Metres by which a flyer rises at most over those below it, and between the heights that are compared.</summary>
    private const float HIGHEST_RISE = 2.8f, RISE_STEP = .4f;

    /// <summary>Metres farther away from which a flyer may still hide a figure.</summary>
    private const float OVERHANG = 3;

    /// <summary>
    /// Half of a building's width seen from the camera, which looks at a corner, for each metre along its wall; the fraction of it that nobody
    /// hides; and how many times as wide as a figure it is when that doesn't matter.
    /// </summary>
    private const float DIAGONAL = .7f, MASKED = .3f, LARGE = 3;

    /// <summary>Fraction of its width that may be missing to a wall.</summary>
    private const float ELBOW_ROOM = .3f;

    /// <summary>Fraction of a building's height that hides others, and of a figure's width that has to be beside it to be seen.</summary>
    private const float OPAQUE = .8f, BESIDE = .5f;

    /// <summary>Metres of rubble on which a person stands as on the ground.</summary>
    private const float FLAT = .2f;

    /// <summary>Fractions of its width that a figure keeps from the shore, as waves run far up the beach, and a leader from burning wrecks.</summary>
    private const float BEACH = 1.5f, BESIDE_RUIN = .5f;

    private static readonly Vector3[] s_Directions =
        [.. Enumerable.Range(0, DIRECTIONS).Select(static i => ModelMaths.Around(i * 360f / DIRECTIONS, 1))];
    private static readonly Vector3[] s_Sides = [.. Enumerable.Range(0, 4).Select(static i => ModelMaths.Around(i * 90, 1))];

    /// <summary>What is around the figure that looks at the moment.</summary>
    private static readonly List<Unit> s_Near = [];
    private static readonly List<(Vector3 Place, Vector3 Ahead, FigureBody Body, float Room, bool Stands, float Wanted)> s_Figures = [];
    private static readonly List<(BuildingUnit Building, Bounds Walls)> s_Buildings = [];

    private readonly bool m_IsLeader = unit.GetData() is SoldierData soldier && soldier.IsLeader();
    private readonly bool m_IsPerson = BraskUtil.IsHuman(unit);
    private FigureBody m_Body;
    private Vector3 m_Home, m_Ahead;

    /// <summary>The middle of the others of its squad who are near, and how many these are.</summary>
    private Vector3 m_Squad;
    private int m_Members;

    /// <summary>From where it would go to a place: who walks is soon at its own one.</summary>
    private Vector3 m_Start;
    private float m_Width, m_Most;

    /// <summary>The building that it strikes by hand, if any.</summary>
    private BuildingUnit? m_Struck;

    /// <summary>Whom else it strikes by hand, if any: where they are drawn, half of their width, and what one sees of them.</summary>
    private (Vector3 Place, float Radius, FigureBody Body)? m_Foe;
    private bool m_IsFlying, m_IsWalking, m_IsWalker, m_HasHulls;
    private MovementElement m_Element;

    public FigureGround Ground { get; } = new(unit);

    public FigureCover Cover { get; } = new(unit);

    /// <summary>The farthest way aside, in metres.</summary>
    public float Most => m_Most;

    /// <summary>Call it before the others.</summary>
    /// <param name="home">Where the figure would be drawn if it didn't make way, at the height of its feet.</param>
    /// <param name="ahead">How far it gets until others have made way, in metres.</param>
    /// <returns>All units around.</returns>
    public List<Unit> Look(UnitManager units, Vector3 home, Vector3 ahead, float width, bool isFlying)
    {
        (m_Home, m_Ahead, m_Width, m_IsFlying, m_IsWalking) = (home, ahead, width, isFlying, unit.IsMoving());
        m_Body = FigureBody.Of(unit);
        if (unit.IsLanding)
            m_Body = m_Body with { Height = m_Body.Height * CANOPY };
        m_Most = (MOST * unit.GetDrawScale() + MOST_PER_WIDTH * width) * (isFlying ? MOST_FLYING : 1);
        m_IsWalker = unit.GetData().m_MoveType is MoveType.Land or MoveType.Paratroop;
        m_Element = m_IsWalker ? MovementElement.Land : Shore.GetElement(home);
        m_HasHulls = !BraskUtil.IsHuman(unit);
        float apart = WANTED * (isFlying ? BESIDE_FLYER : BESIDE_SQUAD) * (2 * m_Body.Depth + FigureBody.RISE * m_Body.Height);
        units.GetUnitsNear(home, apart + m_Most + width + OVERHANG, s_Near);
        s_Figures.Clear();
        s_Buildings.Clear();
        (m_Squad, m_Members) = (Vector3.Zero, 0);
        foreach (Unit other in s_Near)
        {
            if (other is BuildingUnit building)
            {
                if (building.IsSolid)
                    s_Buildings.Add((building, GetWalls(building)));
                continue;
            }

            if (Ignores(unit, other))
                continue;

            if (m_IsPerson && other.GetSquad() == unit.GetSquad())
                m_Squad += (other.GetDrawnGoal() - m_Squad) / ++m_Members;
            m_HasHulls |= !BraskUtil.IsHuman(other);
            bool stands = !other.IsMoving() && !GivesWay(other, unit);
            float wanted = IsDuel(other) ? DUEL : WANTED;
            s_Figures.Add((other.GetDrawnGoal(), other.GetWayAhead() - ahead, FigureBody.Of(other), GetRoom(other), stands, wanted));
        }

        m_Struck = GetStruck();
        m_Foe = m_Struck == null && m_IsPerson && !m_IsWalking && FigureStance.IsHandToHand(unit) && unit.GetTarget() is SoldierUnit foe
            ? (foe.GetDrawnGoal(), FigureReach.GetRadius(foe), FigureBody.Of(foe)) : null;
        return s_Near;
    }

    /// <summary>
    /// Whether somebody who stands has to step aside: others stand in the same place, a building hides it, it is
    /// on the water or on a wreck, or a spell draws its rim.
    /// </summary>
    /// <param name="shift">Metres from its own place.</param>
    public bool HasToLeave(Vector3 shift)
    {
        if (Cover.Share > LOST || GetWayToStruck(m_Home + shift) > MISSING || GetOverlap(m_Home + shift) > LINED_UP)
            return true;
        foreach ((Vector3 place, _, FigureBody body, float room, bool stands, float wanted) in s_Figures)
        {
            if (stands && m_Body.GetDistance(m_Home + shift - place, body) < LEAST / WANTED * wanted * room)
                return true;
        }

        foreach ((BuildingUnit building, Bounds walls) in s_Buildings)
        {
            if (BraskUtil.IsWall(building))
                continue;
            if (RateView(building, m_Home + shift) > BLOCKING || GetWayIntoView(building, walls, m_Home + shift) > SITTING)
                return true;
            if (Cover.Judge(building, m_Home + shift).IsOnto)
                return true;
        }

        foreach (SolidScenery scenery in SolidScenery.All)
        {
            if (!m_IsFlying && (IsIn(scenery, m_Home + shift) || GetHiddenShare(scenery.Bounds, m_Home + shift) > LOST))
                return true;
        }

        if (!m_IsFlying && (IsOff(m_Home + shift) || IsOnBrink(m_Home + shift) || RateShore(m_Home + shift) >= AGROUND))
            return true;
        if (m_HasHulls && !m_IsFlying && Ground.GetWayFromHulls(s_Near, m_Home + shift).Length() > (BraskUtil.IsHuman(unit) ? RUN_OVER : JAMMED))
            return true;
        return SpellCircles.Confine(unit, shift) != shift || IsOnRuin(m_Home + shift);
    }

    /// <summary>Returns the best shift around the present one, or that one if no other is much better.</summary>
    public Vector3 Find(Vector3 shift)
    {
        // Who is drawn far away behind a building would never come back in small steps, as each of them is as bad.
        bool isCutOff = !m_IsFlying && shift.Length() > m_Most * FAR && IsCutOff(m_Home + shift);
        m_Start = m_IsWalking || isCutOff ? m_Home : m_Home + shift;
        float reluctance = m_IsWalking ? RELUCTANCE_WALKING : 1, least = Rate(shift, float.PositiveInfinity) - WORTH_GOING * reluctance;
        float most = MathF.Max(m_Most, shift.Length()), fromHere = m_IsWalking ? FROM_HERE_WALKING : FROM_HERE;
        int rings = !m_IsWalking || Cover.IsHidden || (m_IsWalker && PondBank.Contains(m_Home + shift)) ? RINGS : m_IsPerson ? RINGS_WALKING : RINGS_DRIVING;
        Vector3 best = shift;
        Search(shift);
        if (isCutOff)
            Search(Vector3.Zero);
        if (m_Struck != null)
            SearchAround(GetWalls(m_Struck));
        if (m_Foe is var (foe, _, body))
            SearchBeside(foe, (m_Body.Width + body.Width) * DUEL);
        return best;

        void Search(Vector3 middle)
        {
            for (int i = 1; i <= rings; i++)
            {
                float ring = m_Most * i / RINGS * (m_IsPerson ? (i + 1f) / (RINGS + 1) : 1);
                if (middle == shift && ring * fromHere >= least)
                    break;
                foreach (Vector3 direction in s_Directions)
                    Try(middle + direction * ring);
            }
        }

        void SearchAround(Bounds walls)
        {
            foreach (Vector3 direction in s_Directions)
            {
                float toWall = MathF.Min(walls.Size.X / MathF.Abs(direction.X), walls.Size.Z / MathF.Abs(direction.Z)) / 2;
                Try((walls.Center + direction * (toWall + m_Width) - m_Home) with { Y = 0 });
                Try((walls.Center + direction * (toWall + m_Width + m_Body.Height * LEAP) - m_Home) with { Y = 0 });
            }
        }

        void SearchBeside(Vector3 foe, float distance)
        {
            for (int i = -1; i <= 1; i++)
            {
                Vector3 middle = (foe - m_Home + FigureBody.View * (i * m_Body.Width)) with { Y = 0 };
                Try(middle + FigureBody.Beside * distance);
                Try(middle - FigureBody.Beside * distance);
            }
        }

        void Try(Vector3 other)
        {
            float way = Vector3.Distance(other, shift) * fromHere;
            if (other.Length() > most || Rate(other, least - way) + way is var faults && faults >= least)
                return;
            faults += m_IsWalking || m_IsFlying ? 0 : RateWay(shift, other);
            if (faults < least)
                (best, least) = (other, faults);
        }
    }

    /// <summary>Returns the fewest metres by which a flyer has to rise there, so that it touches as few others as possible on the screen.</summary>
    public float FindRise(Vector3 shift)
    {
        float best = 0, least = float.PositiveInfinity;
        for (float rise = 0; rise <= HIGHEST_RISE && least > 0; rise += RISE_STEP)
        {
            float faults = 0;
            foreach ((Vector3 other, _, FigureBody body, _, _, _) in s_Figures)
                faults += MathF.Max(LEAST - m_Body.GetDistance(m_Home + shift + Vector3.UnitY * rise - other, body), 0);
            if (faults < least)
                (best, least) = (rise, faults);
        }

        return best;
    }

    /// <summary>Whether another one takes no room of it: nobody makes way for those who are still in the air.</summary>
    public static bool Ignores(Unit unit, Unit other) =>
        other == unit || other.GetHealth().IsDead() || other.IsInVehicle() || (other.IsLanding && !unit.IsLanding);

    /// <summary>Whether it leaves all of the way to the other one: flyers to those on the ground, and people to vehicles.</summary>
    public static bool GivesWay(Unit one, Unit to) =>
        to.GetData().m_MoveType != MoveType.Air && (one.GetData().m_MoveType == MoveType.Air || (BraskUtil.IsHuman(one) && !BraskUtil.IsHuman(to)));

    /// <summary>Empty for traps and for what is left of others.</summary>
    public static Bounds GetWalls(BuildingUnit building)
    {
        if (!building.IsSolid)
            return Bounds.Empty;
        Vector2 half = building.GetDimensions() / 2;
        Vector3 foot = building.GetGridPosition();
        return new Bounds(foot - new Vector3(half.X, 0, half.Y), foot + new Vector3(half.X, building.GetExtents().Y, half.Y));
    }

    /// <summary>Whether a building stands between a place and the unit's own one.</summary>
    private bool IsCutOff(Vector3 place)
    {
        foreach ((BuildingUnit building, Bounds walls) in s_Buildings)
        {
            if (!BraskUtil.IsWall(building) && IsBetween(walls, m_Home, place))
                return true;
        }

        return false;
    }

    /// <summary>The start may be within the walls itself.</summary>
    private static bool IsBetween(Bounds walls, Vector3 start, Vector3 place) =>
        place != start && GetDepth(walls, start, 0) <= 0 && walls.Hit(start + Vector3.UnitY, place - start) is > 0 and < 1;

    /// <summary>Returns the factor of the distance that it keeps from another one.</summary>
    private float GetRoom(Unit other)
    {
        if (m_IsFlying)
            return BESIDE_FLYER;
        if (!BraskUtil.IsHuman(unit) && !BraskUtil.IsHuman(other))
            return BESIDE_MACHINE;
        if (FightsHandToHand(unit, other) || FightsHandToHand(other, unit) || GivesWay(other, unit))
            return 1;
        if (m_IsLeader || other.GetData() is SoldierData soldier && soldier.IsLeader())
            return BESIDE_LEADER;
        return other.GetSquad() == unit.GetSquad() ? 1 : BESIDE_SQUAD;
    }

    /// <summary>Whether one of them has to come close to the other: nobody keeps away from whom they strike.</summary>
    private static bool FightsHandToHand(Unit one, Unit other) => one.GetTarget() == other && FigureStance.IsHandToHand(one);

    /// <summary>Whether one of them strikes the other by hand.</summary>
    private bool IsDuel(Unit other) => !m_IsWalking && (FightsHandToHand(unit, other) || FightsHandToHand(other, unit));

    /// <summary>Returns how much of the one whom it strikes by hand is right before or behind it.</summary>
    private float GetOverlap(Vector3 place) => m_Foe is var (foe, _, body) ? m_Body.GetOverlap(place - foe, body) : 0;

    /// <summary>Returns the faults of a place; it stops counting at the most that matters.</summary>
    private float Rate(Vector3 shift, float most)
    {
        Vector3 place = m_Home + shift;
        float faults = shift.Length() * FROM_HOME;
        if (m_Members > 0 && m_Struck == null)
            faults += ASTRAY * MathF.Max(Util.DistanceXZ(place, m_Squad) - LOOSE * m_Body.Height * MathF.Sqrt(m_Members), 0);
        foreach ((Vector3 other, Vector3 ahead, FigureBody body, float room, _, float wanted) in s_Figures)
        {
            float distance = m_Body.GetDistance(place - other, body);
            if (ahead != Vector3.Zero)
                distance = MathF.Min(distance, m_Body.GetDistance(place - other - ahead, body));
            faults += TOUCHING * MathF.Max(wanted - distance, 0) + CLOSE * MathF.Max(wanted * room - distance, 0) + COVERED * MathF.Max(1 - distance, 0);
            if (faults >= most)
                return faults;
        }

        foreach ((BuildingUnit building, Bounds walls) in s_Buildings)
        {
            faults += RateBuilding(building, walls, place);
            if (faults >= most)
                return faults;
        }

        faults += GetOverlap(place) * IN_LINE;
        if (m_Struck != null || m_Foe != null)
            faults += GetWayToStruck(place) is var missing ? TOO_FAR * missing + BEYOND * MathF.Max(missing - LEAP * m_Body.Height, 0) : 0;
        else if (unit.GetTarget() is { } target && FigureStance.IsHandToHand(unit))
            faults += FROM_TARGET * MathF.Max(Util.DistanceXZ(place, target.GetPosition()) - Util.DistanceXZ(m_Home, target.GetPosition()), 0);
        if (SpellCircles.Confine(unit, shift) != shift || IsOnRuin(place))
            faults += MISPLACED;
        return m_IsFlying || faults >= most ? faults : faults + RateGround(place);
    }

    /// <summary>Returns the faults of the way to another place: it may lead across others.</summary>
    private float RateWay(Vector3 shift, Vector3 goal)
    {
        Vector3 way = goal - shift, start = m_Home + shift;
        float faults = 0, length = way.LengthSquared();
        foreach ((Vector3 other, _, FigureBody body, _, _, _) in s_Figures)
        {
            // Where it starts, it may touch somebody, or it wouldn't leave.
            float nearest = Vector3.Dot(other - start, way) / length;
            if (nearest > 0)
                faults += PASSING * MathF.Max(1 - m_Body.GetDistance(start + way * MathF.Min(nearest, 1) - other, body), 0);
        }

        return faults;
    }

    private float RateGround(Vector3 place)
    {
        float faults = m_HasHulls ? Ground.GetWayFromHulls(s_Near, place).Length() * IN_HULL : 0;
        faults += IsOff(place) ? IN_WATER : IsOnBrink(place) ? ON_BRINK : 0;
        faults += RateShore(place);
        foreach (SolidScenery scenery in SolidScenery.All)
        {
            faults += GetDepth(scenery.Bounds, place, m_Width) * IN_BUILDING + GetHiddenShare(scenery.Bounds, place) * HIDDEN;
            faults += IsIn(scenery, place) ? ONTO : 0;
        }

        return faults;
    }

    private static bool IsIn(SolidScenery scenery, Vector3 place) => GetDistance(scenery.Bounds, place) < 0;

    /// <summary>Returns the fault of being near the waterline.</summary>
    private float RateShore(Vector3 place)
    {
        float faults = 0;
        bool isShip = m_Element == MovementElement.Sea;
        foreach (Vector3 side in isShip ? s_Directions : s_Sides)
            faults += IsOff(place + side * (m_Width * BEACH)) ? isShip ? AGROUND : IN_SURF : 0;
        return faults;
    }

    /// <summary>Whether a place is on the wrong side of the waterline.</summary>
    public bool IsOff(Vector3 place) => Shore.GetElement(place) != m_Element || (m_IsWalker && PondBank.Contains(place));

    private bool IsOnBrink(Vector3 place)
    {
        foreach (Vector3 side in s_Sides)
        {
            if (m_IsWalker && m_IsPerson && PondBank.Contains(place + side * m_Width))
                return true;
        }

        return false;
    }

    /// <summary>Whether a person would stand on a heap as if it were a floor. Leaders also keep away from small ones.</summary>
    private bool IsOnRuin(Vector3 place) => m_IsPerson
        && (RuinFloor.GetHeight(place) > FLAT || (m_IsLeader && RuinFloor.GetWayOff(place, m_Width * BESIDE_RUIN) != Vector3.Zero));

    private float RateBuilding(BuildingUnit building, Bounds walls, Vector3 place)
    {
        float depth = GetDepth(walls, place, m_Width), faults = depth * IN_BUILDING + (depth > m_Width * ELBOW_ROOM ? CUT_OFF : 0);
        if (BraskUtil.IsWall(building))
            return faults;

        // Who walks is seen again soon, and looks for a place too often to compare it with the building's true outline.
        (float hidden, bool isOnto) = m_IsWalking ? (GetHiddenShare(walls, place), false) : Cover.Judge(building, place);
        faults += hidden * HIDDEN + (isOnto ? ONTO : 0);
        float behind = GetWayIntoView(building, walls, place);
        if (m_IsWalking)
            behind = MathF.Max(behind, GetWayIntoView(building, walls, place + m_Ahead));
        faults += RateView(building, place) + behind * ON_ROOF;

        if (building != m_Struck)
            return IsBetween(walls, m_Start, place) ? faults + CUT_OFF : faults;

        // Who goes round what it strikes would brush against its corner.
        var room = new Vector3(m_Width * BESIDE, 0, m_Width * BESIDE);
        return IsBetween(new Bounds(walls.Min - room, walls.Max + room), m_Start, place) ? faults + ROUND_CORNER : faults;
    }

    /// <summary>Returns the metres from behind a building to the nearest place where one sees the ground on which the figure stands.</summary>
    private float GetWayIntoView(BuildingUnit building, Bounds walls, Vector3 place)
    {
        if (m_IsFlying)
            return 0;
        Vector3 apart = (place - walls.Center) with { Y = 0 };
        float half = walls.Size.X * DIAGONAL, behind = Vector3.Dot(apart, FigureBody.View);
        float beside = MathF.Abs(apart.X * FigureBody.View.Z - apart.Z * FigureBody.View.X);
        float back = half * OPAQUE + FigureBody.RISE * walls.Size.Y - behind;
        if (m_IsLeader || walls.Size.Y > m_Body.Height * HIGH)
            back = building == m_Struck ? float.PositiveInfinity : back + GROUND;
        return behind > 0 ? MathF.Max(MathF.Min(back, half * (1 + 2 * BAND) + m_Body.Width - beside), 0) : 0;
    }

    /// <summary>
    /// Returns the fault of covering a building that it fights, or the army's target. Only leaders and flyers cover much of a large one. Leaders also
    /// keep from standing before others.
    /// </summary>
    private float RateView(BuildingUnit building, Vector3 place)
    {
        bool coversMuch = m_IsLeader || m_IsFlying;
        if (building == m_Struck)
            return RateStriker(building, place);
        bool isFought = building == unit.GetTarget() || (coversMuch && TargetMark.IsOn(building));
        if (m_IsWalking || (!isFought && !m_IsLeader))
            return 0;
        float half = building.GetDimensions().X * DIAGONAL;
        bool isLarge = half > m_Body.Width * LARGE;
        Vector3 apart = place - building.GetGridPosition();
        float before = -Vector3.Dot(apart, FigureBody.View), beside = MathF.Abs(apart.X * FigureBody.View.Z - apart.Z * FigureBody.View.X);
        float covered = MathF.Min(
            half + FigureBody.RISE * (m_Body.Height + apart.Y) - before,
            m_Body.Width + half * (coversMuch ? SEEN : MASKED) - beside);
        if (before <= 0 || covered <= 0 || (isLarge && !coversMuch))
            return 0;
        return coversMuch ? covered * (isFought ? MASKING : OVERLOOKED) : IN_FRONT;
    }

    /// <summary>Returns the building that it strikes by hand, or on which its target stands, if any.</summary>
    private BuildingUnit? GetStruck()
    {
        if (!m_IsPerson || m_IsWalking || !FigureStance.IsHandToHand(unit) || unit.GetTarget() is not { } target)
            return null;
        foreach ((BuildingUnit building, Bounds walls) in s_Buildings)
        {
            if (!BraskUtil.IsWall(building) && (building == target || GetDistance(walls, target.GetPosition()) < 0))
                return building;
        }

        return null;
    }

    /// <summary>Returns the metres that are missing to the walls or to the enemy that it strikes by hand.</summary>
    private float GetWayToStruck(Vector3 place)
    {
        float distance = m_Struck != null ? GetDistance(GetWalls(m_Struck), place) : m_Foe is var (foe, radius, _) ? Util.DistanceXZ(foe, place) - radius : 0;
        return MathF.Max(distance - m_Body.Height * FigureReach.ARM, 0);
    }

    /// <summary>Returns the fault of covering a building while striking it, by the part of it that one wouldn't see.</summary>
    private float RateStriker(BuildingUnit building, Vector3 place)
    {
        Vector3 apart = place - building.GetGridPosition();
        float foot = Vector3.Dot(apart, FigureBody.View), beside = MathF.Abs(apart.X * FigureBody.View.Z - apart.Z * FigureBody.View.X);
        if (foot >= 0)
            return 0;
        float half = building.GetDimensions().X * DIAGONAL * SEEN, roof = FigureBody.RISE * building.GetExtents().Y, middle = (roof - half) / 2;
        float head = MathF.Min(foot + FigureBody.RISE * m_Body.Height, roof);
        float across = MathF.Min(half, beside + m_Body.Width) - MathF.Max(-half, beside - m_Body.Width);
        float high = MathF.Max(head - MathF.Max(foot, -half), 0) / (roof + half) + MathF.Max(head - MathF.Max(foot, middle), 0) / (roof - middle);
        return COVERING * MathF.Max(across, 0) / (2 * half) * high;
    }

    /// <summary>Returns the fraction of the figure's height that a building would hide.</summary>
    private float GetHiddenShare(Bounds walls, Vector3 place)
    {
        var room = new Vector3(m_Body.Width * BESIDE, 0, m_Body.Width * BESIDE);
        Vector3 start = place with { Y = walls.Center.Y };
        float behind = new Bounds(walls.Min - room, walls.Max + room).Hit(start, -FigureBody.View);

        // At the wall, it is within the room already, either behind the building or before it.
        if (behind < 0)
            behind = walls.Hit(start, -FigureBody.View);
        return behind >= 0 ? Maths.Clamp01((walls.Size.Y * OPAQUE - behind / FigureBody.RISE) / m_Body.Height) : 0;
    }

    /// <summary>Returns the metres that are missing to something solid.</summary>
    private static float GetDepth(Bounds solid, Vector3 place, float room) => MathF.Max(room - GetDistance(solid, place), 0);

    /// <summary>Returns the metres to something solid, or less than 0 in it.</summary>
    private static float GetDistance(Bounds solid, Vector3 place)
    {
        Vector3 apart = place - solid.Center;
        Vector2 beyond = new Vector2(MathF.Abs(apart.X), MathF.Abs(apart.Z)) - new Vector2(solid.Size.X, solid.Size.Z) / 2;
        return MathF.Max(beyond.X, beyond.Y) is < 0 and var inside ? inside : Vector2.Max(beyond, Vector2.Zero).Length();
    }
}
