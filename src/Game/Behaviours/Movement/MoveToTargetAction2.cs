namespace Ironvale.Game;

/// <summary>Walks into engagement range of the unit's target, intercepting it when it moves.</summary>
public class MoveToTargetAction2 : BasicMoveAction2
{
    /// <summary>For this many seconds a move is neither replaced nor re-planned.</summary>
    public const float TIME_OUT = 1;

    private const float REPLAN_DISTANCE = .9f;
    private const float WAIT_FOR_TARGET_SECONDS = 1;
    private const float PLACEMENT_RADIUS = 20;
    private const float ELBOW_ROOM = .4f;
    private const float DETOUR_RADIUS = 5;
    private const float CLIMBING_RADIUS = 10;

    /// <summary>Seconds until a unit that can't get any nearer to its target tries again.</summary>
    private const float REST = 5;

    /// <summary>Where the target was heading when the move was requested.</summary>
    private Vector3 m_TargetDestination;
    private Vector3 m_Start;
    private float m_TimeOutTimer = -1;
    private Unit? m_OutOfReach;
    private float m_RestTimer = -1;

    public override Priority SwitchPriority => Priority.Low;

    public override bool AllowTargeting => true;

    private Unit? MainTarget => m_Unit.GetTargeting()?.GetTarget();

    public virtual float DesiredDistance(Unit target) => m_Unit.GetEngageDistance();

    public override bool CanDoAction(Unit? target)
    {
        if (MainTarget is not { } main || IsInRange(main) || IsRestingFrom(main))
            return false;
        if (target?.IsMoving() != true)
            return true;
        return target.GetPathing()!.GetEngageTime(m_Unit.GetPosition(), ReachOf(target)) is not (> -Util.EPSILON and < WAIT_FOR_TARGET_SECONDS);
    }

    /// <summary>
    /// An attack takes over wherever the target comes into range, so a unit walks on while another one has that spot or a ruin covers it.
    /// </summary>
    public override bool CanSwitchAction() => m_TimeOutTimer < 0 && !(MainTarget is { } main && WouldFightOnTakenSpot(main));

    public override bool IsActionDone()
    {
        if (Modes.InReplay)
            return false;
        if (base.IsActionDone() || MainTarget is not { } main || CanStopFor(main))
            return true;
        bool isOutdated = main != m_Target || (m_TimeOutTimer < 0 && HasNewDestination(main));
        if (!isOutdated || WouldFightOnTakenSpot(main))
            return false;

        // Routine in every battle: a better target has come into view, or a friend has felled this one.
        if (main != m_Target && BraskDebugOptions.LogTargetSwitch.IsSet())
            Log.Warning($"{Name} MoveToTargetAction.IsActionDone() Target switched during action {Time.Now}");
        return true;
    }

    public override void Update()
    {
        if (m_RestTimer <= 0)
            return;
        m_RestTimer -= Time.Step;
        if (MainTarget is { } main && IsRestingFrom(main) && !IsInRange(main))
            TurnToNearby(main);
    }

    protected virtual void RequestMove()
    {
        if (MainTarget is not { } main)
            return;
        float reach = ReachOf(main);
        Vector3 goal = FindMeetingPoint(main, reach);
        m_TargetDestination = DestinationOf(main);
        if (IsOutOfReach(main))
            m_Pathing.StopMoving();
        else if (IsReachedFromBehind(main, out Vector3 place))
            MovementManager.GetInstance().RequestMove(m_Unit, place, getCloseToTarget: true, DETOUR_RADIUS);
        else
            MovementManager.GetInstance().RequestMove(m_Unit, goal, getCloseToTarget: false, reach);
    }

    /// <summary>Spreads the new unit out from its neighbours.</summary>
    protected override void OnInitialize()
    {
        base.OnInitialize();
        Vector2 position = Util.Vector3To2(m_Transform.Position), facing = Util.Vector3To2(m_Transform.Forward);
        if (CombatDestinationFind.FindPosition(m_Unit, position, facing, 0, PLACEMENT_RADIUS, 360, nearToFar: true, out Vector2 spot))
            m_Transform.Position = HeightManager.AdjustPosition2(spot);
        else
            Log.Warning($"{Name} MoveToTargetAction.InitializeMSG() Could not find valid location for unit");
    }

    protected override void OnBegin()
    {
        base.OnBegin();
        m_TimeOutTimer = TIME_OUT;
        m_Start = m_Unit.GetPosition();
        if (!Modes.InReplay)
            RequestMove();
    }

    protected override void OnUpdate()
    {
        base.OnUpdate();
        if (m_TimeOutTimer >= 0)
            m_TimeOutTimer -= Time.Step;
    }

    protected override void OnEnd()
    {
        bool isCutShort = m_Pathing.IsMoving();
        base.OnEnd();

        // A request to climb out would break off the death that has ended this.
        if (m_Unit.GetHealth().IsDead() || MainTarget is not { } main || m_Unit.GetTargeting() is not { } targeting)
            return;
        if (m_Pathing.PathfindingFailed())
        {
            if (m_Unit.GetTeam() == Team.Defender && ClimbOut(main))
                return;
            targeting.BlackList(main);
            if (m_Pathing.IsCutOff)
                targeting.OnCutOff(main);
        }
        else if (!isCutShort && HasOnlyWaited() && !IsInRange(main))
        {
            m_OutOfReach = main;
            m_RestTimer = REST;
            TurnToNearby(main);
        }
    }

    /// <summary>
    /// The buildings of a base may touch, and so shut in a guard who came out between them. It can't break them, and would stand there for
    /// the whole battle.
    /// </summary>
    private bool ClimbOut(Unit target)
    {
        // No path leads to a boat or to a plane over a building, but one may lead into range of it.
        if (!m_Pathing.IsCutOff || !CombatDestinationFind.FindGroundInRange(m_Unit, target, DesiredDistance(target), out Vector2 goal)
            || !CombatDestinationFind.FindWayOut(m_Unit, goal, CLIMBING_RADIUS, out Vector2 spot))
            return false;
        ForceMoveAction2.GoTo(m_Unit, HeightManager.AdjustPosition2(spot));
        return true;
    }

    /// <summary>
    /// Something else in reach ends the rest. Targeting returns to the squad's common target at once, so the first strike has to wait for the
    /// end of another walk.
    /// </summary>
    private void TurnToNearby(Unit outOfReach)
    {
        m_Unit.GetTargeting()!.TurnToNearby();
        if (MainTarget != outOfReach)
            m_RestTimer = -1;
    }

    /// <summary>Without a rest it would walk on the spot, as on the shore before a boat.</summary>
    private bool IsRestingFrom(Unit target) => m_RestTimer > 0 && target == m_OutOfReach && !HasNewDestination(target);

    private bool HasNewDestination(Unit target) => Util.DistanceXZ(DestinationOf(target), m_TargetDestination) > REPLAN_DISTANCE;

    private static Vector3 DestinationOf(Unit target) => target.IsMoving() ? target.GetPathing()!.GetEndPoint() : target.GetPosition();

    /// <summary>A unit that need only wait for the target goes to meet it, or else it would walk on the spot.</summary>
    private Vector3 FindMeetingPoint(Unit target, float reach)
    {
        Vector3 position = m_Unit.GetPosition();
        if (!target.IsMoving())
            return target.GetPosition();
        Vector3 meeting = target.GetPathing()!.GetClosestPointOnPath(position, m_Speed, reach);
        return Util.DistanceXZ(meeting, position) > reach + PathfindingAI.END_REACHED_TOLERANCE ? meeting : target.GetPosition();
    }

    /// <summary>On the shore before a building at sea, or off the shore before one inland, a unit would only be a target for its guns.</summary>
    private bool IsOutOfReach(Unit target) =>
        !target.CanMove() && !BraskUtil.CanPathToElement(m_Unit.GetData().m_DeployElement, target.GetCurrentElement())
        && !CombatDestinationFind.FindGroundInRange(m_Unit, target, DesiredDistance(target), out _);

    /// <summary>Places are searched on the unit's side of the target only, but a boat may have to sail round the island.</summary>
    private bool IsReachedFromBehind(Unit target, out Vector3 place)
    {
        place = default;
        if (target.IsMoving() || !CombatDestinationFind.FindGroundInRange(m_Unit, target, DesiredDistance(target), out Vector2 ground))
            return false;
        place = Util.Vector2To3(ground, 0);
        Vector3 center = target.GetPosition();
        return Vector3.Dot(place - center, m_Unit.GetPosition() - center) < 0;
    }

    /// <summary>
    /// Who comes by with its side to the target has to stop to turn its weapon. Otherwise a boat that rounds the island sails past a gun to
    /// the far end of its path.
    /// </summary>
    private bool CanStopFor(Unit target) => !target.IsMoving() && IsInRange(target) && CanSwitchAction();

    /// <summary>A boat may already be as near as it gets to the place where the target will come by.</summary>
    private bool HasOnlyWaited() => Util.DistanceXZ(m_Start, m_Unit.GetPosition()) < PathfindingAI.END_REACHED_TOLERANCE;

    private bool IsInRange(Unit target) => BraskUtil.UnitsInRange(target, m_Unit, DesiredDistance(target));

    private bool WouldFightOnTakenSpot(Unit target) => IsInRange(target) && (m_Pathing.IsBelowWalls() || IsInRuin() || IsCrowded(target));

    private bool IsInRuin()
    {
        Vector2 position = Util.Vector3To2(m_Unit.GetPosition());
        foreach (ReserveTiles marker in ReserveTiles.GetReservations())
        {
            if (!marker.CheckPosition(position, 0))
                return true;
        }

        return false;
    }

    private bool IsCrowded(Unit target)
    {
        Vector3 position = m_Unit.GetPosition();
        float radius = m_Unit.GetHitBoxRadius() + ELBOW_ROOM;
        foreach (Unit? other in UnitManager.Get()!.GetUnitList())
        {
            if (other != m_Unit && other != target && other.Exists() && other.IsReservingSpace()
                && Util.DistanceXZ(other.GetDestination(), position) < radius + other.GetHitBoxRadius() && !other.GetHealth().IsDead())
                return true;
        }

        return false;
    }

    private float ReachOf(Unit target) => target.GetHitBoxRadius() + DesiredDistance(target) + m_Unit.GetHitBoxRadius();
}
