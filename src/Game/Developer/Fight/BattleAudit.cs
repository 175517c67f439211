namespace Ironvale.Game.Developer;

/// <summary>Watches the living soldiers of a battle until it is decided, and notes what each does wrong.</summary>
public abstract class BattleAudit : Behaviour
{
    private readonly Dictionary<Unit, string> m_Faults = [];

    /// <summary>The first of each unit.</summary>
    public IEnumerable<string> Faults => m_Faults.Values;

    protected sealed override void AfterFrame()
    {
        if (UnitManager.Get() is not { } units || VictoryConditions.Get() is not { Ending: BattleEnding.None })
            return;
        foreach (Unit? unit in units.GetUnitList())
        {
            if (unit?.GetData() is SoldierData && !unit.GetHealth().IsDead())
                Check(unit);
        }
    }

    protected abstract void Check(Unit unit);

    protected void Note(Unit unit, string fault) => m_Faults.TryAdd(
        unit, $"{unit.Name} {fault} in {unit.GetCurrentAction()?.GetType().Name} at {unit.GetPosition()} with target {unit.GetTarget()?.Name}");
}
