namespace Ironvale.Game;

/// <summary>Earns extra action points while it runs, whenever a building that is worth any falls.</summary>
public abstract class BountyPassive : Passive2
{
    public override bool IsPassiveDone() => false;

    protected abstract int GetBounty(Unit building);

    protected override void OnBegin() => DeathAction2.onDeath += OnUnitDeath;

    protected override void OnEnd() => DeathAction2.onDeath -= OnUnitDeath;

    protected override void WhenDisabled() => DeathAction2.onDeath -= OnUnitDeath;

    private void OnUnitDeath(Unit unit, Hit? deathBlow)
    {
        if (unit.GetData() is BuildingData { m_APValue: > 0 } && GetBounty(unit) is > 0 and int points)
            ActionPoints.Get()?.GenerateAP(points, m_Unit.GetRootTransform());
    }
}
