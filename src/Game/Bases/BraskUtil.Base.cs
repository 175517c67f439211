namespace Ironvale.Game;

/// <summary>What the player's base allows, and how its buildings are called.</summary>
public static partial class BraskUtil
{
    /// <summary>The headquarters level; during an upgrade, the old level.</summary>
    public static int GetPlayerHQLevel()
    {
        PlayerBuilding? headquarters = PlayerData.GetPlayerBaseData().GetBuildings().Find(static building => building.IsHQ());
        if (headquarters == null)
            return 0;
        int level = headquarters.GetData().m_Level;
        return headquarters.IsUnderConstruction() ? level - 1 : level;
    }

    public static bool BuildingIsPurchasable(BuildingData building) =>
        building.m_Faction == PlayerWallet.Get()!.GetPlayerFaction()
        && PlayerBaseConstructionManager.Limits.AllowAnother(building, PlayerBaseConstructionManager.GetBuiltCountForType(building.m_ID));

    public static bool BuildLimitHasIncreased(BuildingData building) => PlayerBaseConstructionManager.Limits.HaveIncreased(building);

    /// <summary>Intel is unlocked late in the game.</summary>
    public static bool PlayerHasIntel() => GetPlayerHQLevel() >= ResourceRules.FIRST_LEVEL_WITH_GOLD;

    public static bool OverMaxStorageCapacity(CurrencyType type) =>
        CurrencyManager.Instance.GetAmountOf(type) >= PlayerBase.GetStorageCapacityForType(type);

    public static string GetNeedsHQText(int level) => LocUtil.Localize("Text_STORE_NoBuild_HQLevel", level);

    /// <summary>The word before a building's level. "HQ 7" is what markers, prices and refusals call the headquarters.</summary>
    public static string GetLevelWord(BuildingData building) => LocUtil.Localize(building.IsHQ() ? "Text_UI_HQ" : "Text_UI_Level");

    /// <summary>The name by which the player knows the radar from the base.</summary>
    public static string GetRadarName() =>
        LocUtil.Localize(PlayerWallet.Get()?.GetPlayerFaction() == Faction.Skarn ? "Text_SBUILD_Radar" : "Text_BBUILD_Radar");
}
