namespace Ironvale.Game;

/// <summary>Game rules applied to the current player.</summary>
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

    /// <summary><see cref="CardData.INVALID_ID"/> when there is no such card.</summary>
    public static int IDToCore(int id) => DBManager.Tables.IDToCore(id);

    public static int FullNameToCoreID(string fullName) => IDToCore(NameId.Of(fullName));

    /// <summary>Intel is unlocked late in the game.</summary>
    public static bool PlayerHasIntel() => GetPlayerHQLevel() >= ResourceRules.FIRST_LEVEL_WITH_GOLD;

    public static bool OverMaxStorageCapacity(CurrencyType type) =>
        CurrencyManager.Instance.GetAmountOf(type) >= PlayerBase.GetStorageCapacityForType(type);

    public static FactionCurrency ConvertCurrency(CurrencyType type, bool opposite = false)
    {
        if (type is < CurrencyType.None or > CurrencyType.EventCurrency05)
            Log.Error($"Received invalid currency type during conversion! {type}");
        Faction faction = PlayerWallet.Get()?.GetPlayerFaction() ?? Faction.None;
        return Currencies.ConvertCurrency(type, opposite ? Factions.OppositeFaction(faction) : faction);
    }

    public static CurrencyType ConvertCurrency(FactionCurrency slot)
    {
        if (slot is < FactionCurrency.None or > FactionCurrency.EventCurrency05)
            Log.Error($"[BraskUtil] ConvertCurrency - Received invalid currency type during conversion! {slot}");
        return Currencies.ConvertCurrency(slot);
    }

    public static int ExchangeToHardCurrency(FactionCurrency slot, int amount) => ExchangeToHardCurrency(ConvertCurrency(slot), amount);

    public static int ExchangeToHardCurrency(CurrencyType type, int amount) =>
        Currencies.ExchangeToHardCurrency(DBManager.Tables, type, amount);

    /// <summary>Returns the name that a currency has in text keys.</summary>
    public static string ConvertCurrencyEnum(CurrencyType type) => type switch
    {
        CurrencyType.Gold => "Intel",
        CurrencyType.Metal => "Mineral",
        CurrencyType.Unit => "Credits",
        CurrencyType.Alliance => PlayerWallet.Get()?.GetPlayerFaction() == Faction.Skarn ? "Tazon" : "Ardel",
        _ => type.ToString(),
    };
}
