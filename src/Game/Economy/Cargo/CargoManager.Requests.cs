/*
 * Starts the drop before the server has answered. Opening an own crate and buying one both take
 * two steps: one method starts the sequence and sends the request, and its On counterpart checks
 * the response and hands the opened crate to SetCargoSequenceResults. Balances are taken there at
 * once, while cards and items normally wait for the sequence to end.
 */
using static Ironvale.Game.LootCargo;

namespace Ironvale.Game;

/// <summary>Opens the player's own crates and bought ones: the drop starts while the request is in flight.</summary>
public sealed partial class CargoManager
{
    /// <returns>False if the crate can't be opened now and stays in its slot.</returns>
    public static bool OpenTimedCargo(LootCargo crate, Action? onFinished)
    {
        if (crate.GetGrade() == CargoGrade.Victory)
        {
            // It can never be opened, so it gives up its slot.
            Log.Warning("VictoryCargo is no longer available! This should never happen!");
            // True lets LootCargo.OpenFinal mark the crate Open, although no drop starts and no
            // request is sent.
            return true;
        }

        // On false, OpenFinal leaves the crate Ready, so it can be opened once the running
        // sequence is over.
        if (IsCargoSequenceActive)
            return false;
        StartCargoSequence(crate.GetID(), onFinished);
        ServerInterface.OpenTimedCargo(crate);
        return true;
    }

    public static bool OnOpenTimedCargo(LootCargo crate, TimedCargoResponse response)
    {
        if (response.cargos == null || response.cargo_item == null)
        {
            Log.Error("CargoManager.OnOpenTimedCargo() Cargo is null");
            return false;
        }

        PlayerWallet wallet = PlayerWallet.Get()!;
        foreach ((int index, CargoServerUpdate? update) in response.cargos.Index())
        {
            // The array index is the slot, and null means that it is empty now. A crate still
            // counting down is kept, because a new LootCargo would add the 29 seconds of allowance
            // again.
            if (update == null)
                wallet.RemoveCrateAtIndex(index);
            else if (wallet.GetCrates()[index]?.IsStillUnlocking(update) != true)
                wallet.AddCargoAtIndex(new LootCargo(update), update.slot);
        }

        string source = crate.GetGrade() == CargoGrade.Free ? "free" : "timed cargo";
        SetCargoSequenceResults(response.cargo_item, source, stateBefore: crate.StateBeforeFinalOpen);
        return true;
    }

    /// <summary>Does nothing while another crate is being opened.</summary>
    public static void PurchaseCargo(StoreData row, string cargoStoreID, string cargoCoreID)
    {
        if (IsCargoSequenceActive)
            return;
        // No end action is needed here: the sequence's CleanUp shows the hidden pages again.
        StartCargoSequence(cargoCoreID, onCleanup: null);
        ServerInterface.OpenPurchasedCargo(row, cargoStoreID);
        StoreScheduleManager.Instance!.IncrementPurchaseCount(cargoStoreID);
    }

    public static bool OnOpenPurchasedCargo(ServerInterface.OpenCargoCacheData request, CargoResponse response)
    {
        if (response.cargo_item == null)
        {
            Log.Error("CargoManager.OnOpenPurchasedCargo() Cargo is null");
            return false;
        }

        if (request.AnalyticsData != null)
            BraskAnalyticsManager.Instance?.PurchaseNonIAPAnalytics(request.AnalyticsData);
        StoreScheduleManager.Instance!.RecountIfRefused(request.Offer, response.cargo_item);
        SetCargoSequenceResults(response.cargo_item, "store");
        return true;
    }
}
