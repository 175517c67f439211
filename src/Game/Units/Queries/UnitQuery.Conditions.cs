/*
 * Decides whether a unit meets a set of criteria that callers put together beforehand. Filter
 * demands that all criteria hold, and one whose bit in m_Mask is unset passes without its
 * parameter being read. Ids, processes and the collision type have no bit: an empty collection
 * restricts nothing, and the collision type only changes how the range is measured. Calling a Set
 * method again replaces its earlier value, whereas the Add methods accumulate. The setters can be
 * called in any order before Filter.
 */
using Ironvale.Game.Core;

namespace Ironvale.Game;

/// <summary>The conditions of a query: each setter stores its parameters and sets one bit.</summary>
public sealed partial class UnitQuery
{
    public const int DEAD = 0x1;
    public const int TARGETABLE = 0x2;
    public const int RANGE = 0x4;
    public const int TEAM = 0x8;
    public const int CAN_PATH = 0x10;
    public const int CONE = 0x20;
    public const int HEALTH = 0x40;
    public const int UNIT_TYPE = 0x100;
    public const int DEPLOY_TYPE = 0x200;
    public const int SOLDIER_CLASS = 0x400;
    public const int TARGET_TYPE = 0x800;
    public const int OBJECTIVE = 0x1000;
    public const int CAN_ATTACK = 0x2000;
    public const int CAPSULE = 0x4000;
    public const int MOVING = 0x8000;
    public const int ARMOR = 0x10000;
    /// <summary>
    /// PassesCard turns down cards of other kinds once a bit of such a group is set. Has is true if
    /// any bit of its argument is set, so a group may hold several.
    /// </summary>
    public const int SOLDIER_CONDITIONS = SOLDIER_CLASS;
    public const int BUILDING_CONDITIONS = OBJECTIVE;

    /// <summary>
    /// An id in both sets is turned down, as PassesIDs demands that it is not ignored.
    /// </summary>
    private readonly HashSet<int> m_IgnoreIDs = [];
    private readonly HashSet<int> m_AllowedIDs = [];
    private readonly List<UnitProcess> m_Processes = [];

    private int m_Mask;
    private CollisionType m_CollisionType;
    private bool m_Dead, m_Targetable, m_Buildings, m_CanAttack, m_Moving;
    private Team m_Team;
    private MovementElement m_Element, m_DeployElement;
    private TargetType m_TargetType;
    private float m_HealthPercent;
    /// <summary>
    /// One bit for each enum value, so that several classes or objectives can be wanted at once; a
    /// unit needs to match only one of them.
    /// </summary>
    private int m_SoldierClassMask, m_ObjectiveMask;
    private float m_Range;
    private Vector3 m_RangePosition;
    /// <summary>
    /// Both describe half of the arc: the cosine serves the quick test of a unit's centre, the
    /// angle the one that adds the width of its body.
    /// </summary>
    private float m_ConeCos, m_ConeRadians;
    private Vector3 m_ConePosition, m_ConeForward;
    private float m_CapsuleLength, m_CapsuleRadius;
    private Vector3 m_CapsulePosition, m_CapsuleDirection;

    /// <summary>
    /// Stored inverted, because PassesState compares it with IsDead.
    /// </summary>
    public void SetAlive(bool alive) => Set(DEAD, out m_Dead, !alive);

    public void SetTargetable(bool targetable) => Set(TARGETABLE, out m_Targetable, targetable);

    public void SetTeam(Team team) => Set(TEAM, out m_Team, team);

    /// <summary>
    /// Shares its bit and field with SetTeam, so the later call of the two wins.
    /// </summary>
    public void SetEnemy(Team team) => SetTeam(BraskUtil.GetEnemyTeam(team));

    public void SetCanPathTo(MovementElement searchElement) => Set(CAN_PATH, out m_Element, searchElement);

    public void SetHealthLessThanPercent(float percent) => Set(HEALTH, out m_HealthPercent, percent);

    public void SetBuildings() => Set(UNIT_TYPE, out m_Buildings, true);

    public void SetSoldiers() => Set(UNIT_TYPE, out m_Buildings, false);

    /// <summary>Cards that deploy on both elements pass too.</summary>
    public void SetDeployType(MovementElement element) => Set(DEPLOY_TYPE, out m_DeployElement, element);

    /// <summary>
    /// The old mask is read before Set overwrites it, so classes add up: the values 0 and 2 give 1
    /// | 4 = 5.
    /// </summary>
    public void AddSolderClass(SoldierClass soldClass) => Set(SOLDIER_CLASS, out m_SoldierClassMask, m_SoldierClassMask | (1 << (int)soldClass));

    /// <param name="classes">One flag for each <see cref="SoldierClass"/>.</param>
    public void AddSoldierClasses(bool[] classes)
    {
        // The index is the enum's value. If no flag is true, the condition stays unset and classes
        // are not restricted.
        for (int i = 0; i < classes.Length; i++)
        {
            if (classes[i])
                AddSolderClass((SoldierClass)i);
        }
    }

    public void SetTargetType(TargetType tgtType) => Set(TARGET_TYPE, out m_TargetType, tgtType);

    public void AddObjective(VictoryConditions.Objective objective) => Set(OBJECTIVE, out m_ObjectiveMask, m_ObjectiveMask | (1 << (int)objective));

    public void SetCanAttack(bool canAttack) => Set(CAN_ATTACK, out m_CanAttack, canAttack);

    public void SetMoving(bool moving) => Set(MOVING, out m_Moving, moving);

    /// <summary>Selects units that are missing armour.</summary>
    public void SetArmor() => m_Mask |= ARMOR;

    /// <summary>Selects units onto which this behaviour can be pushed now.</summary>
    public void AddProcess(UnitProcess process) => m_Processes.Add(process);

    public void AddIgnoreID(int id) => m_IgnoreIDs.Add(id);

    /// <summary>Once an id is allowed, only allowed ids pass.</summary>
    public void AddAllowedID(int id) => m_AllowedIDs.Add(id);

    public void SetCollisionType(CollisionType type) => m_CollisionType = type;

    public void SetRange(float range, Vector3 position)
    {
        m_Mask |= RANGE;
        m_Range = range;
        m_RangePosition = position;
    }

    /// <summary>Measured from the edge of a unit's hit box.</summary>
    public void SetRange(float range, Unit unit) => SetRange(unit.GetHitBoxRadius() + range + PathfindingAI.END_REACHED_TOLERANCE, unit.GetPosition());

    /// <summary>
    /// The arc is the whole opening: 90 degrees reach 45 to either side, kept as about .785
    /// radians.
    /// </summary>
    public void SetCone(float arcDegrees, Vector3 position, Vector3 direction)
    {
        m_Mask |= CONE;
        // IsInCone takes a dot product for a cosine, which holds only for directions of length 1.
        Util.NormalizeXZ(ref direction);
        m_ConeCos = Util.Cos(arcDegrees / 2);
        m_ConeRadians = float.DegreesToRadians(arcDegrees / 2);
        m_ConePosition = position;
        m_ConeForward = direction;
    }

    public void SetCone(float arcDegrees, Transform locator) => SetCone(arcDegrees, locator.Position, locator.Forward);

    public void SetCapsule(Vector3 position, Vector3 direction, float length, float radius)
    {
        // Has to come first, since it also sets the length, to that of the direction vector; the
        // next line replaces it with the wanted one.
        SetCapsule(position, position + direction, radius);
        m_CapsuleLength = length + (2 * PathfindingAI.END_REACHED_TOLERANCE);
    }

    public void SetCapsule(Vector3 p1, Vector3 p2, float radius)
    {
        m_Mask |= CAPSULE;
        m_CapsulePosition = p1;
        m_CapsuleDirection = p2 - p1;
        m_CapsuleRadius = radius;
        // Normalizes the direction in place and returns the length it had, so the difference of
        // the points must be stored before.
        m_CapsuleLength = Util.NormalizeXZ(ref m_CapsuleDirection);
    }

    public void ValidTarget()
    {
        SetAlive(true);
        SetTargetable(true);
    }

    /// <summary>
    /// Doesn't ask whether the soldier is targetable, unlike ValidTarget.
    /// </summary>
    public void CanHealHealth()
    {
        SetAlive(true);
        SetHealthLessThanPercent(BraskUtil.HEAL_THRESHOLD);
        SetSoldiers();
    }

    public void CanHealArmor()
    {
        SetAlive(true);
        SetArmor();
        SetSoldiers();
    }

    /// <summary>
    /// Tests nothing itself but narrows the query to heroes and troops that deploy on land or on
    /// both elements. Classes added before stay allowed.
    /// </summary>
    public void IsHumanoid()
    {
        SetDeployType(MovementElement.Land);
        AddSolderClass(SoldierClass.Hero);
        AddSolderClass(SoldierClass.Troop);
    }

    /// <summary>Whether one unit passes; the cheap tests come before the geometric ones.</summary>
    public bool Filter(Unit? unit) =>
        unit.Exists() && PassesState(unit) && PassesIDs(unit.GetID()) && PassesCard(unit) && PassesShapes(unit) && CanTakeProcesses(unit);

    private void Set<T>(int condition, out T parameter, T value)
    {
        m_Mask |= condition;
        parameter = value;
    }

    private bool Has(int condition) => (m_Mask & condition) != 0;

    private bool PassesIDs(int id) => !m_IgnoreIDs.Contains(id) && (m_AllowedIDs.Count == 0 || m_AllowedIDs.Contains(id));

    /// <summary>
    /// The health limit is inclusive: a unit at exactly m_HealthPercent passes.
    /// </summary>
    private bool PassesState(Unit unit) =>
        (!Has(TEAM) || unit.GetTeam() == m_Team)
        && (!Has(DEAD) || unit.GetHealth().IsDead() == m_Dead)
        && (!Has(TARGETABLE) || unit.GetTargetable().IsTargetable() == m_Targetable)
        && (!Has(CAN_PATH) || BraskUtil.CanPathToElement(m_Element, unit.GetCurrentElement()))
        && (!Has(HEALTH) || unit.GetHealth().GetRemainingHealthPercentage() <= m_HealthPercent)
        && (!Has(MOVING) || unit.IsMoving() == m_Moving)
        && (!Has(ARMOR) || unit.GetHealth().MissingArmor());

    private bool PassesCard(Unit unit)
    {
        UnitData card = unit.GetData();
        return (!Has(TARGET_TYPE) || TargetingSO.CanTargetType(m_TargetType, unit))
            && (!Has(UNIT_TYPE) || BraskUtil.IsBuilding(unit) == m_Buildings)
            && (!Has(CAN_ATTACK) || card.CanAttack() == m_CanAttack)
            && (!Has(DEPLOY_TYPE) || card.m_DeployElement == m_DeployElement || card.m_DeployElement == MovementElement.Both)
            && (!Has(SOLDIER_CONDITIONS) || (card is SoldierData soldier && Util.IsEnumInMask((int)soldier.m_Class, m_SoldierClassMask)))
            && (!Has(BUILDING_CONDITIONS) || (card is BuildingData && IsWantedObjective(unit.Get<ObjectiveBehaviour>())));
    }

    /// <summary>
    /// A building without this behaviour has no objective and fails.
    /// </summary>
    private bool IsWantedObjective(ObjectiveBehaviour? objective) =>
        objective != null && Util.IsEnumInMask((int)objective.GetObjective(), m_ObjectiveMask);

    /// <summary>
    /// Cone and capsule test the point from GetCollisionTestPos and widen their shape by the hit
    /// box, while the range test leaves the choice of point to the helper picked by
    /// m_CollisionType.
    /// </summary>
    private bool PassesShapes(Unit unit) =>
        (!Has(RANGE) || IsInRange(unit))
        && (!Has(CONE) || IsInCone(GetCollisionTestPos(unit), unit.GetHitBoxRadius()))
        && (!Has(CAPSULE) || IsInCapsule(GetCollisionTestPos(unit), unit.GetHitBoxRadius()));

    private bool IsInRange(Unit unit) => m_CollisionType switch
    {
        CollisionType.Root => BraskUtil.UnitColliderInRange(m_RangePosition, unit, m_Range),
        CollisionType.Move => BraskUtil.UnitMoveInRange(m_RangePosition, unit, m_Range),
        _ => BraskUtil.UnitInRange(m_RangePosition, unit, m_Range),
    };

    /// <summary>A body that only pokes into the cone counts.</summary>
    private bool IsInCone(Vector3 point, float bodyRadius)
    {
        Vector3 direction = point - m_ConePosition;
        float distance = Util.NormalizeXZ(ref direction);
        float cos = Vector3.Dot(direction, m_ConeForward);
        // A centre outside the arc still passes if the angle that its body covers, seen from the
        // tip, bridges the gap. With a radius of 1 at distance 4 that is atan(.25), about 14
        // degrees, so an arc of 90 takes centres up to 59 degrees off its axis. Rounding can push
        // the cosine just below -1, where Acos would give NaN and the comparison would fail, hence
        // the Max.
        return cos >= m_ConeCos || MathF.Acos(MathF.Max(cos, -1)) <= MathF.Atan(bodyRadius / distance) + m_ConeRadians;
    }

    private bool IsInCapsule(Vector3 point, float bodyRadius)
    {
        // Widening the capsule by the body lets the rest treat the unit as a point. Without the
        // Max, a negative sum would become positive when squared below.
        float radius = MathF.Max(m_CapsuleRadius + bodyRadius, 0);
        float along = Vector3.Dot(point - m_CapsulePosition, m_CapsuleDirection);
        // The ends are square, not round, because the distance is taken from the axis at the same
        // height along it. With a summed radius of 1.5 and a length of 10, a point passes from
        // -1.5 to 11.5 along the axis and up to 1.5 beside it, corners included.
        return along >= -radius && along <= radius + m_CapsuleLength
            && Util.SqrDistanceXZ(point, m_CapsulePosition + (along * m_CapsuleDirection)) <= radius * radius;
    }

    private bool CanTakeProcesses(Unit unit)
    {
        // The unit must be able to take each process by itself; one refusal is enough to fail it.
        foreach (UnitProcess process in m_Processes)
        {
            if (!unit.GetProcessor().CanPushProcess(process))
                return false;
        }

        return true;
    }
}
