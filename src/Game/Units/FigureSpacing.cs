namespace Ironvale.Game;

/// <summary>
/// Draws a figure whose neighbours stand closer than they are wide a little aside, so that each can be told from the others. Who walks makes way
/// for everybody, chooses a free place on arrival, and stands still there. If others come to stand in the same place, one steps aside, once.
/// </summary>
internal sealed class FigureSpacing(Unit unit)
{
    /// <summary>
    /// Height above the ground at which a flyer is drawn, as a fraction of its width: lower, it would stick in the vehicles below it, and higher,
    /// it would hide people far behind it. It rises over those whom it would touch, and sinks again by so many metres in a second.
    /// </summary>
    private const float ALTITUDE = .68f, SINKING = 1.2f;

    /// <summary>Share of its height by which a flyer rises and sinks on the air, and the seconds that this takes.</summary>
    private const float SWAY = .08f, SWAY_SECONDS = 3.2f;

    /// <summary>Among so many soldiers, and longer in a larger one: each look costs more there, and nobody notices that it comes later.</summary>
    private const float SECONDS_BETWEEN_LOOKS = .1f, CROWD = 32;

    /// <summary>Who stands looks for another place at most so often, or a knot without room would never come to rest.</summary>
    private const float SECONDS_BETWEEN_STEPS = 1.2f;

    /// <summary>Two who have changed places have so much time to reach them.</summary>
    private const float SECONDS_BETWEEN_EXCHANGES = 2.5f;

    /// <summary>Metres from which on others no longer count as a crowd.</summary>
    private const float NEIGHBOURHOOD = 7;

    /// <summary>Who walks gives way to others before it meets them.</summary>
    private const float SECONDS_AHEAD = .6f;

    /// <summary>
    /// Fraction of the remaining way that is covered in a second, and the least and the most metres: nobody runs faster aside, to whom they
    /// strike by hand, or flies.
    /// </summary>
    private const float HURRY = 6, SLOWEST = .8f, FASTEST = 5, FASTEST_STRIKING = 9, FASTEST_FLYING = 8;

    /// <summary>Metres in a second by which a vehicle pushes people out of its way.</summary>
    private const float FASTEST_ASIDE = 10;

    /// <summary>The most metres in a second on the ground, however many push it at the same time, or it would seem to leap.</summary>
    private const float FASTEST_OF_ALL = 20;

    /// <summary>
    /// Factors of the speed towards its place with which who steps aside makes way: it rather waits beside others than in front of them. On its way
    /// through a building it is slower, or those around its place would keep it in there.
    /// </summary>
    private const float DETOUR = 1.3f, DETOUR_INSIDE = .8f;

    /// <summary>
    /// Metres to its place between which a flyer more and more goes round others instead of being held up over them. Near its place, it yields.
    /// </summary>
    private const float YIELDING = .5f, ROUNDING = 3;

    /// <summary>The share of its way round others that somebody who is late still goes, or it would be drawn across them.</summary>
    private const float LEAST_ROOM = .6f;

    /// <summary>Metres at which it has arrived.</summary>
    private const float ARRIVED = .02f;

    /// <summary>Half of a model's body, as a fraction of its drawn width with its weapons.</summary>
    private const float BODY_SHARE = .45f;

    private static readonly NameHash s_Parked = "Parked";

    /// <summary>Until then it is still in the air, and takes its place at once. Few take longer than those who jump.</summary>
    private double m_Landed = Time.Now + SquadArrival.JUMP_SECONDS;

    private readonly FigurePlaces m_Places = new(unit);
    private readonly FigurePassing m_Passing = new(unit);
    private readonly FigureDetour m_Detour = new(PondBank.Contains);

    /// <summary>When it looks around again, and when it may step aside although it stands.</summary>
    private double m_NextLook, m_NextStep;

    /// <summary>When it may change places again.</summary>
    private double m_NextExchange;

    /// <summary>Where the unit was at the last look, and when that was.</summary>
    private (Vector3 Place, double Time) m_Before = (unit.GetPosition(), Time.Now);

    /// <summary>Where the unit was in the frame before.</summary>
    private Vector3 m_Home = unit.GetPosition();

    /// <summary>Whoever stands where it lands doesn't make way for it.</summary>
    public bool IsLanding => Time.Now < m_Landed;

    /// <summary>Metres from the unit's position.</summary>
    public Vector3 Shift { get; private set; }

    /// <summary>The same with the air below a flyer, which is never still.</summary>
    public Vector3 SwayingShift => unit.GetData().m_MoveType != MoveType.Air ? Shift
        : Shift + Vector3.UnitY * (Shift.Y * SWAY * MathF.Sin((float)(Time.Now / SWAY_SECONDS % 1 + unit.GetID() * .3) * MathF.Tau));

    /// <summary>The shift that it is on its way to.</summary>
    public Vector3 Goal { get; private set; }

    /// <summary>Metres that the unit will walk until others have made way for it.</summary>
    public Vector3 Ahead { get; private set; }

    public FigureCover Cover => m_Places.Cover;

    /// <summary>Whether it is drawn to walk aside while the unit stands.</summary>
    public bool IsStepping { get; private set; }

    /// <summary>Whether it strikes by hand, which would look strange from far away.</summary>
    private bool IsStriking => !unit.IsMoving() && BraskUtil.IsHuman(unit) && FigureStance.IsHandToHand(unit) && unit.GetTarget() != null;

    /// <summary>Where the figure would be drawn if it didn't make way.</summary>
    private Vector3 Home => unit.GetPosition();

    /// <inheritdoc cref="FigureLook.Land"/>
    public void Land(float seconds) => m_Landed = Time.Now + seconds;

    /// <summary>Whether a place isn't too far from its own one.</summary>
    public bool CanTake(Vector3 place) => Util.DistanceXZ(place, Home) <= m_Places.Most;

    /// <summary>Returns the way out of buildings for a person who is off their place.</summary>
    /// <param name="off">The metres by which they are.</param>
    public Vector3 GetWayOut(Vector3 off)
    {
        Vector3 place = Home + Shift + off;
        return IsLanding || IsFlying() ? Vector3.Zero : m_Places.Ground.Clear(place) - place;
    }

    /// <summary>Sends it to the place of another one, which goes to its own.</summary>
    public void TakePlace(Vector3 place)
    {
        Goal = (place - Home) with { Y = Goal.Y };
        m_NextStep = Time.Now + SECONDS_BETWEEN_STEPS;
        m_NextExchange = Time.Now + SECONDS_BETWEEN_EXCHANGES;
    }

    public void Update()
    {
        if (Time.Now >= m_NextLook && unit.GetPathing() != null && UnitManager.Get() is { } units)
        {
            m_NextLook = Time.Now + SECONDS_BETWEEN_LOOKS * MathF.Max(FigureCrowd.CountSoldiers() / CROWD, 1);
            Look(units);
        }

        float patience = IsFlying() || IsLanding ? 1 : m_Places.Ground.Patience;
        Vector3 from = m_Home + Shift;
        float lag = KeepUp(patience);
        Vector3 before = Shift;
        Vector3 heading = Approach(patience, (IsFlying() ? FASTEST_FLYING : IsStriking ? FASTEST_STRIKING : FASTEST) + lag);
        LeaveVehicles(heading);
        if (!IsFlying())
            Shift = m_Places.Ground.Follow(Home + Shift, Home + Goal, WidthOf(unit)) - Home;
        if (!IsFlying() && !IsLanding)
        {
            Shift = Maths.MoveTowards(before, Shift, FASTEST_OF_ALL * Time.Step);
            if (unit.GetData().m_MoveType is MoveType.Land or MoveType.Paratroop)
                Shift = m_Detour.Lead(from, Home + Shift, Home + Goal + Ahead) - Home;
        }

        IsStepping = !IsLanding && !unit.IsMoving() && ((Goal - Shift) with { Y = 0 }).Length() > ARRIVED;
    }

    /// <summary>
    /// Who is late stays where it is drawn while its unit walks on, or it would be dragged along the wrong side of a building. Returns the metres in a
    /// second by which it has to be faster then.
    /// </summary>
    private float KeepUp(float patience)
    {
        Vector3 walked = Home - m_Home;
        m_Home = Home;
        if (!unit.IsMoving() || patience >= 1)
            return 0;
        Shift -= walked with { Y = 0 };
        return Ahead.Length() / SECONDS_AHEAD;
    }

    /// <summary>Goes to its place, round buildings and others. Returns the direction in which nobody may hold it up, shorter the more it yields.</summary>
    private Vector3 Approach(float patience, float fastest)
    {
        Vector3 next = IsLanding || IsFlying() ? Goal : m_Places.Ground.FindWay(Home + Shift, Home + Goal, WidthOf(unit)) - Home, way = next - Shift;
        float left = way.Length(), speed = Math.Clamp((Goal - Shift).Length() * HURRY, SLOWEST, fastest);
        float step = IsLanding ? left : MathF.Min(left, speed * Time.Step);
        if (left > 0)
            Shift += way * (step / left);

        // Behind a building, nobody waits for others: one would seem to stand on its roof.
        float resolve = IsFlying() ? Maths.Clamp01((left - YIELDING) / (ROUNDING - YIELDING)) : patience < 1 || Cover.IsHidden ? 1 : 0;
        Vector3 heading = left > 0 ? way * (resolve / left) : Vector3.Zero;
        if (!IsLanding)
            MakeWay(patience, speed, heading);
        return heading;
    }

    /// <param name="heading">The direction in which nobody may hold it up, shorter the more it yields.</param>
    private void MakeWay(float patience, float speed, Vector3 heading)
    {
        bool isOnItsWay = unit.IsMoving() || IsFlying(), isInside = m_Places.Ground.IsInside;
        if (!isOnItsWay && !IsStepping)
            return;
        float fastest = IsFlying() ? FASTEST_FLYING : isOnItsWay ? FASTEST : speed * (isInside ? DETOUR_INSIDE : DETOUR);
        float room = m_Places.Ground.IsStuck && !unit.IsMoving() ? 0 : MathF.Max(patience, LEAST_ROOM);
        Vector3 aside = m_Passing.GetStep(fastest, isInside, heading, room);
        if (IsFlying() || !m_Places.IsOff(Home + Shift + aside))
            Shift += aside;
    }

    /// <summary>However late it is, it goes round them.</summary>
    private void LeaveVehicles(Vector3 heading)
    {
        if (IsLanding)
            return;
        Vector3 off = m_Places.Ground.GetWayFromVehicles(Home + Shift, isArriving: false);
        Shift += Maths.MoveTowards(Vector3.Zero, FigurePassing.GoRound(off, off, heading), FASTEST_ASIDE * Time.Step);
    }

    /// <summary>Half of its width. Of the weapons in its hands, only the grip counts.</summary>
    private static float WidthOf(Unit one) => MathF.Max(one.GetHitBoxRadius() * one.GetDrawScale(), one.GetDrawWidth() * BODY_SHARE);

    private void Look(UnitManager units)
    {
        float width = WidthOf(unit);
        Ahead = unit.IsMoving() && Time.Now > m_Before.Time
            ? (unit.GetPosition() - m_Before.Place) * (SECONDS_AHEAD / (float)(Time.Now - m_Before.Time))
            : Vector3.Zero;
        float sunk = Goal.Y - SINKING * (float)(Time.Now - m_Before.Time), altitude = ALTITUDE * unit.GetDrawWidth();
        m_Before = (unit.GetPosition(), Time.Now);
        List<Unit> near = m_Places.Look(units, Home + Vector3.UnitY * (IsFlying() ? altitude : Goal.Y), Ahead, width, IsFlying());
        ReportNeighbours(near);

        Vector3 goal = Goal with { Y = 0 };
        bool stands = !IsLanding && !unit.IsMoving();
        if (!unit.GetHealth().IsDead() && (!stands || m_NextStep == 0 || (Time.Now >= m_NextStep && m_Places.HasToLeave(goal))))
        {
            goal = m_Places.Find(goal);
            m_NextStep = stands ? Time.Now + SECONDS_BETWEEN_STEPS : 0;
        }

        if (!IsFlying())
        {
            m_Places.Ground.Look(near, Home + Shift, Home + goal);
            goal += m_Places.Ground.GetWayFromVehicles(Home + goal, isArriving: true);
            goal = (m_Places.Ground.KeepOut(Home + goal, width) - Home) with { Y = 0 };
        }

        float height = IsFlying()
            ? MathF.Max(altitude + m_Places.FindRise(goal), sunk)
            : RuinFloor.GetHeight(unit.GetDrawnPosition(), BraskUtil.IsHuman(unit) ? 0 : width);
        Goal = goal with { Y = height };
        m_Passing.Look(near);
        if (IsStepping && BraskUtil.IsHuman(unit) && Time.Now >= m_NextExchange)
            ExchangePlaces(near);
        Cover.Look(near);
    }

    private void ExchangePlaces(List<Unit> near)
    {
        Vector3 next = m_Places.Ground.FindWay(Home + Shift, Home + Goal, WidthOf(unit));
        if (FigureExchange.FindPartner(unit, near, next, m_Places.Ground.Patience < 1) is not { } other)
            return;
        Vector3 place = Home + Goal;
        TakePlace(other.GetDrawnGoal());
        other.TakeDrawnPlace(place);
    }

    private void ReportNeighbours(List<Unit> near)
    {
        float neighbours = 0;
        foreach (Unit other in near)
        {
            if (other != unit && other is SoldierUnit && !other.GetHealth().IsDead() && !other.IsInVehicle())
                neighbours += MathF.Max(1 - Vector3.Distance(other.GetPosition(), unit.GetPosition()) / NEIGHBOURHOOD, 0);
        }

        FigureCrowd.Report(neighbours);
    }

    private bool IsFlying() => unit.GetData().m_MoveType == MoveType.Air && !unit.GetHealth().IsDead() && unit.GetAnimator()?.IsSet(s_Parked) != true;
}
