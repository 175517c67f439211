namespace Ironvale.Engine;

/// <summary>Ads without an advertiser: the rewarded video is a film that the game plays itself, and nothing else ever loads.</summary>
public sealed class LocalAds : IAds
{
    private const float RELOAD_SECONDS = 5;

    private readonly Video m_Video = new();

    public IAd RewardedVideo => m_Video;

    /// <summary>Plays the film, then calls its argument with whether the film ran to its end.</summary>
    public Action<Action<bool>>? PlayFilm { get => m_Video.Play; set => m_Video.Play = value; }

    public void Initialize(Action done) => Host.Post(done);

    public void Poll() => m_Video.Poll();

    public IAd Create(AdFormat format, AdPosition position = AdPosition.Center) => new EmptyAd();

    private sealed class Video : IAd
    {
        private bool m_IsLoading;
        private double m_NextLoadTime;

        public event Action<AdEvent>? Changed;

        public Action<Action<bool>>? Play { get; set; }

        public bool IsLoaded { get; private set; }

        public string Adapter { get; private set; } = "";

        public void Load(string unitID) => m_IsLoading = !IsLoaded;

        public void Poll()
        {
            if (!m_IsLoading || Time.RealNow < m_NextLoadTime)
                return;
            m_IsLoading = false;
            IsLoaded = Play != null;
            Adapter = "local";
            Changed?.Invoke(IsLoaded ? new AdEvent(AdEventKind.Loaded) : new AdEvent(AdEventKind.FailedToLoad, "there is no film"));
        }

        public void Show()
        {
            if (!IsLoaded)
                return;
            IsLoaded = false;
            Changed?.Invoke(new AdEvent(AdEventKind.Opened));
            Changed?.Invoke(new AdEvent(AdEventKind.Started));
            Play!(OnEnded);
        }

        private void OnEnded(bool watched)
        {
            m_NextLoadTime = Time.RealNow + RELOAD_SECONDS;
            if (watched)
                Changed?.Invoke(new AdEvent(AdEventKind.Rewarded, Reward: new AdReward("film", 1)));
            Changed?.Invoke(new AdEvent(AdEventKind.Closed));
        }
    }

    /// <summary>Stays silent, since a failed banner makes its owner request another ad.</summary>
    private sealed class EmptyAd : IAd
    {
        public event Action<AdEvent>? Changed
        {
            add { }
            remove { }
        }

        public bool IsLoaded => false;

        public string Adapter => "";

        public void Load(string unitID)
        {
        }

        public void Show()
        {
        }
    }
}
