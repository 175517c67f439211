namespace Ironvale.Game;

/// <summary>
/// Shows its object only if the effect's owner is made of one of these. Ironvale builds with wood, the Concession with
/// stone, and both make guns of iron. Without an owner, the building that stands there was hit, or else the ground.
/// </summary>
public sealed class FXSubstance : FXInterface
{
    public Substance m_Of;

    protected override void OnPlay(EngineObject? owner)
    {
        Unit? struck = owner as Unit ?? FindBuilding(Transform.Position);
        Object.Active = m_Of.HasFlag(struck != null ? Find(struck) : Substance.Ground);
    }

    private static BuildingUnit? FindBuilding(Vector3 place) => UnitManager.Get()?.GetAllBuildings()
        .Find(building => building.Exists() && building.IsSolid && FigureGround.GetDepth(building, place) > 0);

    private static Substance Find(Unit unit) => unit switch
    {
        BuildingUnit building when building.GetBuildingData() is { m_Role: BuildingRole.Turret } => Substance.Iron,
        BuildingUnit => unit.GetData().m_Faction == Faction.Brask ? Substance.Wood : Substance.Stone,
        _ => BraskUtil.IsHuman(unit) ? Substance.Cloth : Substance.Metal,
    };
}
