namespace Ironvale.Game.Developer;

/// <summary>Looks for soldiers that do nothing although an enemy, or for a healer a patient, is in reach.</summary>
public sealed class IdleAudit : UnitAudit
{
    private const double LONGEST_PAUSE = 2;

    /// <summary>Who stays within this distance only walks on the spot, and who turns less than this only fidgets.</summary>
    private const float LEAST_STEP = .5f, LEAST_TURN = 30;

    private readonly Dictionary<Unit, (Vector3 Position, Vector3 Facing, double Time)> m_LastDeeds = [];

    protected override void Check(Unit unit)
    {
        Vector3 position = unit.GetPosition(), facing = unit.GetTransform().Forward;
        if (!m_LastDeeds.TryGetValue(unit, out var last) || IsActing(unit) || Core.Util.DistanceXZ(last.Position, position) > LEAST_STEP
            || Vector3.Dot(last.Facing, facing) < Core.Util.Cos(LEAST_TURN) || MayRest(unit)
            || FindWork(unit, unit.GetEngageDistance()).FirstOrDefault() is not { } work)
            m_LastDeeds[unit] = (position, facing, Time.Now);
        else if (Time.Now - last.Time > LONGEST_PAUSE)
            Note(unit, $"does nothing about {work.Name}");
    }

    /// <summary>A vehicle's guns fire beside its action, and after an interrupted attack or heal the unit has to wait.</summary>
    internal static bool IsActing(Unit unit) =>
        unit.GetCurrentAction() is not (null or IdleAction2 or MoveToTargetAction2 or RotateAction2)
        || unit.Get<SharedActionCooldown>()?.GetCooldown() > 0
        || unit.GetProcessor().GetPassives().Any(static passive => passive is ITokenAttack && passive.IsActive);

    /// <summary>Riders, hidden or unarmed units, and those that wait for a command.</summary>
    internal static bool MayRest(Unit unit) =>
        unit.IsInVehicle() || !unit.GetTargetable().IsTargetable()
        || !(unit.GetData().CanAttack() || unit.GetTargeting() is HealTargetingSO)
        || unit.GetTargeting() is not { } targeting || !targeting.IsActive() || targeting.GetWaitForCommand();

    /// <summary>The enemies within that distance that it can fight, or for a healer the friends that it can help.</summary>
    internal static IEnumerable<Unit> FindWork(Unit unit, float distance)
    {
        BaseTargetingSO targeting = unit.GetTargeting()!;
        var heal = unit.GetAction<HealAction2>();
        return UnitManager.Get()!.GetUnitList().OfType<Unit>().Where(other =>
            other.Exists() && BraskUtil.UnitsInRange(unit, other, distance) && targeting.CanTarget(other)
            && (targeting is not HealTargetingSO || heal?.CanTreat(other) == true));
    }
}
