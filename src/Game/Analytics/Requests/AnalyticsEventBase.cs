namespace Ironvale.Game;

/// <summary>An event that is filled in step by step before it is sent.</summary>
public class AnalyticsEventBase(string eventName)
{
    public string EventName => eventName;

    public AnalyticsPayload Payload { get; } = [];

    /// <summary>A key that is already present keeps its value.</summary>
    public void Add(string key, object? value)
    {
        if (!Payload.TryAdd(key, value))
            Log.Info("AnalyticsEventBase.Add() Duplicate key " + key);
    }

    public override string ToString() => $"{eventName}\n{string.Concat(Payload.Select(static entry => $"{entry.Key}:{entry.Value}\n"))}";
}
