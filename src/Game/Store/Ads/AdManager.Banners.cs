/*
 * Creates, loads, shows and hides the banners and keeps an interstitial on hand. The standard
 * banner and the medium rectangle are made together from one unit id, at the latest when something
 * first asks to load or show one. With an empty unit id they stay null, and the calls on them do
 * nothing. The standard banner and the interstitial report to OnAdEvent, which sets the same
 * m_IsAdRunning that the rewarded video uses.
 */
namespace Ironvale.Game;

/// <summary>Banners and interstitials.</summary>
public sealed partial class AdManager
{
    private IAd? m_BannerView;
    /// <summary>
    /// The position last asked for. Asking for Bottom twice moves nothing the second time.
    /// </summary>
    private AdPosition m_BannerPosition;
    private IAd? m_SquareBannerView;
    private IAd? m_Interstitial;

    public string InterstitialAdapterName => m_Interstitial?.Adapter ?? "";

    public string BannerAdapterName => m_BannerView?.Adapter ?? "";

    public bool HasInterstitial => m_Interstitial?.IsLoaded == true;

    /// <summary>Creates both banners, hidden, or moves the standard one.</summary>
    public void InitBanner(AdPosition position)
    {
        if (!IsConfigured(m_BannerUnitID))
            return;
        if (m_BannerView == null)
            CreateBanners(position);
        else if (m_BannerPosition != position)
            m_BannerView.Move(position);
        m_BannerPosition = position;
    }

    public void LoadNewBannerAd()
    {
        EnsureBanners();
        m_BannerView?.Load(m_BannerUnitID);
        m_SquareBannerView?.Load(m_BannerUnitID);
    }

    public void ShowBanner()
    {
        EnsureBanners();
        m_BannerView?.Show();
    }

    public void ShowSquareBanner()
    {
        EnsureBanners();
        m_SquareBannerView?.Show();
    }

    public void HideBanner() => m_BannerView?.Hide();

    public void HideSquareBanner() => m_SquareBannerView?.Hide();

    public void InitInterstitial()
    {
        if (IsConfigured(m_InterUnitID))
            RequestInterstitial();
    }

    public void RequestInterstitial()
    {
        // The old ad goes first, since the field is its only holder here. On the first request
        // there is none.
        m_Interstitial?.Destroy();
        m_Interstitial = Host.Services.Ads.Create(AdFormat.Interstitial);
        // OnAdEvent runs before the replacement, so m_IsAdRunning is already false when a closed
        // ad is destroyed and the next one loads.
        m_Interstitial.Changed += happened =>
        {
            OnAdEvent(happened);
            if (happened.Kind == AdEventKind.Closed)
                RequestInterstitial();
        };
        m_Interstitial.Load(m_InterUnitID);
    }

    public void ShowInterstitial()
    {
        if (HasInterstitial)
            m_Interstitial!.Show();
    }

    private void EnsureBanners()
    {
        if (m_BannerView == null)
            InitBanner(AdPosition.Bottom);
    }

    private void CreateBanners(AdPosition position)
    {
        m_BannerView = Host.Services.Ads.Create(AdFormat.Banner, position);
        m_SquareBannerView = Host.Services.Ads.Create(AdFormat.MediumRectangle);
        HideBanner();
        HideSquareBanner();
        // Subscribed before the load below, so that its outcome reaches the handler.
        m_BannerView.Changed += OnAdEvent;
        // m_BannerView has to be set by now: LoadNewBannerAd calls EnsureBanners, which would come
        // back here if it were still null.
        LoadNewBannerAd();
    }

    private void OnAdEvent(AdEvent happened)
    {
        switch (happened.Kind)
        {
            case AdEventKind.Loaded:
                Log.Info("[ADMANAGER]HandleAdLoaded event received");
                break;
            case AdEventKind.FailedToLoad:
                Log.Info("[ADMANAGER]HandleFailedToReceiveAd event received with message: " + happened.Message);
                RequestInterstitial();
                break;
            case AdEventKind.Opened:
                Log.Info("[ADMANAGER]HandleAdOpened event received from " + InterstitialAdapterName);
                m_IsAdRunning = true;
                break;
            case AdEventKind.Closed:
                Log.Info("[ADMANAGER]HandleAdClosed event received");
                m_IsAdRunning = false;
                break;
            case AdEventKind.LeftApplication:
                Log.Info("[ADMANAGER]HandleAdLeavingApplication event received");
                break;
        }
    }
}
