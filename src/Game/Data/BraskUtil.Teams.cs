namespace Ironvale.Game;

/// <summary>Friend and foe, and how far apart they are on the ground.</summary>
public static partial class BraskUtil
{
    public static Team GetEnemyTeam(Team team) => team switch
    {
        Team.Attacker => Team.Defender,
        Team.Defender => Team.Attacker,
        _ => Team.None,
    };

    public static bool IsAlly(Unit one, Unit other) => one.GetTeam() == other.GetTeam();

    /// <summary>Who stands on no side is everybody's enemy.</summary>
    public static bool IsEnemy(Unit one, Unit other) => !IsAlly(one, other);

    /// <summary>As <see cref="UnitInRange"/>, from the part of the unit that moves with its animation.</summary>
    public static bool UnitColliderInRange(Vector3 point, Unit unit, float range, bool precise = false) =>
        InRange(point, unit.GetRootPosition(), unit.GetHitBoxRadius() + REACHED + range, precise);

    /// <summary>From edge to edge; units that stand into each other can have a distance below 0.</summary>
    public static float DistanceBetweenUnits(Unit one, Unit other, bool allowNegative = false)
    {
        float distance = DistanceToUnit(one.GetPosition(), other, allowNegative: true) - one.GetHitBoxRadius();
        return allowNegative ? distance : MathF.Max(distance, 0);
    }

    /// <inheritdoc cref="DistanceBetweenUnits"/>
    public static float DistanceToUnit(Vector3 point, Unit unit, bool allowNegative = false)
    {
        float distance = Util.DistanceXZ(point, unit.GetPosition()) - unit.GetHitBoxRadius();
        return allowNegative ? distance : MathF.Max(distance, 0);
    }
}
