namespace Ironvale.Game;

/// <summary>The single exit for analytics events; holds the values that every record carries.</summary>
public sealed class Analytics : Singleton<Analytics>
{
    private readonly AnalyticsPayload m_CommonAttributes = [];
    private readonly AnalyticsPayload m_CommonMetrics = [];

    static Analytics() => Host.OnReset(static () => OnUpdateCommonData = null);

    public delegate void AddCommonDataDelegate();

    /// <summary>Raised before every event, so that a producer can refresh the common values.</summary>
    public static event AddCommonDataDelegate? OnUpdateCommonData;

    public static string GetPlatform() => App.Platform switch
    {
        "Android" => "android",
        "iOS" => "ios",
        _ => "other",
    };

    /// <summary>An event's payload overrides an attribute.</summary>
    public void UpdateCommonAttribute(string key, object? value) => m_CommonAttributes[key] = value;

    /// <summary>A metric overrides an event's payload.</summary>
    public void UpdateCommonMetric(string key, object? value) => m_CommonMetrics[key] = value;

    public void sendEvent(string name, AnalyticsPayload payload)
    {
        OnUpdateCommonData?.Invoke();
        AnalyticsUploader.Instance?.sendEvent(name, payload, m_CommonMetrics, m_CommonAttributes);
        AdjustManager.Instance.AutoTrackEvent(name);
    }
}
