/*
 * Compares a building's row with the next level's and hides itself if there is none; otherwise it
 * shows the gains and, for a headquarters, the unlocked buildings.
 */
namespace Ironvale.Game;

/// <summary>What a building's next level adds; hidden at the last level.</summary>
public sealed class NextLevelGains : Behaviour
{
    [Authored] public UnitAttributes? Gains { get; private set; }

    /// <summary>Only for the headquarters.</summary>
    [Authored] public UnlockedBuildings? UnlockedBuildings { get; private set; }

    public void Show(BuildingData row)
    {
        BuildingData? next = row.GetNextLevelData();
        Object.Active = next != null;
        if (next == null)
            return;
        Gains!.Initialize(row, next);
        // Initialize has to run first, since a panel whose upgrade text it left empty gains
        // nothing and is hidden.
        foreach (AttributePanel gain in Gains.Object.GetAllBelow<AttributePanel>())
            gain.Object.Active = gain.UpgradeText!.Value.Length > 0;
        UnlockedBuildings!.Object.Active = row.IsHQ();
        if (row.IsHQ())
            UnlockedBuildings.Show(row.m_Level, next.m_Level);
    }
}
