namespace Ironvale.Engine;

/// <summary>A service that supplies ads.</summary>
public interface IAds
{
    /// <summary>There is only one; it is loaded again after each showing.</summary>
    IAd RewardedVideo { get; }

    void Initialize(Action done);

    /// <summary>Raises the events that are due. Call once a frame.</summary>
    void Poll();

    /// <summary>Creates a banner or an interstitial.</summary>
    IAd Create(AdFormat format, AdPosition position = AdPosition.Center);
}
