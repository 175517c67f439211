namespace Ironvale.Game;

/// <summary>Predicates that targeting, spells and behaviours share.</summary>
public static partial class BraskUtil
{
    /// <summary>A unit with more than this share of its health is not worth healing.</summary>
    public const float HEAL_THRESHOLD = 0.99f;

    public static bool IsValidTarget(Unit unit) => !unit.GetHealth().IsDead() && unit.GetTargetable().IsTargetable();

    /// <summary>Units hide from their enemies only, so that healers still reach them.</summary>
    public static bool IsValidTargetFor(Unit? giver, Unit unit) =>
        IsValidTarget(unit) || (giver.Exists() && IsAlly(giver, unit) && !unit.GetHealth().IsDead());

    public static bool IsBuilding(Unit unit) => unit.GetData() is BuildingData;

    /// <summary>Whether it is a building that shoots or sends out its own people.</summary>
    public static bool IsDefence(Unit unit) => unit.GetData() is BuildingData { m_Role: BuildingRole.Turret or BuildingRole.Spawner };

    public static bool IsWall(Unit unit) => unit.GetData() is BuildingData { m_Role: BuildingRole.Wall };

    public static bool CanAttack(UnitData data) => data.CanAttack();

    public static bool IsHumanoid(UnitData data) => data is SoldierData soldier && soldier.IsHumanoid();

    public static bool IsHuman(Unit unit) => IsHumanoid(unit.GetData());

    public static bool IsLeader(SoldierData soldier) => soldier.IsLeader();

    public static bool CanHeal(Unit unit) => IsHealable(unit) && unit.GetHealth().GetRemainingHealthPercentage() <= HEAL_THRESHOLD;

    public static bool CanHealArmor(Unit unit) => IsHealable(unit) && !unit.GetHealth().IsArmorFull();

    /// <summary>Whether the unit is immune to crowd control.</summary>
    public static bool CheckForCC(Unit unit) => unit.GetPassive<CCImmunityPassive>() != null;

    public static bool CheckIfMissed(HitResult result) => result == HitResult.Miss;

    /// <summary>Measured from where the unit is heading, without the arrival tolerance.</summary>
    public static bool UnitMoveInRange(Vector3 point, Unit unit, float range, bool precise = false) =>
        InRange(point, unit.GetDestination(), unit.GetHitBoxRadius() + range, precise);

    private static bool IsHealable(Unit unit) => !unit.GetHealth().IsDead() && unit.GetData().m_TargetType != TargetType.Air;
}
