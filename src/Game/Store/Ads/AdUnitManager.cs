/*
 * Holds an AdUnit for each id the server lists and turns a collected reward into what the player
 * sees. Initialize asks for the counters, and OnGetAdViews creates or updates the units from a
 * reply. CollectRewards marks an id as busy and sends the request; OnCollectRewards reports the
 * view, starts a cargo reroll or a currency flight, and passes the reply on to OnGetAdViews so
 * that the counters follow.
 */
using System.Collections;
using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>Keeps the view counters of the rewarded videos and collects their rewards.</summary>
public sealed class AdUnitManager : Singleton<AdUnitManager>
{
    private readonly Dictionary<string, AdUnit> m_AdUnits = [];
    private readonly Dictionary<string, bool> m_CollectionStates = [];
    private bool m_WaitingOnCurrencyExplosion;

    /// <summary>The adapter of the last video shown.</summary>
    public string AdVendor { get; set; } = "";

    public void Initialize()
    {
        // Drops the marks of requests still in flight, so no id stays blocked. The units are kept
        // and updated in place.
        m_CollectionStates.Clear();
        ServerInterface.GetAdViewsList();
    }

    public int GetWatchCount(string id) => m_AdUnits.GetValueOrDefault(id)?.GetWatchCount() ?? 0;

    /// <summary>
    /// 0 for an id the server hasn't listed; a listed one can be negative.
    /// </summary>
    public int GetRemainingWatchCount(string id) => m_AdUnits.GetValueOrDefault(id)?.GetRemainingWatchCount() ?? 0;

    /// <summary>The Credits for one view; 0 until the server has named them.</summary>
    public int GetReward(string id) => m_AdUnits.GetValueOrDefault(id)?.Reward ?? 0;

    public bool IsCollecting(string id) => m_CollectionStates.GetValueOrDefault(id);

    public void OnGetAdViews(AdsGetListResponse reply)
    {
        foreach (AdsResponse counters in reply.ads ?? [])
        {
            if (!m_AdUnits.TryGetValue(counters.ID, out AdUnit? unit))
                m_AdUnits.Add(counters.ID, unit = new AdUnit(counters.ID));
            unit.Update(counters);
        }
    }

    /// <summary>Does nothing while the unit's last collection is in flight.</summary>
    public void CollectRewards(string id)
    {
        if (IsCollecting(id))
            return;
        // Set before the request goes out, so that its completion, however early, has the last
        // word.
        m_CollectionStates[id] = true;
        ServerInterface.CollectAdRewards(id, ended => m_CollectionStates[ended] = false);
    }

    public void OnCollectRewards(AdsCollectRewardResponse? reply)
    {
        if (reply == null)
            return;
        AdsResponse? ad = reply.ads?.FirstOrDefault();
        if (ad != null)
            BraskAnalyticsManager.Instance?.AdViewedAnalytics(AdVendor, reply.success, ad.AdType ?? "", reply.dropTableResult?.coreid, ad.RewardQuantity);
        // A drop table result takes precedence over currency, which is animated only if the reply
        // also lists an ad to read the type and quantity from.
        if (reply.dropTableResult != null)
            CargoManager.StartCargoReroll(new CargoOpenedResult { dropTableResult = reply.dropTableResult });
        else if (reply.cur != null && ad != null)
            Run(AnimateCurrency(ad));
        OnGetAdViews(reply);
    }

    /// <summary>
    /// Null and unknown names give None, which AnimateCurrency logs instead of animating.
    /// </summary>
    private static CurrencyType ToCurrency(string? rewardType) => rewardType switch
    {
        "Currency_Credits" => CurrencyType.Unit,
        "Currency_Diamonds" => CurrencyType.HardCurrency,
        "Currency_Minerals" => CurrencyType.Metal,
        "Currency_Oil" => CurrencyType.Oil,
        "Currency_Intel" => CurrencyType.Gold,
        _ => CurrencyType.None,
    };

    private IEnumerator AnimateCurrency(AdsResponse ad)
    {
        // Where nothing is spawned the flag stays false, and the wait at the end is over at once.
        m_WaitingOnCurrencyExplosion = false;
        CurrencyType currency = ToCurrency(ad.RewardType);
        if (currency == CurrencyType.None)
        {
            Log.Error("[AdUnitManager] Unexpected Ad reward currency type: " + ad.RewardType);
        }
        else if (ad.RewardQuantity > 0 && SharedHUDManager.Get() is { } hud && WorldUINotificationManager.Get() is { } flights)
        {
            // Raised before the spawn, since the flight's callback lowers it; the other way round,
            // an immediate callback would be overwritten and the wait would not end.
            m_WaitingOnCurrencyExplosion = true;
            flights.SpawnCurrencyExplosion(
                hud.Rect, currency, WorldUINotificationManager.CURRENCY_EXPLOSION_SIZE, () => m_WaitingOnCurrencyExplosion = false, ScreenDepth.Top);
        }

        yield return Wait.Until(() => !m_WaitingOnCurrencyExplosion);
    }
}
