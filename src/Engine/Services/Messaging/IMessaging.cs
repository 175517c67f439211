using Ironvale.Messages;

namespace Ironvale.Engine;

/// <summary>
/// One player's connection to a publish/subscribe service. Callbacks run early in a frame, never inside a call. Tokens are timestamps in
/// units of 100 ns since 1970, unique per channel.
/// </summary>
public interface IMessaging
{
    event Action<MessageItem>? Message;

    event Action<MessagingStatus>? Status;

    /// <summary>Requests made without a connection may fail.</summary>
    bool IsConnected { get; }

    /// <summary>Confirmed by a status event.</summary>
    void Subscribe(IReadOnlyList<string> channels);

    /// <summary>Confirmed by a status event.</summary>
    void Unsubscribe(IReadOnlyList<string> channels);

    void Publish(string channel, Envelope message, bool store, Action<MessagingStatus> done);

    /// <summary>Counts the stored messages newer than a token.</summary>
    void Count(string channel, long since, Action<int, MessagingStatus> done);

    /// <summary>Fetches up to 100 stored messages after one token and up to another, oldest first.</summary>
    void History(string channel, long start, long end, Action<MessagePage, MessagingStatus> done);

    /// <summary>Fetches the ids of the users currently subscribed.</summary>
    void Members(string channel, Action<IReadOnlyList<string>, MessagingStatus> done);

    void Close();
}
