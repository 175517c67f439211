using Ironvale.Game.UI;
using static Ironvale.Game.LootCargo;

namespace Ironvale.Game;

/// <summary>The entries of a reveal, with their sprites and names.</summary>
public sealed partial class GachaSequence
{
    public enum ContentsType
    {
        None,
        Currency,
        Item,
        Card,
        Cargo,
        Max,
    }

    /// <param name="ContentsType">The kind of entry.</param>
    /// <param name="Id">A card's name, an item or cargo ID, or the name of a currency.</param>
    /// <param name="Amount">How many were won.</param>
    /// <param name="Index">The <see cref="CurrencyType"/> of a currency.</param>
    public sealed record ContentsInfo(ContentsType ContentsType, string Id, int Amount, int Index = 0)
    {
        /// <summary>The level-1 row of a card; null for other entries.</summary>
        public SquadData? Card => ContentsType == ContentsType.Card ? CardDB.GetCardDataByName(Id) : null;

        /// <summary>Lists a result in the order of its reveal.</summary>
        public static ContentsInfo[] ListOf(CargoOpenedResult result) =>
        [
            .. from card in result.cards ?? [] select new ContentsInfo(ContentsType.Card, card.coreid, card.quantity),
            .. from item in result.items ?? [] select new ContentsInfo(ContentsType.Item, item.id, item.quantity),
            .. from cargo in result.cargoes ?? [] select new ContentsInfo(ContentsType.Cargo, cargo.cargoCoreID, 1),
            .. from slot in (result.cur_added ?? []).Index()
               where slot.Item != 0
               let type = Currencies.ConvertCurrency((FactionCurrency)slot.Index)
               select new ContentsInfo(ContentsType.Currency, type.ToString(), (int)slot.Item, (int)type),
        ];

        public static Rarity BestRarityOf(IEnumerable<ContentsInfo> entries) => entries.Max(static entry => entry.Card?.m_Rarity) ?? Rarity.Common;
    }

    public static Sprite? GetSprite(ContentsInfo? entry) => entry?.ContentsType switch
    {
        ContentsType.Currency => SpriteLoader.GetCurrencyImage((CurrencyType)entry.Index),
        ContentsType.Item when ItemDB.TryGet(entry.Id, out ItemData? item) => SpriteLoader.GetNamedImage(item.GetImageKey()),
        ContentsType.Card when entry.Card is { } card => SpriteLoader.GetImage(card.m_CoreID),
        ContentsType.Cargo when CargoShipmentContentsDB.Contains(entry.Id) => SpriteLoader.GetCargoImageFromGrade(entry.Id),
        _ => null,
    };

    private static Goods GetGoods(ContentsInfo entry) => entry.ContentsType switch
    {
        ContentsType.Item when ItemDB.TryGet(entry.Id, out ItemData? item) => Niche.KindOf(item),
        ContentsType.Cargo => Goods.Crates,
        _ => Goods.Tools,
    };

    /// <summary>Empty for an entry without a row.</summary>
    public static string GetLocalName(ContentsInfo? entry) => entry?.ContentsType switch
    {
        ContentsType.Currency => LocUtil.LocalizeEnum((CurrencyType)entry.Index, CurrencyType.Gold, "Intel"),
        ContentsType.Item when ItemDB.TryGet(entry.Id, out ItemData? item) => item.GetLocalTextName(),
        ContentsType.Card when entry.Card is { } card => card.GetTextName(),
        ContentsType.Cargo => LocUtil.Localize(UI.Util.GetTitleForCargo(entry.Id)),
        _ => "",
    };
}
