/*
 * Connects the game to the attribution service: named events are translated to tokens and tracked,
 * and the service's report is cached until CheckForAnalyticsAfterLogin hands it to the game's own
 * analytics. Setup must run first, since it subscribes to the service and starts it.
 */
namespace Ironvale.Game;

/// <summary>Forwards a few events to the attribution service, and keeps its report on this installation until the login.</summary>
public sealed class AdjustManager
{
    static AdjustManager() => Host.OnReset(static () => CachedAdjustAnalytics = null);

    public static AdjustManager Instance { get; } = new();

    public static Dictionary<string, string>? CachedAdjustAnalytics { get; private set; }

    private static IAttribution Service => Host.Services.Attribution;

    /// <summary>
    /// The settings must be loaded before Setup or any tracking by name.
    /// </summary>
    private static ServiceSettings Settings => SettingsData.Instance!.Services;

    public void Setup()
    {
        // Subscribed before the start, so that an early report is not missed.
        Service.Attribution += OnAttributionChanged;
        Service.Tracked += OnEventTracked;
        Service.Start(Settings.AttributionAppToken);
    }

    public void TrackGameStart()
    {
        Log.Info($"[Attribution] Version {Service.Version}");
        TrackEvent(Settings.AttributionStartToken);
    }

    /// <summary>Ignores events that have no token.</summary>
    public void AutoTrackEvent(string eventName)
    {
        if (Array.Find(Settings.AttributionEvents, tracked => tracked.Name == eventName) is { } found)
            TrackEvent(found.Token);
    }

    public void TrackEvent(string token) => Service.Track(token);

    /// <summary>
    /// Sends nothing if no report has arrived yet. The cache is kept afterwards, so another call
    /// sends it again.
    /// </summary>
    public void CheckForAnalyticsAfterLogin()
    {
        if (CachedAdjustAnalytics != null)
            BraskAnalyticsManager.Instance?.SendAdjustAttributionAnalytics(CachedAdjustAnalytics);
    }

    private static void OnAttributionChanged(string campaign, string network)
    {
        Log.Info($"[Attribution] Campaign: {campaign}, network: {network}");
        CachedAdjustAnalytics = BraskAnalyticsManager.CreateAdjustAttributionAnalytics(campaign, network);
    }

    /// <summary>
    /// A null error means success.
    /// </summary>
    private static void OnEventTracked(string token, string? error) =>
        Log.Info(error == null ? $"[Attribution] Tracked {token}" : $"[Attribution] Failed to track {token}: {error}");
}
