/*
 * Builds the events for changed items and for crates that are earned or opened. The array overload
 * of ItemsUpdatedAnalytics works out which entries belong together and passes them one by one to
 * the single-item overload. Payloads given as lambdas return null where there is nothing valid to
 * describe. Opening a crate also raises a counter in m_CrossSessionData, which decides whether a
 * further first-day event is due.
 */
namespace Ironvale.Game;

/// <summary>Events of items and crates.</summary>
public sealed partial class BraskAnalyticsManager
{
    /// <summary>
    /// DAY_ZERO_CRATES is compared with the total after the current crate has been counted. UNKNOWN
    /// is sent for the slot and the credits, which CargoBoxOpenedAnalytics isn't given.
    /// </summary>
    private const int DAY_ZERO_CRATES = 2, UNKNOWN = -1;

    /// <summary>
    /// The sign of quantity selects the keys and only its size is sent: -3 gives
    /// item_spent_quantity 3 and multiple_items_removed.
    /// </summary>
    public void ItemsUpdatedAnalytics(string source, string itemID, string itemName, int quantity, bool isOneOfSeveral = false) =>
        Send("item_updated", () =>
        {
            (string severalKey, string prefix) = quantity > 0 ? ("multiple_items_acquired", "item_acquired") : ("multiple_items_removed", "item_spent");
            return new()
            {
                ["source"] = source,
                [severalKey] = isOneOfSeveral,
                [prefix + "_id"] = itemID,
                [prefix + "_name"] = itemName,
                [prefix + "_quantity"] = Math.Abs(quantity),
            };
        });

    public void ItemsUpdatedAnalytics(string source, string[] itemIDs, string[] itemNames, int[] quantities)
    {
        (string ID, string Name, int Quantity)[] items = [.. itemIDs.Zip(itemNames, quantities)];
        foreach ((string id, string name, int quantity) in items)
        {
            // The count includes the item itself, hence "> 1". Quantities 5, 2 and -1 give true,
            // true and false, as gains and losses are grouped separately.
            bool isOneOfSeveral = quantity != 0 && items.Count(item => Math.Sign(item.Quantity) == Math.Sign(quantity)) > 1;
            ItemsUpdatedAnalytics(source, id, name, quantity, isOneOfSeveral);
        }
    }

    public void CargoBoxEarnedAnalytics(CargoShipmentContents? cargo, string source, int slot) => Send("cargo_box_earned", () =>
    {
        if (cargo == null)
        {
            Log.Warning("[BraskAnalyticsManager] Trying to send analytics for a crate with empty data!");
            return null;
        }

        return new()
        {
            ["cargo_slots_available"] = Wallet.GetCratesForFaction(Wallet.GetPlayerFaction()).Count(static crate => crate == null),
            ["source"] = source,
            ["cargo_box_type"] = cargo.m_CoreID,
            ["cargo_box_tier"] = Wallet.GetPvPTier(),
            ["cargo_box_timer"] = cargo.m_UnlockTimeMins,
            ["item_id"] = cargo.GetID(),
            ["cargo_box_slot"] = slot,
        };
    });

    public void CargoBoxOpenedAnalytics(CargoOpenedResult result, string source, LootCargo.CargoState? stateBefore)
    {
        if (!m_Initialized)
            return;
        if (CargoShipmentContentsDB.Get(result.cargoCoreID) is not { } cargo)
        {
            Log.Error("[BraskAnalyticsManager] Could not find data for cargo " + result.cargoCoreID);
            return;
        }

        // Counted before the check below, so a total of 1 becomes 2 and this crate already
        // qualifies. Crates without data have returned above and aren't counted.
        m_CrossSessionData.TotalCargoOpened++;
        Send("cargo_box_opened", new AnalyticsPayload
        {
            ["source"] = source,
            ["cargo_box_type"] = cargo.m_CoreID,
            ["cargo_box_tier"] = result.dropTableResult?.pvpTier,
            ["cargo_box_timer"] = cargo.m_UnlockTimeMins,
            ["cargo_box_open_cost"] = cargo.m_UnlockCostGems,
            ["cargo_box_slot"] = UNKNOWN,
            ["item_id"] = cargo.GetID(),
            ["credits_earned"] = UNKNOWN,
        });
        bool wasHurried = stateBefore == LootCargo.CargoState.Unlocking;
        // The flag is set through the callback, which SendOnDayZero calls only if it really sends.
        if (wasHurried && m_CrossSessionData is { TotalCargoOpened: >= DAY_ZERO_CRATES, SentCargoHurryDayZeroEvent: false })
            SendOnDayZero("cargo_hurry_day0", () => m_CrossSessionData.SentCargoHurryDayZeroEvent = true);
    }
}
