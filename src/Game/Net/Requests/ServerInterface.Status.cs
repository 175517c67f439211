using System.Text.Json.Serialization;

namespace Ironvale.Game;

/// <summary>The state of the game itself, gifts and battle cargo.</summary>
public sealed partial class ServerInterface
{
    /// <summary>Sent before login, so it uses the default encryption key.</summary>
    public static void GetGameStatus(Action<GameStatus>? callback) => Send(new RPCRequestResponseWithCache<Action<GameStatus>?, GameStatusResponse>(
        Routes.GAME_STATUS_GET_LIST,
        BuildJson(new GetGameStatusRequest { os = "android" }),
        callback,
        static (kept, reply) =>
        {
            kept?.Invoke(Required(reply.Status));
            return true;
        })
    {
        UseDefaultEncryption = true,
    });

    public static void TryClaimTutorialGift(string giftID, Action<ClaimTutorialGiftResult>? callback) =>
        Send<ClaimTutorialGiftResult, ClaimTutorialGiftResponse>(
            Routes.GIFTS_CLAIM_TUTORIAL_GIFT,
            BuildJson(new ClaimTutorialGiftRequest { giftID = giftID }),
            new ClaimTutorialGiftResult { GiftID = giftID, OnComplete = callback },
            static (result, reply) =>
            {
                result.AddedGift = reply.addedGift;
                result.Currency = reply.cur;
                result.OnComplete?.Invoke(result);
                return true;
            });

    public static void GetBattleCargoState(Action<BattleCargoRefreshResponse>? callback) =>
        Send<Action<BattleCargoRefreshResponse>?, BattleCargoRefreshResponse>(
            Routes.INVASION_GET_BATTLE_CARGO, null, callback, static (kept, reply) =>
            {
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

    /// <summary>The outcome of claiming a gift, passed to the caller.</summary>
    public class ClaimTutorialGiftResult
    {
        public bool AddedGift { get; set; }

        public string GiftID { get; init; } = "";

        public long[]? Currency { get; set; }

        public Action<ClaimTutorialGiftResult>? OnComplete { get; init; }
    }
}
