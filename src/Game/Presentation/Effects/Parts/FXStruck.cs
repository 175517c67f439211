namespace Ironvale.Game;

/// <summary>Shows its object only where a building was hit: a dent in somebody else would hang in the air when they walk on.</summary>
public sealed class FXStruck : FXInterface
{
    protected override void OnPlay(EngineObject? owner) => Object.Active = owner is BuildingUnit;
}
