namespace Ironvale.Game;

/// <summary>Team relations and ground distances between units.</summary>
public static partial class BraskUtil
{
    public static Team GetEnemyTeam(Team team) => team switch
    {
        Team.Attacker => Team.Defender,
        Team.Defender => Team.Attacker,
        _ => Team.None,
    };

    public static bool IsAlly(Team one, Team other) => one == other;

    public static bool IsAlly(Unit unit, Team team) => IsAlly(unit.GetTeam(), team);

    public static bool IsAlly(Unit one, Unit other) => IsAlly(one, other.GetTeam());

    public static bool IsEnemy(Team one, Team other) => !IsAlly(one, other);

    public static bool IsEnemy(Unit unit, Team team) => !IsAlly(unit, team);

    /// <summary>A unit without a team is everyone's enemy.</summary>
    public static bool IsEnemy(Unit one, Unit other) => !IsAlly(one, other);

    /// <summary>Like <see cref="UnitInRange"/>, but measured from the unit's motion root.</summary>
    public static bool UnitColliderInRange(Vector3 point, Unit unit, float range, bool precise = false) =>
        InRange(point, unit.GetRootPosition(), unit.GetHitBoxRadius() + REACHED + range, precise);

    /// <summary>From edge to edge; can be negative for overlapping units.</summary>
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
