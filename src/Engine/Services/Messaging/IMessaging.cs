namespace Ironvale.Engine;

/// <summary>
/// A publish and subscribe service as one player sees it. Everything it reports arrives early in a frame, never
/// inside a call. Tokens are times in steps of 100 ns since 1970, unique in their channel.
/// </summary>
public interface IMessaging
{
    event Action<MessageItem>? Message;

    event Action<MessagingStatus>? Status;

    /// <summary>Confirmed by a status.</summary>
    void Subscribe(IReadOnlyList<string> channels);

    /// <summary>Confirmed by a status.</summary>
    void Unsubscribe(IReadOnlyList<string> channels);

    /// <summary>The message is an object of two texts, "type" and "data".</summary>
    void Publish(string channel, IReadOnlyDictionary<string, string> message, bool store, Action<MessagingStatus> done);

    /// <summary>How many stored messages are newer than a token.</summary>
    void Count(string channel, long since, Action<int, MessagingStatus> done);

    /// <summary>At most 100 stored messages after one token and up to another, oldest first.</summary>
    void History(string channel, long start, long end, Action<MessagePage, MessagingStatus> done);

    /// <summary>The ids of the users who are listening now.</summary>
    void Members(string channel, Action<IReadOnlyList<string>, MessagingStatus> done);

    void Close();
}
