namespace Ironvale.Game;

/// <summary>The bars of time that stand over buildings.</summary>
public interface IBuildingBars
{
    /// <summary>Called every frame of a construction or, above level 1, an upgrade.</summary>
    /// <param name="building">Where it stands.</param>
    /// <param name="progress">0 to 1.</param>
    /// <param name="remaining">Seconds.</param>
    void ShowConstruction(PlayerBuilding building, float progress, float remaining);

    void HideConstruction();

    /// <summary>A bar that follows the building's damage and repair and goes with their end.</summary>
    void ShowRepair(PlayerBuilding building);
}
