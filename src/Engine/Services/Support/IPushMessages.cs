namespace Ironvale.Engine;

/// <summary>A service through which others can send messages to this device.</summary>
public interface IPushMessages
{
    /// <summary>Raised with the token by which senders address the device.</summary>
    event Action<string>? Token;

    /// <summary>Raised with a message's sender and data.</summary>
    event Action<string, IReadOnlyDictionary<string, string>>? Message;

    /// <summary>Checks the service's dependencies. The callback receives what is missing, or null.</summary>
    void Start(Action<string?> done);
}
