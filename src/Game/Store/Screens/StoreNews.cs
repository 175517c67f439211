using System.Globalization;

namespace Ironvale.Game;

/// <summary>Remembers what the player has seen in the store.</summary>
internal static class StoreNews
{
    /// <summary>Counts the offers that the player hasn't seen yet.</summary>
    public static int CountPacks() =>
        StoreScheduleManager.Instance!.GetScheduledStoreData().Count(static offer => offer.m_Category == "Packs" && !PlayerPreferences.HasInt(KeyOf(offer)));

    /// <summary>Counts the buildings that are newly available, or whose limit this headquarters level has raised.</summary>
    /// <param name="page">Null counts all pages.</param>
    public static int CountBuildings(BuildingClass? page) => BuildingDB.GetValues().Count(building =>
        building.m_Level == 1
        && (page == null ? building.m_Class is BuildingClass.Defense or BuildingClass.Support : building.m_Class == page)
        && BraskUtil.BuildingIsPurchasable(building)
        && IsNew(building));

    /// <summary>Offers priced in in-game currency have no product id.</summary>
    public static string KeyOf(StoreData offer) => offer.m_ProductID.Length > 0 ? offer.m_ProductID : offer.m_ID;

    public static string KeyOf(BuildingData building) => building.m_CoreID.ToString(CultureInfo.InvariantCulture);

    public static void MarkSeen(StoreData offer) => PlayerPreferences.SetInt(KeyOf(offer), 1);

    public static void MarkSeen(BuildingData building) => PlayerPreferences.SetInt(KeyOf(building), BraskUtil.GetPlayerHQLevel());

    private static bool IsNew(BuildingData building)
    {
        string key = KeyOf(building);
        return !PlayerPreferences.HasInt(key)
            || (PlayerPreferences.GetInt(key) < BraskUtil.GetPlayerHQLevel() && BraskUtil.BuildLimitHasIncreased(building));
    }
}
