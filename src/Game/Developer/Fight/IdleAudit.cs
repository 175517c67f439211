namespace Ironvale.Game.Developer;

/// <summary>Looks for soldiers that do nothing although an enemy, or for a healer a patient, is in reach.</summary>
public sealed class IdleAudit : BattleAudit
{
    private const double LONGEST_PAUSE = 2;

    /// <summary>Who stays within this distance only walks on the spot, and who turns less than this only fidgets.</summary>
    private const float LEAST_STEP = .5f, LEAST_TURN = 30;

    private readonly Dictionary<Unit, (Vector3 Position, Vector3 Facing, double Time)> m_LastDeeds = [];

    protected override void Check(Unit unit)
    {
        Vector3 position = unit.GetPosition(), facing = unit.GetTransform().Forward;
        if (!m_LastDeeds.TryGetValue(unit, out var last) || IsActing(unit) || Core.Util.DistanceXZ(last.Position, position) > LEAST_STEP
            || Vector3.Dot(last.Facing, facing) < Core.Util.Cos(LEAST_TURN) || MayRest(unit) || FindWork(unit) is not { } work)
            m_LastDeeds[unit] = (position, facing, Time.Now);
        else if (Time.Now - last.Time > LONGEST_PAUSE)
            Note(unit, $"does nothing about {work.Name}");
    }

    /// <summary>A vehicle's guns fire beside its action, and after an interrupted attack or heal the unit has to wait.</summary>
    private static bool IsActing(Unit unit) =>
        unit.GetCurrentAction() is not (null or IdleAction2 or MoveToTargetAction2 or RotateAction2)
        || unit.Get<SharedActionCooldown>()?.GetCooldown() > 0
        || unit.GetProcessor().GetPassives().Any(static passive => passive is ITokenAttack && passive.IsActive);

    /// <summary>Riders, hidden or unarmed units, and those that wait for a command.</summary>
    private static bool MayRest(Unit unit) =>
        unit.IsInVehicle() || !unit.GetTargetable().IsTargetable()
        || !(unit.GetData().CanAttack() || unit.GetTargeting() is HealTargetingSO)
        || unit.GetTargeting() is not { } targeting || !targeting.IsActive() || targeting.GetWaitForCommand();

    private static Unit? FindWork(Unit unit)
    {
        BaseTargetingSO targeting = unit.GetTargeting()!;
        var heal = unit.GetAction<HealAction2>();
        float reach = unit.GetEngageDistance();
        return UnitManager.Get()!.GetUnitList().FirstOrDefault(other =>
            other.Exists() && BraskUtil.UnitsInRange(unit, other, reach) && targeting.CanTarget(other)
            && (targeting is not HealTargetingSO || heal?.CanTreat(other) == true));
    }
}
