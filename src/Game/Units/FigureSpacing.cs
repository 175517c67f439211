using Ironvale.Game.Island;

namespace Ironvale.Game;

/// <summary>
/// Where to draw a figure whose neighbours stand closer than they are wide: a little aside, so that each can be told from the others. Squads
/// keep together, with a gap between them, and nobody stands in a building or in the water.
/// </summary>
internal sealed class FigureSpacing(Unit unit)
{
    /// <summary>
    /// The farthest way aside, in metres for each factor of its drawn size and for each metre of the width of the widest figure around.
    /// </summary>
    private const float MOST = 4.5f, MOST_PER_WIDTH = .8f;

    /// <summary>
    /// Height above the ground at which a flyer is drawn, as a fraction of its width: lower, it would stick in the vehicles below it, and higher,
    /// it would hide people far behind it.
    /// </summary>
    private const float ALTITUDE = .68f;

    /// <summary>Metres farther away from which a flyer may still hide a figure.</summary>
    private const float OVERHANG = 3;

    /// <summary>How much of the way aside is left to a flyer, of 2: nothing stands in its way.</summary>
    private const float FLYER_SHARE = 1.5f;

    /// <summary>Among so many soldiers, and longer in a larger one: each look costs more there, and nobody notices that it comes later.</summary>
    private const float SECONDS_BETWEEN_LOOKS = .1f, CROWD = 40;

    /// <summary>Metres from which on others no longer count as a crowd.</summary>
    private const float NEIGHBOURHOOD = 7;

    /// <summary>Who walks gives way to what is this many looks ahead, or it would pass through vehicles before it is drawn aside.</summary>
    private const float LOOKS_AHEAD = 2;

    /// <summary>
    /// Fractions of an overlap, and of what is missing of a comfortable gap, that a figure gives way by in one look; its neighbour does the same.
    /// </summary>
    private const float YIELDING = .9f, LOOSENING = .19f;

    /// <summary>
    /// The most that these may add up to for all neighbours. In a knot, a figure would give way to each as if it were the only one, and end up in
    /// the next one at every look, to and fro.
    /// </summary>
    private const float MOST_YIELDING = 1.5f;

    /// <summary>Metres that a figure gives way by in one look, or those in a knot would jump past each other.</summary>
    private const float LONGEST_STEP = 1.7f;

    /// <summary>
    /// Fraction of the way back to its own place in one look, and when nobody is in the way there. The more, the more of an overlap remains.
    /// </summary>
    private const float RETURN = .004f, RETURN_HOME = .06f;

    /// <summary>Fraction of the remaining way that is covered in 1/30 s, and the most metres a second: a figure would seem to leap.</summary>
    private const float SPEED = .2f, TOP_SPEED = 12;

    /// <summary>
    /// Who stands makes way only for this many metres, or returns to their own place, and then until so few are left. Feet would creep otherwise.
    /// </summary>
    private const float WORTH_A_STEP = .35f, WORTH_RETURNING = .25f, SETTLED = .12f;

    /// <summary>Metres from its own place at which a figure has returned.</summary>
    private const float AT_HOME = .03f;

    /// <summary>People who stand hop aside: metres for each factor of their drawn size, and the speed from which on they hop as high.</summary>
    private const float HOP_LENGTH = .45f, HOP_HEIGHT = .09f, HOP_SPEED = 1.2f;

    /// <summary>Factors of the least distance: figures of one squad, of different squads, and enemies, whose blows cross the gap.</summary>
    private const float LOOSE = 1.8f, GAP = 2.05f, DUEL = 1.9f;

    /// <summary>Factor of that distance for those who shoot from afar: nothing calls for them to stand close.</summary>
    private const float AFAR = 1.25f;

    /// <summary>
    /// Metres farther along the view at which a figure is seen for each metre that it is drawn above the ground. So whoever stands behind it has
    /// to stand that much farther away, or be hidden.
    /// </summary>
    private const float RISE = .84f;

    /// <summary>Fraction of its width that a figure keeps between its middle and a building: the one it fights, and any other.</summary>
    private const float ELBOW_ROOM = 1, DISTANCE = 1.35f;

    /// <summary>
    /// Half of a building's width seen from the camera, which looks at a corner, for each metre along its wall; the fraction of it that nobody
    /// hides; and how many times as wide as a figure it is when that doesn't matter.
    /// </summary>
    private const float DIAGONAL = .7f, MASKED = .3f, LARGE = 3;

    /// <summary>Fraction of that way in one look. More would let figures between two buildings jump to and fro.</summary>
    private const float SIDESTEP = .25f;

    /// <summary>Buildings on both sides would hold a figure in the gap between them. It leaves by this fraction of what their ways cancel out.</summary>
    private const float LEAVING = .5f;

    /// <summary>Fraction of the ground hidden by a building on which nobody is drawn. The gap to the wall is hidden too.</summary>
    private const float IN_SIGHT = .8f;

    /// <summary>Fraction of the way back to the wall, in one look, of those who strike it: they give way along it instead.</summary>
    private const float CLINGING = .045f;

    /// <summary>Fraction of the way to a wall that still ends on this side of it.</summary>
    private const float JUST_BEFORE = .98f;

    /// <summary>Fraction of its width that a leader, whom everybody looks at, keeps from burning wrecks.</summary>
    private const float BESIDE_RUIN = .5f;

    /// <summary>Metres that a leader's flag flies beside them. It shouldn't cover what the army fights, nor seem to own its bar.</summary>
    private const float FLAG = 1.4f;

    /// <summary>Half of a model's body, as a fraction of its drawn width with its weapons.</summary>
    private const float BODY_SHARE = .45f;

    /// <summary>Fraction of its width that a figure keeps from the shore: waves run far up the beach.</summary>
    private const float SURF = 1.5f;

    /// <summary>Fraction of that distance by which a figure recedes in one look for each direction in which the shore is nearer.</summary>
    private const float RECEDING = .09f;

    /// <summary>Fraction of its way aside by which a figure returns in one look if that has led across the shore.</summary>
    private const float RETREAT = .35f;

    /// <summary>Half of the width and of the depth of people, as fractions of their height; and both for machines, as a fraction of their width.</summary>
    private const float SHOULDERS = .38f, CHEST = .13f, HULL = .44f;

    /// <summary>
    /// Fraction of the way to where its animation has moved the figure that counts in one look: a stance does, a single blow doesn't.
    /// </summary>
    private const float LEANING = .15f;

    private static readonly Vector3[] s_Directions =
        [.. Enumerable.Range(0, 8).Select(static i => Vector3.Transform(Vector3.UnitX, Maths.AngleAxis(i * 45, Vector3.UnitY)))];

    private static readonly NameHash s_Parked = "Parked";
    private static readonly List<Unit> s_Near = [];

    /// <summary>Until then it is still in the air, and takes its place at once.</summary>
    private readonly double m_Landed = Time.Now + SquadArrival.JUMP_SECONDS;

    private readonly bool m_IsLeader = unit.GetData() is SoldierData soldier && soldier.IsLeader();

    private readonly FigureGround m_Ground = new(unit);
    private readonly FigureCover m_Cover = new(unit);

    private double m_NextLook;
    private bool m_IsStepping;

    /// <summary>Metres that it has been drawn aside while it stood.</summary>
    private float m_SteppedWay;

    /// <summary>Where the unit was at the last look.</summary>
    private Vector3 m_Before = unit.GetPosition();

    /// <summary>Whoever stands where it lands doesn't make way for it.</summary>
    public bool IsLanding => Time.Now < m_Landed;

    /// <summary>Metres from the unit's position.</summary>
    public Vector3 Shift { get; private set; }

    /// <summary>The shift that suits the neighbours best. Who walks follows it, and who stands does so once that is worth a step.</summary>
    public Vector3 Goal { get; private set; }

    /// <summary>Metres on the ground by which its stance has moved the figure, such as towards whom it strikes.</summary>
    public Vector3 Lean { get; private set; }

    /// <inheritdoc cref="FigureCover.IsHidden"/>
    public bool IsHidden => m_Cover.IsHidden;

    /// <summary>Metres by which the model leaves the ground while it steps aside.</summary>
    public float Hop { get; private set; }

    /// <summary>Where the figure would be drawn if it didn't make way.</summary>
    private Vector3 Home => unit.GetPosition() + Lean;

    public void Update()
    {
        bool isLanding = IsLanding;
        if ((isLanding || Time.Now >= m_NextLook) && unit.GetPathing() != null && UnitManager.Get() is { } units)
        {
            m_NextLook = Time.Now + SECONDS_BETWEEN_LOOKS * MathF.Max(FigureCrowd.CountSoldiers() / CROWD, 1);
            Look(units);
            KeepToSpells();
        }

        float way = ((Goal - Shift) with { Y = 0 }).Length();
        float worth = m_IsStepping ? SETTLED : (Goal with { Y = 0 }).Length() > SETTLED ? WORTH_A_STEP : WORTH_RETURNING;
        m_IsStepping = isLanding || unit.IsMoving() || way > worth;
        Vector3 step = ((m_IsStepping ? Goal : Shift with { Y = Goal.Y }) - Shift) * (isLanding ? 1 : Time.Ease(SPEED));
        if (!isLanding)
            step *= MathF.Min(TOP_SPEED * Time.Step / MathF.Max(step.Length(), Core.Util.EPSILON), 1);
        Shift += step;
        if (!IsFlying())
            Shift = m_Ground.Follow(Home + Shift, Home + Goal, WidthOf(unit)) - Home;
        Hop = isLanding || unit.IsMoving() || !BraskUtil.IsHuman(unit) ? 0 : GetHop((step with { Y = 0 }).Length());
    }

    /// <summary>Half of its width. Of the weapons in its hands, only the grip counts.</summary>
    private static float WidthOf(Unit one) => MathF.Max(one.GetHitBoxRadius() * one.GetDrawScale(), one.GetDrawWidth() * BODY_SHARE);

    /// <summary>Returns half of the width and of the depth, and the height, of what one sees of a figure.</summary>
    private static (float Width, float Depth, float Height) GetBody(Unit one)
    {
        float height = one.GetDrawHeight(), hull = one.GetDrawWidth() * HULL;
        return BraskUtil.IsHuman(one) ? (height * SHOULDERS, height * CHEST, height) : (hull, hull, height);
    }

    private float GetHop(float way)
    {
        m_SteppedWay += way;
        float share = Time.Step > 0 ? MathF.Min(way / (Time.Step * HOP_SPEED), 1) : 0, size = unit.GetDrawScale();
        return share * HOP_HEIGHT * size * MathF.Abs(MathF.Sin(m_SteppedWay * MathF.PI / (HOP_LENGTH * size)));
    }

    private void Look(UnitManager units)
    {
        Vector3 lean = IsLanding ? Vector3.Zero : (unit.GetRootPosition() - unit.GetPosition()) with { Y = 0 } * unit.GetDrawScale();
        Lean += (lean - Lean) * LEANING;
        Vector3 place = Home + Goal, push = Vector3.Zero, view = GetView();
        Vector3 ahead = place + (unit.GetPosition() - m_Before) * LOOKS_AHEAD;
        m_Before = unit.GetPosition();
        float width = WidthOf(unit), widest = width, most = MOST * unit.GetDrawScale();
        (float Width, float Depth, float Height) body = GetBody(unit);
        units.GetUnitsNear(place, GAP * AFAR * (2 * body.Depth + RISE * body.Height) + most + width + OVERHANG, s_Near);
        float neighbours = 0, shares = 0;
        foreach (Unit other in s_Near)
        {
            if (other is BuildingUnit || !IsNeighbour(other))
                continue;
            float otherWidth = WidthOf(other);
            (Vector3 way, float share) = GetWayAside(other, ahead, body, view);
            push += way;
            shares += share;
            widest = MathF.Max(widest, otherWidth);
            neighbours += MathF.Max(1 - Vector3.Distance(other.GetPosition(), unit.GetPosition()) / NEIGHBOURHOOD, 0);
        }

        FigureCrowd.Report(neighbours);
        most += MOST_PER_WIDTH * widest;
        push *= 1 / MathF.Max(shares / MOST_YIELDING, 1);
        push *= LONGEST_STEP / MathF.Max(push.Length(), LONGEST_STEP);
        float back = IsHomeFree(width, view) ? RETURN_HOME : RETURN;
        Vector3 goal = KeepAtWall(Goal with { Y = 0 } * (1 - back) + push);
        goal += GetWayFromSolids(Home + goal, width, view);
        if (goal.Length() > most)
            goal *= most / goal.Length();
        if (!IsFlying())
        {
            goal = StayOnThisSide(goal, width, view);
            goal += m_Ground.GetWayFromHulls(s_Near, Home + goal);
            m_Ground.Look(s_Near, Home + Shift, Home + goal);
            goal = m_Ground.KeepOut(Home + goal, width) - Home;
        }

        float height = IsFlying() ? ALTITUDE * unit.GetDrawWidth() : RuinFloor.GetHeight(unit.GetDrawnPosition(), BraskUtil.IsHuman(unit) ? 0 : width);
        Goal = goal with { Y = height };
        m_Cover.Look(s_Near);
    }

    /// <summary>Returns the way out of buildings, scenery and water.</summary>
    private Vector3 GetWayFromSolids(Vector3 place, float width, Vector3 view)
    {
        Vector3 way = IsFlying() ? Vector3.Zero : GetWayFromShore(place, width * SURF) + GetWayFromScenery(place, width, view);
        Vector3 most = Vector3.Zero, least = Vector3.Zero, outward = Vector3.Zero;
        foreach (Unit other in s_Near)
        {
            if (other is not BuildingUnit building || !IsNeighbour(other))
                continue;
            Vector3 fromThese = GetWayFromWalls(building, place, width, view);

            // Neighbouring walls want the same step, which is taken only once.
            most = Vector3.Max(most, fromThese);
            least = Vector3.Min(least, fromThese);
            outward += fromThese == Vector3.Zero ? Vector3.Zero : (place - building.GetGridPosition()) with { Y = 0 };
            way += GetWayFromFront(building, place, view);
        }

        Vector3 fromWalls = most + least;
        if (m_IsLeader)
            way += RuinFloor.GetWayOff(place, width * BESIDE_RUIN) * SIDESTEP;
        return way + fromWalls + outward * (((most - least).Length() - fromWalls.Length()) * LEAVING / MathF.Max(outward.Length(), 1));
    }

    /// <summary>
    /// Ends a shift before the first building, or who walks past would be dragged through it, and who stands beside it would end up within. Who
    /// fights it may also be drawn around the corner.
    /// </summary>
    private Vector3 StayOnThisSide(Vector3 shift, float width, Vector3 view)
    {
        Vector3 waist = unit.GetPosition() + Vector3.UnitY;
        foreach (Unit other in s_Near)
        {
            if (other is BuildingUnit building && IsNeighbour(other) && (unit.IsMoving() || building != unit.GetTarget())
                && GetWalls(building).Hit(waist, shift) is > 0 and < 1 and var share)
            {
                shift *= share * JUST_BEFORE;
                shift += GetWayFromWalls(building, Home + shift, width, view);
            }
        }

        return shift;
    }

    private bool IsNeighbour(Unit other) =>
        other is BuildingUnit building ? building.IsSolid
            : other != unit && !other.GetHealth().IsDead() && !other.IsInVehicle() && (IsLanding || !other.IsLanding);

    /// <summary>Whether a figure that stands aside would now be in nobody's way at its own place.</summary>
    private bool IsHomeFree(float width, Vector3 view)
    {
        if (unit.IsMoving() || (Goal with { Y = 0 }).Length() <= AT_HOME)
            return false;
        Vector3 home = Home, height = Vector3.UnitY * Goal.Y;
        (float Width, float Depth, float Height) body = GetBody(unit);
        foreach (Unit other in s_Near)
        {
            if (other is not BuildingUnit && IsNeighbour(other) && GetWayAside(other, home + height, body, view).Way != Vector3.Zero)
                return false;
        }

        return GetWayFromSolids(home, width, view) == Vector3.Zero;
    }

    private void KeepToSpells()
    {
        Vector3 confined = SpellCircles.Confine(unit, Goal);
        if (confined != Goal && IsFree(Home + confined))
            Goal = confined;
    }

    private bool IsFlying() => unit.GetData().m_MoveType == MoveType.Air && !unit.GetHealth().IsDead() && unit.GetAnimator()?.IsSet(s_Parked) != true;

    /// <summary>
    /// Returns the way to where neither figure hides the other, and a little of the way to a comfortable gap. As that depends on where they are
    /// seen, it is shorter to the side than behind each other. Also returns the fraction of what is missing that the way covers.
    /// </summary>
    private (Vector3 Way, float Share) GetWayAside(Unit other, Vector3 place, (float Width, float Depth, float Height) body, Vector3 view)
    {
        (float Width, float Depth, float Height) otherBody = GetBody(other);
        Vector3 apart = place - other.GetDrawnGoal();
        apart = (apart + view * (apart.Y * RISE)) with { Y = 0 };
        float behind = Vector3.Dot(apart, view);
        float beside = (apart - view * behind).Length() / (body.Width + otherBody.Width);
        behind /= body.Depth + otherBody.Depth + RISE * (behind > 0 ? otherBody.Height : body.Height);

        // 1 where they just don't touch, along the outline of a rounded rectangle.
        float distance = MathF.Sqrt(MathF.Sqrt(beside * beside * beside * beside + behind * behind * behind * behind));
        float wanted = other.GetTeam() != unit.GetTeam() ? DUEL
            : (other.GetSquad() == unit.GetSquad() ? LOOSE : GAP) * (FigureStance.IsHandToHand(unit) ? 1 : AFAR);
        if (distance >= wanted || distance <= Core.Util.EPSILON)
            return default;

        // People make way for vehicles, which need their way aside for each other.
        bool isFlyer = unit.GetData().m_MoveType == MoveType.Air, isUnderFlyer = other.GetData().m_MoveType == MoveType.Air;
        float share = isFlyer != isUnderFlyer ? isFlyer ? FLYER_SHARE : 2 - FLYER_SHARE
            : 2 * otherBody.Width * otherBody.Width / (body.Width * body.Width + otherBody.Width * otherBody.Width);
        return (apart * (share * (YIELDING * MathF.Max(1 - distance, 0) + LOOSENING * (wanted - distance)) / distance),
            share * (LOOSENING + (distance < 1 ? YIELDING : 0)));
    }

    private Vector3 GetWayFromWalls(BuildingUnit building, Vector3 place, float width, Vector3 view) =>
        GetWayOut(GetWalls(building), place, width * (building == unit.GetTarget() ? ELBOW_ROOM : DISTANCE), view);

    /// <summary>
    /// Who stands before a small building that they fight would hide it, and steps to the nearer side instead. So do leaders before the army's
    /// target.
    /// </summary>
    private Vector3 GetWayFromFront(BuildingUnit building, Vector3 place, Vector3 view)
    {
        bool isFought = building == unit.GetTarget() || (m_IsLeader && TargetMark.IsOn(building));
        if (unit.IsMoving() || IsFlying() || !isFought || BraskUtil.IsWall(building))
            return Vector3.Zero;
        (float Width, float Depth, float Height) body = GetBody(unit);
        float half = building.GetDimensions().X * DIAGONAL, wanted = body.Width + half * MASKED + (m_IsLeader ? FLAG : 0);
        Vector3 apart = (place - building.GetGridPosition()) with { Y = 0 }, right = new(view.Z, 0, -view.X);
        float before = -Vector3.Dot(apart, view), beside = Vector3.Dot(apart, right);
        return before <= 0 || before > half + RISE * body.Height || MathF.Abs(beside) >= wanted || half > body.Width * LARGE
            ? Vector3.Zero
            : right * (MathF.CopySign(wanted - MathF.Abs(beside), beside) * SIDESTEP);
    }

    private static Vector3 GetWayFromScenery(Vector3 place, float width, Vector3 view)
    {
        Vector3 way = Vector3.Zero;
        foreach (SolidScenery scenery in SolidScenery.All)
            way += GetWayOut(scenery.Bounds, place, width * ELBOW_ROOM, view);
        return way;
    }

    private static bool IsFree(Vector3 place) =>
        !s_Near.Exists(other => other is BuildingUnit building && GetWayOut(GetWalls(building), place, Core.Util.EPSILON, Vector3.Zero) != Vector3.Zero);

    /// <summary>Empty for traps and for what is left of others.</summary>
    private static Bounds GetWalls(BuildingUnit building)
    {
        if (!building.IsSolid)
            return Bounds.Empty;
        Vector2 half = building.GetDimensions() / 2;
        Vector3 foot = building.GetGridPosition();
        return new Bounds(foot - new Vector3(half.X, 0, half.Y), foot + new Vector3(half.X, building.GetExtents().Y, half.Y));
    }

    /// <summary>Returns the way to the nearest place that is far enough from something solid, and not hidden behind it.</summary>
    private static Vector3 GetWayOut(Bounds solid, Vector3 place, float room, Vector3 view)
    {
        Vector3 apart = place - solid.Center;
        apart -= view * Math.Clamp(Vector3.Dot(apart, view), 0, solid.Size.Y * RISE * IN_SIGHT);
        Vector2 beyond = new Vector2(MathF.Abs(apart.X), MathF.Abs(apart.Z)) - new Vector2(solid.Size.X, solid.Size.Z) / 2;
        Vector2 way = Vector2.Max(beyond, Vector2.Zero);
        float distance = way.Length();
        if (distance >= room || solid.Size == Vector3.Zero)
            return Vector3.Zero;
        if (distance < Core.Util.EPSILON)
        {
            distance = MathF.Max(beyond.X, beyond.Y);
            way = beyond.X > beyond.Y ? Vector2.UnitX : Vector2.UnitY;
        }

        way = Vector2.Normalize(way) * (room - distance);
        return new Vector3(MathF.CopySign(way.X, apart.X), 0, MathF.CopySign(way.Y, apart.Z));
    }

    /// <summary>Who stands on land isn't drawn in the water, nor a vessel on the beach.</summary>
    private Vector3 GetWayFromShore(Vector3 place, float room)
    {
        bool isWalker = unit.GetData().m_MoveType is MoveType.Land or MoveType.Paratroop;
        Vector3 way = isWalker ? PondBank.GetWayOut(place) : Vector3.Zero;
        if (way != Vector3.Zero)
            return way;
        MovementElement element = isWalker ? MovementElement.Land : Shore.GetElement(unit.GetPosition());
        if (Shore.GetElement(place) != element)
            return Goal with { Y = 0 } * -RETREAT;
        foreach (Vector3 direction in s_Directions)
        {
            Vector3 point = place + direction * room;
            if (Shore.GetElement(point) != element || isWalker && PondBank.Contains(point))
                way -= direction;
        }

        return way * (RECEDING * room);
    }

    private Vector3 KeepAtWall(Vector3 shift)
    {
        if (unit.GetTarget() is not BuildingUnit building || unit.IsMoving() || !FigureStance.IsHandToHand(unit))
            return shift;
        Vector3 outward = (unit.GetPosition() - building.GetPosition()) with { Y = 0 };
        float back = Vector3.Dot(shift, outward);
        return back > 0 ? shift - outward * (back * CLINGING / outward.LengthSquared()) : shift;
    }

    /// <summary>The camera's direction on the ground.</summary>
    private static Vector3 GetView()
    {
        Vector3 forward = (BraskUtil.GetMainCamera()?.Transform.Forward ?? Vector3.Zero) with { Y = 0 };
        return forward.LengthSquared() > Core.Util.EPSILON ? Vector3.Normalize(forward) : Vector3.Zero;
    }
}
