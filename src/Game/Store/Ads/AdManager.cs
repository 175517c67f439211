/*
 * Sets up the ad service and takes the rewarded video from loading to payout. Init stores the unit
 * ids and starts the service, whose completion sets up the banners, the interstitial and the video
 * in turn. OnVideoEvent only records what happened; EachFrame polls the service, and once a close
 * is recorded it requests the next video and calls the waiting callback. The reward itself stays
 * in m_AdReward until ClaimAdReward takes it.
 */
namespace Ironvale.Game;

/// <summary>The game's only contact with the ad service. It keeps one rewarded video loaded.</summary>
public sealed partial class AdManager : Singleton<AdManager>
{
    public const string APP_ID = "pub-4603951172849035~7318240596", REWARDED_UNIT_ID = "pub-4603951172849035/5527086134";

    private const string TEST_BANNER = "test/banner", TEST_INTERSTITIAL = "test/interstitial", TEST_REWARDED = "test/rewarded";

    private string m_BannerUnitID = "";
    private string m_InterUnitID = "";
    private string m_RewardedUnitID = "";
    private IAd? m_RewardedVideo;
    private bool m_IsAdRunning;
    private AdReward? m_AdReward;
    private Action<bool>? m_RewardedCallback;
    /// <summary>
    /// Set by OnVideoEvent and cleared by EachFrame, which does the work of closing outside the
    /// event handler.
    /// </summary>
    private bool m_HandleRewardBasedVideoClosed;
    private bool m_WasRewarded;

    public bool HasRewardedVideoLoaded => m_RewardedVideo?.IsLoaded == true;

    public string RewardedAdapterName => m_RewardedVideo?.Adapter ?? "";

    public bool AdRunning => m_IsAdRunning;

    /// <summary>An empty app id selects the service's test units. A kind of ad whose unit id is empty stays off.</summary>
    public void Init(string appId, string unitIdBanner, string unitIdInter, string unitIdRewarded)
    {
        Log.Info("[ADMANAGER] Initing Ad manager");
        (m_BannerUnitID, m_InterUnitID, m_RewardedUnitID) = appId.Length == 0
            ? (TEST_BANNER, TEST_INTERSTITIAL, TEST_REWARDED)
            : (unitIdBanner, unitIdInter, unitIdRewarded);
        // The unit ids must be stored before this call, because OnInitComplete reads them through
        // the methods it runs.
        Host.Services.Ads.Initialize(OnInitComplete);
    }

    public void InitRewardedVideo()
    {
        Log.Info("[ADMANAGER]Initing Rewarded video");
        if (!IsConfigured(m_RewardedUnitID))
            return;

        // Every login comes through here, and the service's video is shared.
        m_RewardedVideo?.Changed -= OnVideoEvent;
        m_RewardedVideo = Host.Services.Ads.RewardedVideo;
        m_RewardedVideo.Changed += OnVideoEvent;
        RequestRewardedVideo();
    }

    /// <summary>
    /// Does nothing until InitRewardedVideo has found a unit id and fetched the video.
    /// </summary>
    public void RequestRewardedVideo() => m_RewardedVideo?.Load(m_RewardedUnitID);

    /// <param name="callback">Called when the video closes, with whether the player earned the reward.</param>
    public void ShowRewardedVideo(Action<bool>? callback)
    {
        Log.Info("[ADMANAGER] Showing rewarded video");
        // Replaces the callback of an earlier call; only the latest one hears of the close.
        m_RewardedCallback = callback;
        if (HasRewardedVideoLoaded)
            m_RewardedVideo!.Show();
    }

    /// <summary>
    /// Taking the reward clears it, so each one can be claimed once. Null means that none has come
    /// in since the last claim.
    /// </summary>
    public AdReward? ClaimAdReward()
    {
        AdReward? reward = m_AdReward;
        m_AdReward = null;
        return reward;
    }

    /// <summary>
    /// Only the local ad service needs a film to play; with another service the cast gives null and
    /// the assignment is skipped. The film runs as a coroutine of this object.
    /// </summary>
    protected override void WhenCreated() => (Host.Services.Ads as LocalAds)?.PlayFilm = ended => Run(AdFilm.Play(ended));

    protected override void EachFrame()
    {
        Host.Services.Ads.Poll();
        if (!m_HandleRewardBasedVideoClosed)
            return;
        Log.Info("[ADMANAGER]HandleRewardBasedVideoClosed event received");
        // Cleared before the callback runs, so that one close is reported once even if the
        // callback throws.
        m_HandleRewardBasedVideoClosed = false;
        m_IsAdRunning = false;
        RequestRewardedVideo();
        m_RewardedCallback?.Invoke(m_WasRewarded);
    }

    protected override void WhenDestroyed()
    {
        base.WhenDestroyed();
        m_BannerView?.Destroy();
        m_Interstitial?.Destroy();
    }

    /// <summary>Not an error: the game leaves banners and interstitials off on purpose.</summary>
    private static bool IsConfigured(string unitID)
    {
        if (unitID.Length == 0)
            Log.Info("No unit id set! Consider calling init first");
        return unitID.Length > 0;
    }

    private void OnInitComplete()
    {
        Log.Info("[ADMANAGER] Init Complete");
        InitBanner(AdPosition.Bottom);
        InitInterstitial();
        InitRewardedVideo();
    }

    private void OnVideoEvent(AdEvent happened)
    {
        string details = "";
        switch (happened.Kind)
        {
            case AdEventKind.FailedToLoad:
                details = " with message: " + happened.Message;
                break;
            case AdEventKind.Started:
                m_IsAdRunning = true;
                // Forgets the result of the last video. Started then Closed therefore reports
                // false, and Started, Rewarded, Closed reports true.
                m_WasRewarded = false;
                break;
            case AdEventKind.Rewarded:
                m_IsAdRunning = false;
                m_WasRewarded = true;
                // Kept apart from m_WasRewarded: the flag answers the callback, while the reward
                // outlives the close until it is claimed.
                m_AdReward = happened.Reward;
                details = $" for {m_AdReward?.Amount} {m_AdReward?.Type}";
                break;
            case AdEventKind.Closed:
                m_HandleRewardBasedVideoClosed = true;
                break;
        }

        Log.Info($"[ADMANAGER]HandleRewardBasedVideo{happened.Kind} event received{details}");
    }
}
