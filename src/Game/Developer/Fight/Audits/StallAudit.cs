namespace Ironvale.Game.Developer;

/// <summary>Looks for soldiers that stay untargetable without a reason, or that try to move and get nowhere.</summary>
public sealed class StallAudit : UnitAudit
{
    private const double LONGEST_HIDDEN = 30, LONGEST_STUCK = 10;
    private const float LEAST_PROGRESS = 1;

    private readonly Dictionary<Unit, double> m_LastTargetable = [];
    private readonly Dictionary<Unit, (Vector3 Position, double Time)> m_LastProgress = [];

    protected override void Check(Unit unit)
    {
        if (!unit.CanMove())
            return;
        CheckTargetable(unit);
        CheckProgress(unit);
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
}
