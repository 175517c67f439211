/*
 * Sends the locker's four requests: list, draw, claim and refill. All go through SendGachaRequest,
 * which joins a typed reply handler with the one for refusals. A handler returns false if the
 * reply lacks the field it needs; otherwise it passes the data to BuyoutGachaManager, if there is
 * one, and returns true. Draw and refill also reserve their price, and the action that releases it
 * travels with the request.
 */
namespace Ironvale.Game;

/// <summary>Requests for boxes with a finite stock. A refused request ends their manager's wait.</summary>
public sealed partial class ServerInterface
{
    public static void GetBuyoutGachaList() => SendGachaRequest<GetBuyoutGachaListResponse>(Routes.BUYOUT_GET_LIST, null, OnGetBuyoutGachaList);

    /// <summary>
    /// The price is reserved while the arguments are evaluated, so before the request goes out: 10
    /// draws at 30 hold back 300. A locker missing from the tables reserves nothing.
    /// </summary>
    public static void TryBuyoutOpen(string gachaID, int quantity) => SendGachaRequest<BuyoutOpenResponse>(
        Routes.BUYOUT_OPEN,
        BuildJson(new BuyoutOpenRequest { gachaid = gachaID, qty = quantity }),
        static reply => TakeOpening(reply, static item => BuyoutGachaManager.Instance?.OnBuyoutOpenResponse(item)),
        BuyoutGachaDB.Get(gachaID) is { } row ? CurrencyManager.Instance.Reserve(row.GetRollCurrencyType(), (long)quantity * row.RollcostValue) : null);

    /// <summary>
    /// Reserves no price. The reply passes the same null check as a draw but goes to its own method
    /// of the manager.
    /// </summary>
    public static void TryClaimFinalItem(string gachaID) => SendGachaRequest<ClaimFinalItemResponse>(
        Routes.BUYOUT_CLAIM_FINAL, BuildJson(new ClaimFinalItemRequest { gachaid = gachaID }), static reply =>
            TakeOpening(reply, static item => BuyoutGachaManager.Instance?.OnClaimFinalItemResponse(item)));

    public static void TryGachaReset(string gachaID) => SendGachaRequest<GachaResetResponse>(
        Routes.BUYOUT_RESET, BuildJson(new GachaResetRequest { gachaid = gachaID }), static reply =>
        {
            // The id serves only as a sign that the refill took place; what the manager receives
            // is the currency totals.
            if (Str.IsEmpty(reply.gachaid))
            {
                Log.Error("response.gachaid is null");
                return false;
            }

            BuyoutGachaManager.Instance?.OnGachaResetResponse(reply.cur);
            return true;
        },
        BuyoutGachaDB.Get(gachaID) is { } row ? CurrencyManager.Instance.Reserve(row.GetResetCurrencyType(), row.ResetCostValue) : null);

    private static void SendGachaRequest<T>(string path, string? json, Func<T, bool> handler, Action? releasePrice = null)
        where T : BaseServerResponse =>
        Send(new RPCRequestResponse<T>(path, json, handler, WhenRefused(static () => BuyoutGachaManager.Instance?.OnRequestError()))
        {
            ReleasePrice = releasePrice,
        });

    /// <summary>
    /// Shared by draw and claim, so that the manager's methods never get a null item.
    /// </summary>
    private static bool TakeOpening(BuyoutOpenResponse reply, Action<BuyoutItemInfo> take)
    {
        if (reply.buyout_item == null)
        {
            Log.Error("buyout_item from the server is null");
            return false;
        }

        take(reply.buyout_item);
        return true;
    }

    private static bool OnGetBuyoutGachaList(GetBuyoutGachaListResponse reply)
    {
        // Only a missing list is an error; an empty one is passed on, so the manager learns that
        // there are no boxes.
        if (reply.gacha_list == null)
        {
            Log.Error("gacha_list from the server is null");
            return false;
        }

        Log.Info("======== OnGetBuyoutGachaList : Logging Start from Server ========");
        for (int i = 0; i < reply.gacha_list.Length; i++)
            Log.Info($"{i}: {reply.gacha_list[i].Describe()}");
        Log.Info("======== OnGetBuyoutGachaList : Logging End ========");
        BuyoutGachaManager.Instance?.OnGetBuyoutGachaList(reply.gacha_list);
        return true;
    }
}
