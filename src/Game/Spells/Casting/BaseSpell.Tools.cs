namespace Ironvale.Game;

// The queries and effects that most spells are made of. Query results are valid until the next query, and a hit may run one.
public partial class BaseSpell
{
    /// <summary>Metres from the cast point within which a single-target spell picks its unit.</summary>
    protected const float PICK_RANGE = 5;

    /// <summary>Metres that people walk until shots from the sky have landed.</summary>
    private const float LEAD = 4;

    /// <summary>Metres by which a point may be moved to other ground.</summary>
    private const float SHORE_DISTANCE = 60;
    private const float SQUAD_RADIUS = 1.5f;

    /// <summary>An effect that followed a dead unit would vanish with it.</summary>
    protected static void ShowOn(Unit unit, Template? effect) => FXManager.Spawn(
        effect, unit.GetDrawnCenter(), Quaternion.Identity, unit.GetHealth().IsDead() ? null : unit.GetRootTransform(), autoLifetime: true, unit);

    protected static Hit ApplyHit(Unit? giver, Unit taker, AttackInfo attack)
    {
        var hit = new Hit(giver, taker, attack);
        HitManager.ApplyHit(hit);
        return hit;
    }

    /// <summary>
    /// A spell that only works at the moment of its cast refuses without targets, which may have fallen a moment ago, and keeps its charge.
    /// In a replay they may stand a step away from where they stood in the battle.
    /// </summary>
    protected bool IsWasted() => !Modes.InReplay && IsWastedAt(Transform.Position);

    protected FXInstance? ShowAtCast(Template? effect, bool autoLifetime) => FXManager.Spawn(effect, Transform, child: true, autoLifetime, this);

    /// <summary>Enemies that can be targeted, or all living units of the own team.</summary>
    protected UnitQuery QueryArea(Vector3 position, float radius, PassiveType type = PassiveType.Debuff)
    {
        UnitQuery query = UnitManager.GetQuery();
        query.SetRange(radius, position);
        query.SetTeam(type == PassiveType.Buff ? m_Team : BraskUtil.GetEnemyTeam(m_Team));
        if (type == PassiveType.Debuff)
            query.ValidTarget();
        return query;
    }

    /// <summary>The enemies that shots on the ground can hit, which leaves out flyers.</summary>
    protected List<Unit> FindBelowShots(Vector3 position, float radius)
    {
        UnitQuery query = QueryArea(position, radius);
        query.SetTargetType(TargetType.Surface);
        return query.Query();
    }

    /// <summary>Whether shots on the area would hit nobody. They take a moment to land, so those who are on the move may still get there.</summary>
    protected bool IsWastedShot(Vector3 position, float radius) => !FindBelowShots(position, radius + LEAD)
        .Exists(unit => unit.IsMoving() || BraskUtil.UnitInRange(position, unit, radius));

    protected List<Unit> FindNearestEnemy(Vector3 position, float range = PICK_RANGE) => QueryArea(position, range).PickTarget(position);

    /// <summary>
    /// Moves the cast point to where a unit fits, also inside the enemy's base. The moved point is recorded, so a replay needs no test.
    /// </summary>
    /// <returns>False when there is no such place nearby.</returns>
    protected bool SnapToDropZone(int unitID)
    {
        if (SoldierDB.Get(unitID) is not { } soldier)
            return false;
        if (Modes.InReplay || DeployZoneManager.Get() is not { } zones)
            return true;
        if (!zones.CheckDropZone(Transform.Position, soldier, out Vector3 gridCenter, freeDeploy: true))
            return false;
        Transform.Position = gridCenter;
        return true;
    }

    /// <summary>For soldiers a point at sea moves to the nearest shore, and for boats one inland to the nearest water.</summary>
    /// <param name="walker">Who has to get there, unless it is a summons.</param>
    protected static Vector3 FindNearestGround(Vector3 point, MovementElement element, Unit? walker = null) =>
        !BraskUtil.CanPathToElement(element, Shore.GetElement(point))
        && CombatDestinationFind.FindNearestGround(Util.Vector3To2(point), SHORE_DISTANCE, SQUAD_RADIUS, element, walker, out Vector2 ground)
            ? Util.Vector2To3(ground, point.Y)
            : point;

    /// <summary>Makes a deploy gesture show the ground on which a unit can be placed, also inside the enemy's base.</summary>
    protected void DeployFreely(MovementElement element)
    {
        if (m_Gesture is DeploySpellGesture gesture)
            m_Gesture = gesture.WithDeployment(element, freeDeploy: true);
    }

    protected Unit? Summon(UnitID unit, Vector3 position, int squad = Unit.NO_SQUAD) => UnitManager.Get()!.SpawnSingle(
        HeightManager.AdjustPosition(position), Maths.Euler(0, 180, 0), unit.GetID(), RankupData.NO_RANK, m_Team, squad);
}
