namespace Ironvale.Game.Developer;

/// <summary>What the attacker can see on the field at one moment.</summary>
internal sealed class Battlefield
{
    /// <summary>Metres between a unit and the enemies that it is fighting, or will be fighting in a moment.</summary>
    private const float ENGAGED_RANGE = 10;

    /// <summary>Squads move on after they have landed, so guns a few steps further on count as well.</summary>
    private const float ADVANCE = 9;

    private readonly List<Unit> m_Friends = [];
    private readonly List<Unit> m_Enemies = [];

    /// <summary>The player's own soldiers.</summary>
    public IReadOnlyList<Unit> Friends => m_Friends;

    /// <summary>Hidden ones are missing.</summary>
    public IReadOnlyList<Unit> Enemies => m_Enemies;

    /// <summary>The middle of the own soldiers; null on an empty field.</summary>
    public Vector3? Front { get; private set; }

    public void Look()
    {
        m_Friends.Clear();
        m_Enemies.Clear();
        foreach (Unit? unit in UnitManager.Get()!.GetUnitList())
        {
            if (unit == null || !unit.Exists() || unit.GetHealth().IsDead())
                continue;
            if (unit.GetTeam() == Team.Attacker)
                m_Friends.Add(unit);
            else if (unit.GetTargetable().IsTargetable())
                m_Enemies.Add(unit);
        }

        Front = m_Friends.Count == 0 ? null : m_Friends.Aggregate(Vector3.Zero, static (sum, unit) => sum + unit.GetPosition()) / m_Friends.Count;
    }

    public static bool IsWounded(Unit unit, float share) => unit.GetHealth().GetRemainingHealthPercentage() < share;

    public static BuildingRole? GetRole(Unit unit) => (unit.GetData() as BuildingData)?.m_Role;

    /// <summary>It shoots, or sends out soldiers that do.</summary>
    public static bool IsArmed(Unit unit) => GetRole(unit) is null or BuildingRole.Turret or BuildingRole.Spawner;

    public bool IsEngaged(Unit enemy) => m_Friends.Exists(friend => BraskUtil.UnitsInRange(friend, enemy, ENGAGED_RANGE));

    public bool IsUnderFire(Unit friend) => m_Enemies.Exists(enemy => enemy.GetTarget() == friend);

    /// <summary>How long the own soldiers last if those that shoot at them go on.</summary>
    public float GetSecondsToLive() => m_Friends.Sum(static friend => friend.GetHealth().GetCurrentHealth())
        / MathF.Max(m_Enemies.Where(enemy => enemy.GetTarget()?.GetTeam() == Team.Attacker).Sum(static enemy => enemy.GetData().m_DPS), 1);

    /// <summary>The damage per second that awaits a squad at a point and a few steps further on.</summary>
    public float GetFire(Vector3 point, SoldierData squad) => m_Enemies.Where(enemy => enemy.GetData().CanAttack() && CanHit(enemy.GetData(), squad))
        .Sum(enemy => enemy.GetData().m_DPS * Maths.Clamp01((enemy.GetData().m_AtkRng + ADVANCE - Core.Util.DistanceXZ(enemy.GetPosition(), point)) / ADVANCE));

    /// <summary>By the card: a gun against ships or ground troops does not reach flyers, and the other way round.</summary>
    public static bool CanHit(UnitData gun, UnitData squad) => gun.m_TargetType switch
    {
        TargetType.All => true,
        TargetType.Air => squad.m_MoveType == MoveType.Air,
        TargetType.Land => squad.m_MoveType is MoveType.Land or MoveType.Paratroop or MoveType.Amphibious,
        TargetType.Sea => squad.m_MoveType is MoveType.Sea or MoveType.Submarine or MoveType.Amphibious,
        _ => squad.m_MoveType != MoveType.Air,
    };
}
