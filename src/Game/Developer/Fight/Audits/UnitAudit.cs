namespace Ironvale.Game.Developer;

/// <summary>Watches the living units of a battle, and notes the first fault of each.</summary>
public abstract class UnitAudit : BattleAudit
{
    private readonly HashSet<Unit> m_Noted = [];

    protected sealed override void CheckFrame()
    {
        foreach (Unit? unit in UnitManager.Get()!.GetUnitList())
        {
            if (unit.Exists() && Includes(unit) && !unit.GetHealth().IsDead())
                Check(unit);
        }
    }

    /// <summary>By default only soldiers.</summary>
    protected virtual bool Includes(Unit unit) => unit.GetData() is SoldierData;

    protected abstract void Check(Unit unit);

    protected void Note(Unit unit, string fault)
    {
        if (m_Noted.Add(unit))
            Note($"{unit.Name} {fault} in {unit.GetCurrentAction()?.GetType().Name} at {unit.GetPosition()} with target {unit.GetTarget()?.Name}");
    }
}
