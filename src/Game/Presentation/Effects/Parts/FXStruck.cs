namespace Ironvale.Game;

/// <summary>Shows its object only where a building was hit, or only where somebody else was: a dent would hang in the air when they walk on.</summary>
public sealed class FXStruck : FXInterface
{
    public bool m_IsBuilding = true;

    protected override void OnPlay(EngineObject? owner) => Object.Active = owner is BuildingUnit == m_IsBuilding;
}
