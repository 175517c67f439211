namespace Ironvale.Game;

/// <summary>The amount, the icon and the text keys of a calendar day's reward.</summary>
public static class LoginCalendarGroupDayExtensions
{
    /// <summary>A pouch, which is a crate with nothing but a fixed amount of one currency, counts as that amount.</summary>
    public static int GetShownQuantity(this LoginCalendarGroupDay day)
    {
        PlayerWallet wallet = PlayerWallet.Get()!;
        (Faction faction, int tier) = (wallet.GetPlayerFaction(), wallet.GetPvPTier());
        if (!CargoShipmentContentsDB.TryGet(day.RewardCargoID, out CargoShipmentContents? cargo)
            || cargo.CalculateCardMinMax(faction, tier).Max > 0 || cargo.CalculateItemMinMax(faction, tier).Max > 0)
            return day.GetRewardQuantity();

        CurrencyType[] currencies = [CurrencyType.HardCurrency, CurrencyType.Gold, CurrencyType.Oil, CurrencyType.Metal, CurrencyType.Unit];
        MinMax[] amounts = [.. currencies.Select(type => cargo.CalculateCurrencyMinMax(type, faction, tier)).Where(static range => range.Max > 0)];
        return amounts is [var only] && only.Min == only.Max ? only.Max : day.GetRewardQuantity();
    }

    public static Sprite? GetIconForReward(this LoginCalendarGroupDay day) =>
        UI.Util.GetIconForReward(day.RewardCargoID, day.ItemRewardID, day.GetRewardCurrencyType(), null);

    public static string GetTitleForReward(this LoginCalendarGroupDay day) =>
        UI.Util.GetTitleForReward(day.RewardCargoID, day.ItemRewardID, day.GetRewardCurrencyType(), null);

    public static string GetDescriptionForReward(this LoginCalendarGroupDay day) =>
        UI.Util.GetDescriptionForReward(day.RewardCargoID, day.ItemRewardID, day.GetRewardCurrencyType(), null);
}
