/*
 * Carries a rewarded video from click to reward for one kind of menu. Watch records the request, a
 * later Update shows the video once it is loaded, and the menu's callback must end in
 * OnVideoEnded, which frees the button and collects the reward.
 */
using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>The watch button and view counter of a menu. Each kind of menu has at most one video pending.</summary>
internal sealed class VideoOffer<TMenu>(string adID, string tooltipID, Image button, Text counter, Action<bool> onVideoWatched)
{
    /// <summary>
    /// Static in a generic type, so instances of one menu type share it while AdsMenu and
    /// AdRerollMenu don't block each other.
    /// </summary>
    private static bool s_VideoPending;

    private bool m_VideoRequested;

    static VideoOffer() => Host.OnReset(static () => s_VideoPending = false);

    /// <summary>True from the click until the reward has arrived.</summary>
    public bool IsBusy => s_VideoPending || AdUnitManager.Instance!.IsCollecting(adID);

    private static bool IsLoaded => AdManager.Instance!.HasRewardedVideoLoaded;

    private int Remaining => AdUnitManager.Instance!.GetRemainingWatchCount(adID);

    public static void OnVideoEnded(string adID, bool rewarded)
    {
        // Cleared without a reward too, or Watch would ignore later clicks.
        s_VideoPending = false;
        if (rewarded)
            AdUnitManager.Instance!.CollectRewards(adID);
    }

    public void Watch()
    {
        if (IsBusy)
            return;
        if (!IsLoaded)
            Log.Info($"[{typeof(TMenu).Name}] Player requested video, but it has not finished loading.");
        if (IsLoaded && Remaining > 0)
            m_VideoRequested = s_VideoPending = true;
        else
            Tips.Show(tooltipID, button.Rect, LocUtil.Localize("Text_Ads_Tooltip_NoAds_Title"), LocUtil.Localize("Text_Ads_Tooltip_NoAds_Text"));
    }

    public void SetCounterText() =>
        counter.Value = LocUtil.Localize("Ads_Counter_Text", Math.Max(0, Remaining), Math.Max(0, AdUnitManager.Instance!.GetWatchCount(adID)));

    public void Update()
    {
        UI.Util.SetGreyscale(button, !IsLoaded || Remaining <= 0);
        SetCounterText();
        // If the video is no longer loaded after the click, the request stays and is tried again
        // next frame.
        if (!m_VideoRequested || !IsLoaded)
            return;
        m_VideoRequested = false;
        AdManager.Instance!.ShowRewardedVideo(onVideoWatched);
        AdUnitManager.Instance!.AdVendor = AdManager.Instance.RewardedAdapterName;
    }
}
