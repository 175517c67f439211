namespace Ironvale.Game;

/// <summary>The screen with what can be done with a selected building.</summary>
public interface IBuildingContext
{
    void Initialize(PlayerBuilding building);
}
