namespace Ironvale.Game;

/// <summary>The view counters and rewards of video ads.</summary>
public sealed partial class ServerInterface
{
    public static void GetAdViewsList() => Send<AdsGetListResponse>(Routes.ADS_GET_LIST, null, static reply =>
    {
        AdUnitManager.Instance?.OnGetAdViews(reply);
        return true;
    });

    /// <summary>The callback receives the ad's id when the request has ended, also when it was refused.</summary>
    public static void CollectAdRewards(string adID, Action<string>? callback)
    {
        string body = BuildJson(new CollectAdRewardsRequest { ad_id = adID });
        Log.Info($"[ADMANAGER] Sending Server call: {body}");
        Send(new RPCRequestResponseWithCache<AdWatchCallback, AdsCollectRewardResponse>(
            Routes.ADS_COLLECT_REWARD, body, new AdWatchCallback(adID, callback), OnCollectAdRewards, WhenRefused(() => callback?.Invoke(adID))));
    }

    private static bool OnCollectAdRewards(AdWatchCallback kept, AdsCollectRewardResponse reply)
    {
        kept.Callback?.Invoke(kept.ID);
        AdUnitManager.Instance?.OnCollectRewards(reply);
        SetCurrencies(CurrencySource.rewarded_video, reply.cur);
        return true;
    }

    public readonly record struct AdWatchCallback(string ID, Action<string>? Callback);
}
