/*
 * Works out how much oil and intel the player lacks for a building, and writes such amounts as
 * text. Of compares the row's costs with the free stock; Price and Message then derive from the
 * two differences. The static methods need no shortfall: they describe the full price, the rest
 * after paying, or a store too small for the price. Intel goes by CurrencyType.Gold throughout.
 */
namespace Ironvale.Game;

/// <summary>The resources missing for a building or upgrade, and their price in Diamonds.</summary>
internal readonly record struct Shortfall(long Oil, long Intel)
{
    public int Price =>
        BraskUtil.ExchangeToHardCurrency(CurrencyType.Oil, (int)Oil) + BraskUtil.ExchangeToHardCurrency(CurrencyType.Gold, (int)Intel);

    /// <summary>
    /// One long amount is enough, so that both resources can be shown in the same form.
    /// </summary>
    public bool IsLong => Oil >= MissingResource.LONG_AMOUNT || Intel >= MissingResource.LONG_AMOUNT;

    public string Message => (Oil > 0, Intel > 0) switch
    {
        (true, true) => LocUtil.Localize("Text_BUILD_NeedCurrency_MessageMultiple", Write(CurrencyType.Oil, Oil), Write(CurrencyType.Gold, Intel)),
        (_, true) => LocUtil.Localize("Text_BUILD_NeedCurrency_Message", Write(CurrencyType.Gold, Intel)),
        (true, _) => LocUtil.Localize("Text_BUILD_NeedCurrency_Message", Write(CurrencyType.Oil, Oil)),
        _ => "",
    };

    /// <summary>Null if the player's stores can hold the whole price.</summary>
    public static string? FindLackOfRoom(BuildingData row) =>
        FindLackOfRoom(CurrencyType.Oil, row.m_CostResourceOil) ?? FindLackOfRoom(CurrencyType.Gold, row.m_CostResourceIntel);

    /// <summary>What a building costs, such as "2 700 Oil".</summary>
    public static string WritePrice(BuildingData row) => WriteEachCost(row, static (_, cost) => cost);

    /// <summary>What the player keeps after paying for a building from their own stock, such as "0 Oil".</summary>
    public static string WriteRest(BuildingData row) =>
        WriteEachCost(row, static (type, cost) => Math.Max(CurrencyManager.Instance.GetFreeAmountOf(type) - cost, 0));

    public static Shortfall Of(BuildingData row) =>
        new(Missing(CurrencyType.Oil, row.m_CostResourceOil), Missing(CurrencyType.Gold, row.m_CostResourceIntel));

    /// <summary>
    /// The filter looks at the cost and not at the amount written, so a rest of 0 still appears
    /// while a resource that costs nothing is left out. Costs of 2700 and 300 give two entries
    /// joined by a comma; a free building gives an empty text.
    /// </summary>
    private static string WriteEachCost(BuildingData row, Func<CurrencyType, long, long> getAmount) => string.Join(", ",
        new[] { (Type: CurrencyType.Oil, Amount: row.m_CostResourceOil), (Type: CurrencyType.Gold, Amount: row.m_CostResourceIntel) }
            .Where(static cost => cost.Amount > 0).Select(cost => Write(cost.Type, getAmount(cost.Type, cost.Amount))));

    private static string? FindLackOfRoom(CurrencyType type, long cost)
    {
        int room = PlayerBase.GetStorageCapacityForType(type);
        // A cost equal to the capacity still fits.
        return cost > room ? LocUtil.Localize("Text_BUILD_NeedsRoom", Write(type, room)) : null;
    }

    /// <summary>
    /// Never negative: a cost of 2700 with 2000 in stock lacks 700, with 3000 it lacks 0.
    /// </summary>
    private static long Missing(CurrencyType type, long cost) => Math.Max(cost - CurrencyManager.Instance.GetFreeAmountOf(type), 0);

    private static string Write(CurrencyType type, long amount) => $"{Core.Util.FormatNumber(amount)} {CurrencyTexts.GetLocalName(type)}";
}
