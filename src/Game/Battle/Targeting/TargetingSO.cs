namespace Ironvale.Game;

/// <summary>Targets enemies, preferring the near, the dangerous and those that are already under attack.</summary>
public class TargetingSO : BaseTargetingSO
{
    /// <summary>A unit that has moved this far since it took its target no longer prefers it.</summary>
    public const float CLEAR_STICKY_THRESHOLD = 2;

    private const float CANT_PATH_TO_PENALTY = 10;

    /// <summary>
    /// For what a boat can shell from where it lies, or it would leave that and sail round the island to a gun. A gun within reach comes first.
    /// </summary>
    private const float CANT_PATH_TO_REACHED_PENALTY = 3;

    /// <summary>More metres than any island has, so that a wall beside an open way is left alone.</summary>
    private const float OPEN_WAY_PENALTY = 100;

    /// <summary>What is this little beyond reach is worth leaving a path for.</summary>
    private const float NEARBY = 3;

    /// <summary>Far enough from a wall's middle for the ground in front of it to be out of reach.</summary>
    private const float BEHIND_WALL = 2;

    private readonly List<ITargetTypeRequest> m_TargetTypeRequests = [];

    [Authored] protected float m_PerceptionMinRadius;

    /// <summary>Bonus for the current target.</summary>
    [Authored] private float m_StickyTargetWeight = 10;

    /// <summary>Bonus for a candidate that another unit targets.</summary>
    [Authored] private float m_AlliesTargetWeight = 3;

    /// <summary>Added to it while the unit goes on from a target that has fallen, and for a wall that another squad is breaking.</summary>
    [Authored] private float m_StayTogetherWeight;

    /// <summary>Bonus for a candidate that can attack.</summary>
    [Authored] private float m_ThreatTargetWeight = 3;

    /// <summary>Bonus by <see cref="SoldierClass"/>, for those nearby: nobody runs across a base after a hero.</summary>
    [Authored] private float[] m_SoldierClassWeights = [];

    /// <summary>Bonus by a soldier's <see cref="MoveType"/>.</summary>
    [Authored] private float[] m_MoveTypeWeights = [];

    private Vector3 m_Position;

    /// <summary>The target that was taken when another had fallen.</summary>
    private Unit? m_NextTarget;

    public static bool CanTargetType(TargetType type, Unit unit)
    {
        MoveType move = unit.GetData().m_MoveType;
        return type switch
        {
            TargetType.Land => move is MoveType.Land or MoveType.Paratroop || IsAmphibianOn(MovementElement.Land, unit),
            TargetType.Air => move == MoveType.Air,
            TargetType.Sea => move is MoveType.Sea or MoveType.Submarine || IsAmphibianOn(MovementElement.Sea, unit),
            TargetType.Surface => move != MoveType.Air,
            TargetType.All => true,
            _ => false,
        };
    }

    public override void SetTarget(Unit? target)
    {
        if (HasFelledTarget())
            m_NextTarget = target;
        base.SetTarget(target);
        if (target != null)
            m_Position = m_Unit.GetPosition();
    }

    public override bool CanBeOrderedTo(Unit unit) =>
        BraskUtil.IsEnemy(m_Unit, unit) && BraskUtil.IsValidTarget(unit) && base.CanBeOrderedTo(unit) && !IsTooClose(unit) && HasWeaponFor(unit);

    public override float CalculateTargetPriority(Unit unit)
    {
        float score = GetUrgency(unit) + BraskUtil.DistanceBetweenUnits(m_Unit, unit) + GetDetour(unit);
        if (!CanPathTo(unit))
            score += m_Unit.CanMove() && IsInReach(unit) ? CANT_PATH_TO_REACHED_PENALTY : CANT_PATH_TO_PENALTY;

        // A squad that has begun to break a wall finishes it.
        if (BraskUtil.IsWall(unit) && !IsCutOff && unit != GetTarget())
            score += OPEN_WAY_PENALTY;

        int allies = unit.GetTargetable().GetTargetingMeCount();
        if (IsSticky(unit))
        {
            score -= m_StickyTargetWeight;
            allies--;
        }

        if (allies > 0)
            score -= m_AlliesTargetWeight + (GoesOn() || IsBreachOfFriends(unit) ? m_StayTogetherWeight : 0);
        if (unit.GetData().CanAttack())
            score -= m_ThreatTargetWeight;
        if (unit.GetData() is SoldierData soldier)
            score -= (IsNearby(unit) ? WeightAt(m_SoldierClassWeights, (int)soldier.m_Class) : 0) + WeightAt(m_MoveTypeWeights, (int)soldier.m_MoveType);
        return score;
    }

    public bool HasWeaponFor(Unit unit)
    {
        if (CanTargetType(m_Unit.GetData().m_TargetType, unit))
            return true;
        m_Unit.GetProcessor().GetProcesses(m_TargetTypeRequests, active: false);
        foreach (ITargetTypeRequest request in m_TargetTypeRequests)
        {
            if (request.RequestTargetType(out TargetType type) && CanTargetType(type, unit))
                return true;
        }

        return false;
    }

    /// <summary>Whether others than the unit's own squad are at it.</summary>
    public bool IsTargetOfFriends(Unit unit) => unit.GetTargetable().GetTargetingMe().Exists(targeting =>
        targeting is TargetingSO friend && friend != this && friend.Exists()
        && (m_Unit.GetSquad() == Unit.NO_SQUAD || friend.m_Unit.GetSquad() != m_Unit.GetSquad()));

    /// <summary>The best one is on the black list only if nothing else is left. Who keeps a target on the way still prefers it on arrival.</summary>
    protected override bool KeepsTarget(Unit best)
    {
        if (GetTarget() is not { } target || !(IsBlackListed(best) ? IsAsGood(target, best) : StaysOnCourse(target, best)))
            return false;
        m_Position = m_Unit.GetPosition();
        return true;
    }

    protected static float WeightAt(float[] weights, int index) => index < weights.Length ? weights[index] : 0;

    protected bool CanPathTo(Unit unit) => BraskUtil.CanPathToElement(m_Unit.GetData().m_DeployElement, unit.GetCurrentElement());

    protected bool IsInReach(Unit unit) => BraskUtil.UnitsInRange(m_Unit, unit, m_Unit.GetEngageDistance());

    protected bool IsNearby(Unit unit) => BraskUtil.UnitsInRange(unit, m_Unit, m_Unit.GetEngageDistance() + NEARBY);

    /// <summary>
    /// The way to a target may lead away from it at first, round a detour or out of a bay. If that let another one win that is reached
    /// the opposite way, the unit would turn back and forth for ever. So would a boat, whose way depends on the side that it comes from.
    /// </summary>
    private bool StaysOnCourse(Unit target, Unit best) =>
        m_Unit.IsMoving() && !IsWorthTurning(target, best) && (IsNearby(target) || IsBoat || m_Unit.GetPathing()?.IsOnDetour() == true)
        && CanTarget(target) && GetUrgency(target) <= GetUrgency(best);

    /// <summary>Near two targets out of range, a boat could find first the one and then the other better, and would fire at neither.</summary>
    private bool IsWorthTurning(Unit target, Unit best) => IsBoat && IsNearby(target) ? IsInReach(best) : IsNearby(best);

    /// <summary>
    /// Targets out of reach leave the black list one after the other. A boat that turned to each of them would sail up and down the coast.
    /// </summary>
    private bool IsAsGood(Unit target, Unit outOfReach) => BraskUtil.IsEnemy(m_Unit, target) && BraskUtil.IsValidTarget(target)
        && CalculateTargetPriority(target) <= CalculateTargetPriority(outOfReach);

    /// <summary>What orders, taunts and the unit's own allure add to its score, wherever the attacker is.</summary>
    private float GetUrgency(Unit unit) => base.CalculateTargetPriority(unit) + GetPriorities().GetPriority(unit) + GetUrgencyOfBreach(unit);

    /// <summary>An order to attack somebody behind walls is an order to break the wall that is in the way.</summary>
    private float GetUrgencyOfBreach(Unit unit) =>
        BraskUtil.IsWall(unit) && CutOffFrom is { } wanted && unit != wanted
            && GetPriorities().GetPriority(wanted) is < 0 and var priority && IsInTheWay(unit, wanted)
            ? priority + BraskUtil.DistanceBetweenUnits(unit, wanted)
            : 0;

    /// <summary>Other buildings may be what encloses the target, and the wall only a fence in the open.</summary>
    private bool IsInTheWay(Unit wall, Unit wanted)
    {
        Vector2 front = Util.Vector3To2(wall.GetPosition()), goal = Util.Vector3To2(wanted.GetPosition());
        Vector2 behind = front + (Vector2.Normalize(goal - front) * MathF.Min(BEHIND_WALL, Vector2.Distance(front, goal)));
        return m_Unit.GetPathing()?.CanReach(behind) == false;
    }

    private static bool IsAmphibianOn(MovementElement element, Unit unit) =>
        unit.GetData().m_MoveType == MoveType.Amphibious && BraskUtil.CanPathToElement(element, unit.GetCurrentElement());

    private bool IsTooClose(Unit unit) =>
        m_PerceptionMinRadius > Util.EPSILON
        && BraskUtil.UnitInRange(unit.GetPosition(), m_Unit, m_PerceptionMinRadius - unit.GetHitBoxRadius());

    private bool GoesOn() => HasFelledTarget() || (GetTarget() is { } target && target == m_NextTarget);

    /// <summary>Its own squad follows the unit, and would call it back from where the player wants the gap.</summary>
    private bool IsBreachOfFriends(Unit unit) => BraskUtil.IsWall(unit) && IsTargetOfFriends(unit);

    private bool IsSticky(Unit unit) =>
        unit == GetTarget()
        && !m_Unit.IsMoving()
        && Util.SqrDistanceXZ(m_Unit.GetPosition(), m_Position) < CLEAR_STICKY_THRESHOLD * CLEAR_STICKY_THRESHOLD;
}
