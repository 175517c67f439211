/*
 * Sends event requests and passes the replies to callbacks. Requests for progress and survival
 * states hand their callbacks to Send as an argument, which comes back to a static handler as its
 * first parameter. A claim first books what the reply brings and only then tells its caller.
 */
namespace Ironvale.Game;

/// <summary>Progress, survival states and rewards of timed events.</summary>
public sealed partial class ServerInterface
{
    public static void GetEventProgress(Action<EventProgress[]?>? callback) => Send<Action<EventProgress[]?>?, GetEventProgressResponse<EventProgress>>(
        Routes.EVENT_GET_PROGRESSION, null, callback, static (kept, reply) =>
        {
            kept?.Invoke(reply.eventProgress);
            return true;
        });

    public static void ClaimEventProgressionReward(
        string eventInstanceID, string progressionComponentID, string rewardID, Func<ClaimProgressionRewardResponse, bool> callback)
    {
        Send<ClaimProgressionRewardResponse>(
            Routes.EVENT_CLAIM_PROGRESSION_REWARD,
            BuildJson(new ClaimEventProgressionRewardRequest
            {
                eventInstanceID = eventInstanceID,
                progressionComponentID = progressionComponentID,
                rewardID = rewardID,
            }),
            reply =>
            {
                // Booked before the callback runs, so the caller already works with the confirmed
                // balances. The callback's result becomes the handler's own.
                ConfirmEventReward(reply);
                return callback(reply);
            });
        // Outside the reply handler, so it is requested with each claim, whatever the reply says.
        GetAchievementList();
    }

    public static void GetSurvivalEventUserState(Action<SurvivalEventUserStateResponse>? onComplete, Action? callback) =>
        Send<SurvivalEventUserStateCacheData, SurvivalEventUserStateResponse>(
            Routes.EVENT_GET_SURVIVAL_STATE, null, new SurvivalEventUserStateCacheData(onComplete, callback), static (kept, reply) =>
            {
                // The order matters to EventSurvivalManager: OnComplete stores the states, so
                // Callback finds them in place.
                kept.OnComplete?.Invoke(reply);
                kept.Callback?.Invoke();
                return true;
            });

    /// <summary>The crate is shown later, but its balances count from now on.</summary>
    private static void ConfirmEventReward(ClaimEventRewardResponse reply)
    {
        ConfirmBooking(reply.cur);
        CargoManager.SetCurrencies(reply.cargo_item, EventRewards.CRATE_SOURCE);
    }

    /// <summary>
    /// Bundles both callbacks into the one value that Send carries for the static handler.
    /// </summary>
    private sealed record SurvivalEventUserStateCacheData(Action<SurvivalEventUserStateResponse>? OnComplete, Action? Callback);
}
