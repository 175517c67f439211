namespace Ironvale.Game;

/// <summary>The rules of the game as the player at hand meets them.</summary>
public static partial class BraskUtil
{
    /// <summary>The level of the headquarters; one that is being upgraded still counts as before.</summary>
    public static int GetPlayerHQLevel()
    {
        PlayerBuilding? headquarters = PlayerData.GetPlayerBaseData().GetBuildings().Find(static building => building.IsHQ());
        return headquarters == null ? 0 : headquarters.GetData().m_Level - (headquarters.IsUnderConstruction() ? 1 : 0);
    }

    public static bool BuildingIsPurchasable(BuildingData building) => ConstructionRules.BuildingIsPurchasable(
        DBManager.Tables, building, PlayerWallet.Get()!.GetPlayerFaction(), GetPlayerHQLevel(), GetBuiltCountForType(building));

    public static bool BuildLimitHasIncreased(BuildingData building) =>
        ConstructionRules.BuildLimitHasIncreased(DBManager.Tables, building, GetPlayerHQLevel());

    public static int GetBuiltCountForType(BuildingData building) =>
        PlayerData.GetPlayerBaseData().GetBuildings().Count(built => built.GetData().m_CoreID == building.m_CoreID);

    /// <summary><see cref="CardData.INVALID_ID"/> when there is no such card.</summary>
    public static int IDToCore(int id) => DBManager.Tables.IDToCore(id);

    public static int FullNameToCoreID(string fullName) => IDToCore(NameId.Of(fullName));

    /// <summary>Intel comes late in the game.</summary>
    public static bool PlayerHasIntel() => GetPlayerHQLevel() > 8;

    public static FactionCurrency ConvertCurrency(CurrencyType type, bool opposite = false)
    {
        Faction faction = PlayerWallet.Get()?.GetPlayerFaction() ?? Faction.None;
        return Currencies.ConvertCurrency(type, opposite ? Factions.OppositeFaction(faction) : faction);
    }

    public static int ExchangeToHardCurrency(CurrencyType type, int amount) =>
        Currencies.ExchangeToHardCurrency(DBManager.Tables, type, amount);

    /// <summary>The word of a currency in the keys of its texts.</summary>
    public static string ConvertCurrencyEnum(CurrencyType type) => type switch
    {
        CurrencyType.Gold => "Intel",
        CurrencyType.Metal => "Mineral",
        CurrencyType.Unit => "Credits",
        CurrencyType.Alliance => PlayerWallet.Get()?.GetPlayerFaction() == Faction.Skarn ? "Tazon" : "Ardel",
        _ => type.ToString(),
    };
}
