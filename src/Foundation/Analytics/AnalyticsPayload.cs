namespace Ironvale.Game;

/// <summary>The values of an event or a record. Keys keep the position at which they were first set.</summary>
public sealed class AnalyticsPayload : OrderedDictionary<string, object?>
{
    /// <summary>Sets every entry of another payload whose value is not null.</summary>
    public AnalyticsPayload With(AnalyticsPayload other)
    {
        foreach ((string key, object? value) in other)
        {
            if (value != null)
                this[key] = value;
        }

        return this;
    }
}
