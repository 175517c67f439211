namespace Ironvale.Game.Developer;

/// <summary>Watches a battle for soldiers that stay untargetable without a reason, or that try to move and get nowhere.</summary>
internal sealed class StallAudit : Behaviour
{
    private const double LONGEST_HIDDEN = 30, LONGEST_STUCK = 10;
    private const float LEAST_PROGRESS = 1;

    private readonly Dictionary<Unit, double> m_LastTargetable = [];
    private readonly Dictionary<Unit, (Vector3 Position, double Time)> m_LastProgress = [];
    private readonly Dictionary<Unit, string> m_Faults = [];

    /// <summary>The first of each unit.</summary>
    public IEnumerable<string> Faults => m_Faults.Values;

    protected override void AfterFrame()
    {
        if (UnitManager.Get() is not { } units || VictoryConditions.Get() is not { Ending: BattleEnding.None })
            return;
        foreach (Unit? unit in units.GetUnitList())
        {
            if (unit?.CanMove() != true || unit.GetHealth().IsDead())
                continue;
            CheckTargetable(unit);
            CheckProgress(unit);
        }
    }

    /// <summary>Riders, hidden or disguised units, and defenders that wait in a building may stay out of reach for the whole battle.</summary>
    private static bool MayHide(Unit unit) =>
        unit.IsInVehicle()
        || unit.GetPassive<StealthPassive2>()?.IsActive == true
        || unit.GetPassive<InfiltratePassive2>()?.IsActive == true
        || (unit.GetTeam() == Team.Defender && unit.GetTarget() == null);

    private void CheckTargetable(Unit unit)
    {
        if (unit.GetTargetable().IsTargetable() || MayHide(unit) || !m_LastTargetable.TryGetValue(unit, out double since))
            m_LastTargetable[unit] = Time.Now;
        else if (Time.Now - since > LONGEST_HIDDEN)
            Note(unit, "stays untargetable");
    }

    private void CheckProgress(Unit unit)
    {
        Vector3 position = unit.GetPosition();
        if (!unit.IsMoving() || !m_LastProgress.TryGetValue(unit, out var last) || Core.Util.DistanceXZ(last.Position, position) > LEAST_PROGRESS)
            m_LastProgress[unit] = (position, Time.Now);
        else if (Time.Now - last.Time > LONGEST_STUCK)
            Note(unit, "is stuck");
    }

    private void Note(Unit unit, string fault) => m_Faults.TryAdd(
        unit, $"{unit.Name} {fault} in {unit.GetCurrentAction()?.GetType().Name} at {unit.GetPosition()} with target {unit.GetTarget()?.Name}");
}
