namespace Ironvale.Game;

/// <summary>The values that identify the game to external services.</summary>
public sealed class ServiceSettings : DataAsset
{
    [Authored] public string AttributionAppToken { get; private set; } = "";
    [Authored] public string AttributionStartToken { get; private set; } = "";

    /// <summary>The analytics events that the attribution service counts too.</summary>
    [Authored] public TrackedEvent[] AttributionEvents { get; private set; } = [];

    /// <summary>The web page on which players rate the game. If it is empty, players aren't asked to.</summary>
    [Authored] public string StorePage { get; private set; } = "";

    [Authored] public string SupportApiKey { get; private set; } = "";
    [Authored] public string SupportDomain { get; private set; } = "";
    [Authored] public string SupportAppID { get; private set; } = "";

    public sealed class TrackedEvent
    {
        [Authored] public string Name { get; private set; } = "";
        [Authored] public string Token { get; private set; } = "";
    }
}
