namespace Ironvale.Game;

/// <summary>What the screen of the headquarters opens with.</summary>
/// <param name="Building">The headquarters.</param>
/// <param name="UpgradeComplete">False offers the next level, true tells what the new one allows.</param>
public sealed record HQUpgradeScreenData(PlayerBuilding Building, bool UpgradeComplete) : UI.IScreenData;
