using System.Globalization;

namespace Ironvale.Game;

/// <summary>
/// Builds the game's analytics events, one operation for each. Before the login nothing is built or sent, except for ads. Operations named
/// Create return a payload that the caller passes back once the server has accepted its request.
/// </summary>
public sealed partial class BraskAnalyticsManager : Singleton<BraskAnalyticsManager>
{
    public const string ANALYTICSPREF = "ANALYTICS";

    private const string SERVICE_REGION = "us-west-2", IDENTITY_POOL = SERVICE_REGION + ":3c9e71f4-2a6d-4b0e-8f57-c1d94a6b02e8";
    private const string STREAM = "ironvale_analytics";
    private const string CAMPAIGN_KEY = nameof(CrossSessionData.AppsflyerCampaign), NETWORK_KEY = nameof(CrossSessionData.AppsflyerMediaSource);

    private readonly HashSet<string> m_ExceptionTracker = [];
    private bool m_Initialized;
    private CrossSessionData m_CrossSessionData = new();

    private static PlayerWallet Wallet => PlayerWallet.Get()!;

    private TimeSpan SinceInstall => TimeSpan.FromTicks(Clock.Utc.Ticks - m_CrossSessionData.InstallTime);

    public static string GetPlatform() => Analytics.GetPlatform();

    public static Dictionary<string, string> CreateAdjustAttributionAnalytics(string campaign, string network) =>
        new() { [CAMPAIGN_KEY] = campaign, [NETWORK_KEY] = network };

    public void Initialize()
    {
        if (m_Initialized)
            return;
        m_Initialized = true;
        SettingsData build = SettingsData.Instance!;
        AnalyticsUploader.Instance!.init(IDENTITY_POOL, SERVICE_REGION, STREAM, build.GetSvnRevision().ToString(CultureInfo.InvariantCulture));
        Host.Services.GameAnalytics.Start();
        SetAttribute("environment", build.GetBuildEnv());
        SetAttribute("buildnum", build.GetTeamCityBuildNum());
        SetAttribute("livemode", build.GetBuildType());
        SetAttribute("game_server", EndpointManager.CurrentEndpoint?.GameServerLocation);
        Analytics.OnUpdateCommonData += OnUpdateCommonData;
        LoadCrossSessionData();
        SendSessionStartEvent("New Session");
    }

    public void SetDefaultData()
    {
        m_CrossSessionData = new() { HighestCampaignCompletedName = "", AppsflyerMediaSource = "", AppsflyerCampaign = "", ABTest = "NOT_ASSIGNED" };
        SaveCrossSessionData();
    }

    public void SaveCrossSessionData() => Prefs.SetText(ANALYTICSPREF, Json.Write(m_CrossSessionData));

    public int GetTotalDaysSinceInstall() => SinceInstall.Days;

    public int GetTotalSecondsSinceInstall() => int.CreateSaturating(SinceInstall.TotalSeconds);

    public float GetTotalUsdSpent() => m_CrossSessionData.TotalUSDSpent;

    public bool HasSpentInLastDays(int days) => TimeSpan.FromTicks(ServerTime.UtcNow.Ticks - m_CrossSessionData.LastSpentTicks).TotalDays <= days;

    /// <summary>Sends nothing; the values go out with the following records.</summary>
    public void SendAdjustAttributionAnalytics(Dictionary<string, string> attribution)
    {
        m_CrossSessionData.AppsflyerCampaign = attribution[CAMPAIGN_KEY];
        m_CrossSessionData.AppsflyerMediaSource = attribution[NETWORK_KEY];
    }

    public void SendServerAnalyticsEvent(AnalyticsEventBase analyticsEvent) => Send(analyticsEvent.EventName, analyticsEvent.Payload);

    public bool SessionBreakWasTooLong() => m_CrossSessionData.SessionEndTimestamp > 0
        && TimeSpan.FromTicks(Clock.Utc.Ticks - m_CrossSessionData.SessionEndTimestamp).TotalSeconds > Prefs.GetFloat("MinTimeBetweenSessions");

    public void SendSessionStartEvent(string context)
    {
        if (SessionBreakWasTooLong())
            SendSessionEndEvent();
        m_CrossSessionData.PlaySessionIncrement++;
        m_CrossSessionData.SessionCount++;
        m_CrossSessionData.SessionStartTime = Clock.Utc.Ticks;
        Send("session_start", new AnalyticsPayload { ["session_context"] = context });
    }

    public void SendSessionEndEvent()
    {
        CrossSessionData data = m_CrossSessionData;
        long end = data.SessionEndTimestamp != 0 ? data.SessionEndTimestamp : Clock.Utc.Ticks;
        data.SessionEndTimestamp = 0;
        Send("session_end", new AnalyticsPayload { ["session_duration"] = TimeSpan.FromTicks(end - data.SessionStartTime).TotalSeconds });
    }

    /// <summary>Reports each distinct exception once in a run.</summary>
    public void HandleLog(string text, string stack, LogKind kind)
    {
        if (!m_Initialized || kind != LogKind.Exception || !m_ExceptionTracker.Add(text))
            return;
        var payload = new AnalyticsPayload { ["log_string"] = Redaction.ForThisComputer.Apply(text) };
        foreach ((int index, string line) in Redaction.ForThisComputer.Apply(stack).Split(["\r\n", "\r", "\n"], StringSplitOptions.None).Index())
        {
            if (line.Length > 0)
                payload[$"stack_trace_line_{index + 1}"] = line;
        }

        Send("exception", payload);
    }

    protected override void WhenEnabled() => Log.Line += HandleLog;

    protected override void WhenDisabled() => Log.Line -= HandleLog;

    /// <summary>A damaged record restarts like a new installation; an install time of 0 would report two thousand years of play.</summary>
    private void LoadCrossSessionData()
    {
        if (Prefs.GetText(ANALYTICSPREF) is { Length: > 0 } text && ServerInterface.SafeDeserialize<CrossSessionData>(text) is { } stored)
        {
            m_CrossSessionData = stored;
            return;
        }

        SetDefaultData();
        m_CrossSessionData.InstallTime = Clock.Utc.Ticks;
        SaveCrossSessionData();
    }

    /// <summary>Returns null before the login, when there is no game state to describe.</summary>
    private AnalyticsPayload? Build(Func<AnalyticsPayload?> describe) => m_Initialized ? describe() : null;

    private void Send(string name, Func<AnalyticsPayload?> describe) => Send(name, Build(describe));

    private void Send(string name) => Send(name, new AnalyticsPayload());

    private void Send(string name, AnalyticsPayload? payload)
    {
        if (m_Initialized && payload != null)
            Analytics.Instance?.sendEvent(name, payload);
    }
}
