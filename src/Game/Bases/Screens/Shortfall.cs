namespace Ironvale.Game;

/// <summary>The resources missing for a building or upgrade, and their price in Diamonds.</summary>
internal readonly record struct Shortfall(long Oil, long Intel)
{
    public int Price =>
        BraskUtil.ExchangeToHardCurrency(CurrencyType.Oil, (int)Oil) + BraskUtil.ExchangeToHardCurrency(CurrencyType.Gold, (int)Intel);

    public bool IsLong => Oil >= MissingResource.LONG_AMOUNT || Intel >= MissingResource.LONG_AMOUNT;

    public string Message => (Oil > 0, Intel > 0) switch
    {
        (true, true) => LocUtil.Localize("Text_BUILD_NeedCurrency_MessageMultiple", Write(CurrencyType.Oil, Oil), Write(CurrencyType.Gold, Intel)),
        (_, true) => LocUtil.Localize("Text_BUILD_NeedCurrency_Message", Write(CurrencyType.Gold, Intel)),
        (true, _) => LocUtil.Localize("Text_BUILD_NeedCurrency_Message", Write(CurrencyType.Oil, Oil)),
        _ => "",
    };

    public static Shortfall Of(BuildingData row) =>
        new(Missing(CurrencyType.Oil, row.m_CostResourceOil), Missing(CurrencyType.Gold, row.m_CostResourceIntel));

    private static long Missing(CurrencyType type, long cost) => Math.Max(cost - CurrencyManager.Instance.GetAmountOf(type), 0);

    private static string Write(CurrencyType type, long amount) => $"{Core.Util.FormatNumber(amount)} {CurrencyTexts.GetLocalName(type)}";
}
