namespace Ironvale.Engine;

/// <summary>A service that counts events by token and reports where an installation came from.</summary>
public interface IAttribution
{
    /// <summary>Raised with the campaign and the network.</summary>
    event Action<string, string>? Attribution;

    /// <summary>Raised with an event's token and its error, or null.</summary>
    event Action<string, string?>? Tracked;

    string Version { get; }

    void Start(string appToken);

    void Track(string token);
}
