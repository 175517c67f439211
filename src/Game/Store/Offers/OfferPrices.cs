using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>Shows and checks the price of an offer, so that cards and popups agree with each other and with the server.</summary>
internal static class OfferPrices
{
    /// <summary>A Diamond price wins over a real-money one.</summary>
    public static bool IsShownInRealMoney(StoreData offer) => offer.m_CostResourcePremium < 1 && offer.m_CostRealMoney > 0;

    /// <summary>Writes the price on a light button, in red if the player can't pay it.</summary>
    /// <returns>Whether the player can pay.</returns>
    public static bool Show(StoreData offer, Text? text, Image icon)
    {
        CurrencyType type = IsShownInRealMoney(offer) ? CurrencyType.None : offer.GetCurrencyType();
        icon.Object.Active = type != CurrencyType.None;
        if (type == CurrencyType.None)
        {
            ShowWord(text, IsShownInRealMoney(offer) ? PlatformStore.GetPriceText(offer) : LocUtil.Localize("Text_ENUM_Free"));
            return true;
        }

        icon.Sprite = SpriteLoader.GetCurrencyImage(type);
        return Prices.WriteOnButton(text, type, PriceIn(offer, type));
    }

    /// <summary>Writes a word in the colour of a payable price.</summary>
    public static void ShowWord(Text? text, string word)
    {
        Prices.WriteOnButton(text, 0);
        LocUtil.AssignText(text, word);
    }

    /// <summary>The first of the offer's prices that the wallet doesn't cover.</summary>
    public static (CurrencyType Type, long Price)? FindUnaffordable(StoreData offer)
    {
        foreach ((CurrencyType type, long price) in ListPrices(offer))
        {
            if (!CurrencyManager.Instance.CanAffordCost(type, price))
                return (type, price);
        }

        return null;
    }

    /// <summary>Holds the offer's prices back until the server has charged them.</summary>
    /// <returns>The action that releases them; further calls do nothing.</returns>
    public static Action Reserve(StoreData offer)
    {
        List<Action> releases = [.. ListPrices(offer).Select(static cost => CurrencyManager.Instance.Reserve(cost.Type, cost.Price))];
        return () => releases.ForEach(static release => release());
    }

    /// <summary>Returns true if the player can pay; otherwise opens the popup that names what is missing.</summary>
    public static bool CheckOrPrompt(StoreData offer)
    {
        if (FindUnaffordable(offer) is not var (type, price))
            return true;
        NeedCurrencyScreen.Prompt(type, price);
        return false;
    }

    private static IEnumerable<(CurrencyType Type, long Price)> ListPrices(StoreData offer)
    {
        CurrencyType token = EventUtil.ConvertEventCurrencyIndexToCurrencyType(offer.CostEventCurrencyIndex);
        CurrencyType[] types = [CurrencyType.HardCurrency, CurrencyType.Alliance, CurrencyType.PersistentEventCurrency, token];
        return from type in types.Distinct()
               let price = PriceIn(offer, type)
               where price > 0
               select (type, price);
    }

    private static long PriceIn(StoreData offer, CurrencyType type) =>
        type == CurrencyType.Alliance ? StoreItem3.GetPriceForAllianceItem(offer) : (long)offer.GetCostForCurrencyType(type);
}
