/*
 * Sends shop requests through the desk until the balance or the server puts an end to it. Shop
 * takes the welcome pack first, then crates, event offers, alliance goods and locker draws.
 * Balances are read anew with desk.Look before a purchase, because the one before may have changed
 * them.
 */
namespace Ironvale.Bench.Play;

/// <summary>Spends what only the shops take: tokens, Pennants, Pact Tokens, and the Diamonds that are left over.</summary>
internal sealed class QuickShopper(Desk desk)
{
    /// <summary>Diamonds that the player keeps for the builder.</summary>
    private const int RESERVE = 60;

    private const string WELCOME = "Pack_Welcome", CRATE = "Crate_Gold";

    public void Shop()
    {
        Buy(desk.Tables.Store.Get(WELCOME)!);
        // The reserve is checked before Buy sends anything: at a price of 100, it takes 160
        // Diamonds, and 60 remain.
        while (desk.Look()[CurrencyType.HardCurrency] >= RESERVE + desk.Tables.Store.Get(CRATE)!.m_CostResourcePremium && Buy(desk.Tables.Store.Get(CRATE)!))
        {
        }

        // Dearest first, so cheaper offers get only the rest: 100 tokens at prices of 70 and 30
        // buy one of each.
        foreach (StoreData offer in desk.Tables.Store.GetValues().Where(static offer => offer.IsEventItem()).OrderByDescending(GetPrice).ToArray())
        {
            // Ends when the balance is short or the reported cost is 0, so a free offer is
            // requested just once.
            while (Buy(offer))
            {
            }
        }

        while (desk.Player.AllianceId != null && BuyFromAlliance())
        {
        }

        DrawFromLocker();
    }

    private static float GetPrice(StoreData offer) => offer.GetCostForCurrencyType(offer.GetCurrencyType());

    /// <summary>The server refuses what isn't on sale.</summary>
    private bool Buy(StoreData offer) =>
        GetPrice(offer) <= desk.Look()[offer.GetCurrencyType()]
        && desk.Send<StorePurchaseResponse>(Routes.STORE_PURCHASE_ITEM, new PurchaseStoreItemRequest { id = offer.m_ID }).cost > 0;

    private bool BuyFromAlliance()
    {
        long tokens = desk.Look()[CurrencyType.Alliance];
        // The price depends on num_purchased, so the list is fetched again for each purchase. Null
        // means that nothing is affordable.
        string? best = desk.Send<AllianceStoreResponse>(Routes.ALLIANCE_STORE_GET_STORE_DATA).items!
            .Select(item => (item.store_item, Price: StoreRules.GetPrice(desk.Tables, desk.Tables.Store.Get(item.store_item)!, item.num_purchased)))
            .Where(item => item.Price <= tokens).OrderByDescending(static item => item.Price).Select(static item => item.store_item).FirstOrDefault();
        if (best != null)
            desk.Send(Routes.ALLIANCE_STORE_BUY_ITEM, new PurchaseAllianceStoreItemRequest { store_item = best });
        return best != null;
    }

    private void DrawFromLocker()
    {
        foreach (GachaData locker in desk.Send<GetBuyoutGachaListResponse>(Routes.BUYOUT_GET_LIST).gacha_list!)
        {
            if (desk.Tables.BuyoutGachas.Get(locker.id) is not { } row || row.Faction != desk.Player.Faction)
                continue;
            // The fraction is dropped: 250 at a roll cost of 100 gives 2 draws.
            int draws = (int)(desk.Look()[CurrencyType.PersistentEventCurrency] / row.RollcostValue);
            desk.Send(Routes.BUYOUT_OPEN, new BuyoutOpenRequest { gachaid = locker.id, qty = draws });
            desk.Send(Routes.BUYOUT_CLAIM_FINAL, new ClaimFinalItemRequest { gachaid = locker.id });
        }
    }
}
