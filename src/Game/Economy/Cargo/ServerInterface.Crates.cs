/*
 * Sends crate requests to the server and hands each reply to a handler, along with the object the
 * request was made for. Crates are named to the server by slot index, while the battle requests
 * carry only the caller's callback.
 */
namespace Ironvale.Game;

/// <summary>Crates that unlock over time, and the charges for crates from battles.</summary>
public sealed partial class ServerInterface
{
    public static void OpenTimedCargo(LootCargo crate) => Send<LootCargo, TimedCargoResponse>(
        Routes.STORE_OPEN_CARGO, BuildJson(new OpenTimedCargoRequest { crateIndex = crate.GetSlotIndex() }), crate, CargoManager.OnOpenTimedCargo);

    public static void CargoStartUnlock(LootCargo crate) => Send<LootCargo, StartUnlockResponse>(
        Routes.STORE_START_UNLOCK, BuildJson(new CargoStartUnlockRequest { crateIndex = crate.GetSlotIndex() }), crate, OnStartUnlock);

    public static void GetBattleCargoState(Action<BattleCargoRefreshResponse>? callback) =>
        Send<Action<BattleCargoRefreshResponse>?, BattleCargoRefreshResponse>(
            Routes.INVASION_GET_BATTLE_CARGO, null, callback, static (kept, reply) =>
            {
                // The callback arrives as an argument because a static lambda can't capture it; if
                // it is null, the reply is dropped and the result is still true.
                kept?.Invoke(reply);
                return true;
            });

    public static void PurchaseBattleCargoReset(Action<BattleCargoPurchaseResponse>? callback) =>
        Send<Action<BattleCargoPurchaseResponse>?, BattleCargoPurchaseResponse>(
            Routes.INVASION_BATTLE_CARGO_RESET, null, callback, static (kept, reply) =>
            {
                kept?.Invoke(reply);
                return true;
            });

    private static bool OnStartUnlock(LootCargo crate, StartUnlockResponse reply)
    {
        if (reply.cargos == null)
            return false;
        // Only the STARTED state begins the unlock here; any other leaves the crate as it was, yet
        // still returns true.
        if (reply.cargos.opened_state == CargoServerUpdate.STARTED)
            crate.StartUnlock();
        return true;
    }
}
