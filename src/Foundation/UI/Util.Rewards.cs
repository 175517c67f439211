/*
 * Resolves what a reward is called, how it is described and which icon it has, from a crate id, an
 * item id, a currency or a card id. The reward methods pick one of these by precedence and hand it
 * to the lookups for that kind. The private finders wrap the databases and return null for an
 * unknown id, which the text methods turn into an empty string or into the currency's text.
 */
namespace Ironvale.Game.UI;

/// <summary>The title, description and icon of any kind of reward. Texts are returned as keys.</summary>
public static partial class Util
{
    /// <summary>
    /// Currencies without a case of their own are looked up as event currencies. If that finds
    /// nothing, the title is empty and a warning is logged.
    /// </summary>
    public static string GetTitleForCurrency(CurrencyType type)
    {
        string title = type switch
        {
            CurrencyType.HardCurrency => "Text_ENUM_HardCurrency",
            CurrencyType.Gold => "Text_ENUM_Intel", // The other one is the name of a crate.
            CurrencyType.Oil => "Text_TIP_Oil_Title",
            CurrencyType.Metal => "Text_TIP_Mineral_Title",
            CurrencyType.Unit => "Text_TIP_Credits_Title",
            CurrencyType.Alliance => Played.Side == Faction.Brask ? "Text_ENUM_Ardel" : "Text_ENUM_Tazon",
            CurrencyType.PersistentEventCurrency => "Text_ENUM_PersistentEventCurrency",
            _ => FindToken(type)?.CurrencyName ?? "",
        };
        if (title.Length == 0)
            Log.Warning($"Can't find title for CurrencyType {type}");
        return title;
    }

    /// <summary>
    /// Differs from the title in two ways: None has a text of its own, that of a speedup, and a
    /// missing description is not logged.
    /// </summary>
    public static string GetDescriptionForCurrency(CurrencyType type) => type switch
    {
        CurrencyType.None => "Text_ITEM_Speedup_Desc",
        CurrencyType.HardCurrency => "Text_TIP_HardCurrency_Desc",
        CurrencyType.Gold => "Text_TIP_Intel_Desc",
        CurrencyType.Oil => "Text_TIP_Oil_Desc",
        CurrencyType.Metal => "Text_TIP_Mineral_Desc",
        CurrencyType.Unit => "Text_TIP_Credits_Desc",
        CurrencyType.Alliance => "Text_TIP_Ardel_Desc",
        CurrencyType.PersistentEventCurrency => "Text_TIP_PersistentEventCurrency_Desc",
        _ => FindToken(type)?.CurrencyDescription ?? "",
    };

    public static string GetTitleForItem(ItemData? item) => item?.TextName ?? "";

    public static string GetDescriptionForItem(ItemData? item) => item?.TextDescription ?? "";

    /// <summary>
    /// An unknown crate gives an empty string.
    /// </summary>
    public static string GetTitleForCargo(string cargoID) => FindCargo(cargoID)?.Title ?? "";

    public static string GetDescriptionForCargo(string cargoID) => FindCargo(cargoID)?.Description ?? "";

    /// <summary>Uses the first one given, in the order crate, item, card, currency.</summary>
    public static string GetTitleForReward(string? cargoID, string? itemID, CurrencyType currencyType, string? cardCoreID) =>
        !Str.IsEmpty(cargoID) ? GetTitleForCargo(cargoID!)
        : !Str.IsEmpty(itemID) ? FindItem(itemID!)?.TextName ?? GetTitleForCurrency(currencyType)
        : FindCard(cardCoreID)?.m_TextName ?? GetTitleForCurrency(currencyType);

    /// <summary>
    /// A crate id settles the result even if it is unknown, which gives an empty text. An unknown
    /// item or card falls back to the currency: an unknown item with Oil gives the oil description.
    /// </summary>
    public static string GetDescriptionForReward(string? cargoID, string? itemID, CurrencyType currencyType, string? cardCoreID) =>
        !Str.IsEmpty(cargoID) ? GetDescriptionForCargo(cargoID!)
        : !Str.IsEmpty(itemID) ? FindItem(itemID!)?.TextDescription ?? GetDescriptionForCurrency(currencyType)
        : FindCard(cardCoreID)?.m_TextDescription ?? GetDescriptionForCurrency(currencyType);

    /// <summary>Here a currency takes precedence over a card.</summary>
    public static Sprite? GetIconForReward(string? cargoID, string? itemID, CurrencyType currencyType, string? cardCoreID)
    {
        // Callers must expect null, both here and for an unknown item or card.
        if (!SpriteLoader.Exists())
            return null;
        if (!Str.IsEmpty(cargoID))
            return SpriteLoader.GetCargoImageFromGrade(cargoID!);
        // Unlike the texts, an unknown item does not fall back to the currency.
        if (!Str.IsEmpty(itemID))
            return FindItem(itemID!) is { } item ? SpriteLoader.GetNamedImage(item.GetImageKey()) : null;
        if (currencyType != CurrencyType.None)
            return SpriteLoader.GetPiece(currencyType);
        return FindCard(cardCoreID) is { } card ? SpriteLoader.GetImage(card.m_CoreID) : null;
    }

    /// <summary>
    /// The lookup uses the current server time, so the same type can give another result later.
    /// </summary>
    private static EventCurrency? FindToken(CurrencyType type) => EventCurrencyDB.Instance.GetEventCurrency(type, ServerTime.UtcNow);

    private static CargoShipmentContents? FindCargo(string id) => CargoShipmentContentsDB.TryGet(id, out CargoShipmentContents? cargo) ? cargo : null;

    private static ItemData? FindItem(string id) => ItemDB.TryGet(id, out ItemData? item) ? item : null;

    /// <summary>
    /// Accepts a missing name, so the reward methods can pass their last argument unchecked.
    /// </summary>
    private static SquadData? FindCard(string? name) => Str.IsEmpty(name) ? null : CardDB.GetCardDataByName(name!);
}
