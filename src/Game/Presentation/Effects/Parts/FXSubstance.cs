namespace Ironvale.Game;

/// <summary>
/// Shows its object only if the effect's owner is made of one of these. Ironvale builds with wood, the Concession with
/// stone, and both make guns of iron. Without an owner, the ground was hit.
/// </summary>
public sealed class FXSubstance : FXInterface
{
    public Substance m_Of;

    protected override void OnPlay(EngineObject? owner) => Object.Active = m_Of.HasFlag(owner is Unit unit ? Find(unit) : Substance.Ground);

    private static Substance Find(Unit unit) => unit switch
    {
        BuildingUnit building when building.GetBuildingData() is { m_Role: BuildingRole.Turret } => Substance.Iron,
        BuildingUnit => unit.GetData().m_Faction == Faction.Brask ? Substance.Wood : Substance.Stone,
        _ => BraskUtil.IsHuman(unit) ? Substance.Cloth : Substance.Metal,
    };
}
