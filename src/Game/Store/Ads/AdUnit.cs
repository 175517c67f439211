namespace Ironvale.Game;

/// <summary>A place where the player can watch rewarded videos, with the views that the server has counted there.</summary>
public sealed class AdUnit
{
    private readonly AdSupportData? m_Data;
    private int m_AdsWatched;
    private long m_RefreshTimestamp;

    /// <summary>The Credits for one view.</summary>
    public int Reward { get; private set; }

    public AdUnit(string id)
    {
        if (!DBManager.Tables.Ads.TryGet(id, out m_Data))
            Log.Error("[AdUnit] valid data not found for ID: " + id);
    }

    public int GetWatchCount() => m_Data?.m_AdWatchCount ?? 0;

    /// <summary>Negative if the server has counted more views than the design allows; all views are back when a new period begins.</summary>
    public int GetRemainingWatchCount() => GetWatchCount() - (GetSecondsToRefresh() > 0 ? m_AdsWatched : 0);

    public long GetSecondsToRefresh() => m_RefreshTimestamp - ServerTime.UtcNowTimestamp;

    public void Update(AdsResponse counters)
    {
        if (m_Data != null && m_Data.m_AdType == (counters.AdType ?? ""))
        {
            m_AdsWatched = counters.view_count;
            m_RefreshTimestamp = counters.refresh_date;

            // The response to a refused view lists 0.
            if (counters.RewardQuantity > 0)
                Reward = counters.RewardQuantity;
        }
    }
}
