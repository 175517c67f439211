/*
 * Passes each store row through FindErrors, which returns column and message pairs that Check
 * turns into problems. The page and price tests need the row alone. The later ones follow the
 * offer to its crate and the crate to its drop table, then repeat for each open PvP tier and each
 * faction that can buy, since contents and exchange value depend on both.
 */
using Ironvale.ContentBuild.Data;

namespace Ironvale.ContentBuild.Checks;

/// <summary>
/// Every offer gives something to every player who may buy it, and nothing costs real money. A resource costs about as much in the store as
/// where players buy what they lack.
/// </summary>
internal sealed class OfferCheck : ITableCheck
{
    /// <summary>
    /// The largest factor by which a top-up price may exceed the store price.
    /// </summary>
    private const int MOST_REBATE = 2;

    private static readonly string[] s_Pages = ["Packs", "Resources", "Cargo", "Alliance", "EventTab01", "EventTab02"];

    public IEnumerable<Problem> Check(DesignSheets design) =>
        from offer in design.Rows.Of<StoreData>()
        from fault in FindErrors(design.Tables, offer)
        select new Problem("StoreData", offer.m_ID, fault.Column, fault.Message);

    private static IEnumerable<(string Column, string Message)> FindErrors(DesignTables tables, StoreData offer)
    {
        if (!s_Pages.Contains(offer.m_Category))
            yield return ("m_Category", $"the store has no page {offer.m_Category}");
        if (offer.IsIAP() || offer.m_CostRealMoney > 0)
            yield return ("m_CostRealMoney", "nothing is sold for real money");
        if (CountPrices(offer) > 1)
            yield return ("m_CostResourcePremium", "an offer must have exactly one price");
        // The patterns also bind the crate's table for the tests below. Without a crate or its
        // table there is nothing to calculate, hence the early end after this problem.
        if (offer.m_CargoContentValue1 < 1
            || tables.Cargo.Get(offer.m_CargoContentID1) is not { } crate
            || tables.DropTables.GetTable(crate.DropTableCoreID) is not { } table)
        {
            yield return ("m_CargoContentID1", "the offer holds no crate with contents");
            yield break;
        }

        foreach (PvPRank rank in tables.PvpRanks.GetValues().Where(rank => IsOpen(offer, rank.m_PvPTier)))
        {
            foreach (Faction faction in SidesOf(offer))
            {
                // Nested tables and cargo are left out of the calculated range, so Max is below 1
                // when no direct row pays this faction in this tier. A cargo row still counts as
                // something, which is why the list is searched for one before reporting.
                if (DropRanges.Calculate(
                    tables, table, row => row.ItemType != DropItemType.DropTable && row.ItemType != DropItemType.Cargo, faction, rank.m_PvPTier).Max < 1
                    && !table.List.Exists(row => row.ItemType == DropItemType.Cargo))
                    yield return ("m_CargoContentID1", $"{faction} gets nothing in tier {rank.m_PvPTier}");
                if (offer.m_Category == "Resources" && !IsFair(offer.m_CostResourcePremium, GetTopUpPrice(tables, table, faction, rank.m_PvPTier)))
                    yield return ("m_CostResourcePremium",
                        $"in tier {rank.m_PvPTier} the exchange rate gives another price: {GetTopUpPrice(tables, table, faction, rank.m_PvPTier)}");
            }
        }
    }

    /// <summary>
    /// With a top-up price of 100, store prices from 50 to 100 pass: 49 fails because 49 * 2 is 98,
    /// and 101 fails because the store would cost more than topping up.
    /// </summary>
    private static bool IsFair(int price, int topUpPrice) => price <= topUpPrice && price * MOST_REBATE >= topUpPrice;

    /// <summary>
    /// Values the contents at the minimum of each currency range, so the comparison holds for a
    /// player with the worst roll. Each currency is exchanged separately and the results are added.
    /// </summary>
    private static int GetTopUpPrice(DesignTables tables, DropTableData table, Faction faction, int tier) => tables
        .CalculateCurrenciesMinMax(table, faction, tier)
        .Sum(entry => Currencies.ExchangeToHardCurrency(tables, entry.Key, entry.Value.Min));

    private static int CountPrices(StoreData offer) =>
        new[] { offer.m_CostResourcePremium, offer.m_CostResourceArdel, offer.CostPersistentEventCurrency, offer.CostEventCurrencyValue }.Count(
            price => price > 0);

    /// <summary>
    /// Both limits are inclusive, and a maximum below 1 means no upper limit. With a minimum of 3
    /// and a maximum of 0, tier 3 and those above it are open.
    /// </summary>
    private static bool IsOpen(StoreData offer, int tier) =>
        tier >= offer.m_PVPTierMin && (offer.m_PVPTierMax < 1 || tier <= offer.m_PVPTierMax);

    /// <summary>
    /// An offer without a faction is open to both sides, so its contents have to suit each of them.
    /// </summary>
    private static Faction[] SidesOf(StoreData offer) => offer.m_Faction == Faction.None ? [Faction.Brask, Faction.Skarn] : [offer.m_Faction];
}
