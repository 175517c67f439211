namespace Ironvale.Game;

/// <summary>Shows its object only if the effect belongs to a large building, such as a headquarters that is hit.</summary>
public sealed class FXStructure : FXInterface
{
    private const int LARGE = 4;

    protected override void OnPlay(EngineObject? owner) => Object.Active = owner is BuildingUnit building && building.GetData().m_GridSize >= LARGE;
}
