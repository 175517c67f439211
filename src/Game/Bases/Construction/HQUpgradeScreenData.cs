namespace Ironvale.Game;

/// <summary>The arguments of the headquarters upgrade screen.</summary>
/// <param name="UpgradeComplete">False offers the next level; true shows what the new level unlocks.</param>
public sealed record HQUpgradeScreenData(PlayerBuilding Building, bool UpgradeComplete) : UI.IScreenData
{
    /// <summary>The finished level. The next one may be finished as well before a celebration can open.</summary>
    public int Level { get; } = Building.GetFinishedData().m_Level;
}
