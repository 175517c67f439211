/*
 * Requests one page of history at a time and collects the items until an error, a short page or
 * the total limit ends the run. Each response moves the start to the page's end token and triggers
 * the next request. The results stay in the instance, so each run needs a new one.
 */
namespace Ironvale.Game.PubNubClient;

/// <summary>Fetches a channel's stored messages page by page, up to a limit, and returns them newest first.</summary>
public sealed class MessageGetter(IMessaging client, string channel, DateTime start, DateTime end)
{
    public const int MAX_MESSAGES_PER_RETRIEVAL = 100;
    public const int MAX_MESSAGES_TOTAL = 1000;

    private readonly List<MessageItem> m_Results = [];
    private readonly long m_End = ToToken(end);
    private long m_Start = ToToken(start);
    private Action<MessagingStatus>? m_OnStatusCallback;
    private Action<List<MessageItem>>? m_OnCompleteCallback;

    /// <summary>Tokens are rounded to whole seconds.</summary>
    public static long ToToken(DateTime time) => (long)Math.Round((time - DateTime.UnixEpoch).TotalSeconds) * TimeSpan.TicksPerSecond;

    /// <summary>
    /// Keeps fractions of a second, so it doesn't exactly reverse ToToken: 12,000,000 ticks become
    /// 1.2 seconds, which ToToken turns into 10,000,000.
    /// </summary>
    public static DateTime ToTime(long token) => DateTime.UnixEpoch.AddTicks(token);

    public void Fetch(Action<MessagingStatus>? onStatus, Action<List<MessageItem>>? onComplete)
    {
        m_OnStatusCallback = onStatus;
        m_OnCompleteCallback = onComplete;
        Log.Info($"[MessageGetter] Fetching messages for channel {channel}");
        FetchRecursive();
    }

    private void FetchRecursive()
    {
        Log.Info($"[MessageGetter] Fetching message from {channel} at {ToTime(m_Start):u}-{ToTime(m_End):u}");
        client.History(channel, m_Start, m_End, OnMessagesReceived);
    }

    private void OnMessagesReceived(MessagePage page, MessagingStatus status)
    {
        m_OnStatusCallback?.Invoke(status);
        if (status.IsError)
        {
            Log.Warning($"[MessageGetter] Received error while fetching messages: {status.Error}");
            // Hands over the pages fetched before the error, so the list may be incomplete or
            // empty.
            InvokeOnCompleteCallback();
            return;
        }

        m_Results.AddRange(page.Items);
        // A page with fewer than 100 items is the last. For 250 messages that is the third page,
        // with 50; for 200 it is an empty third page.
        if (page.Items.Count < MAX_MESSAGES_PER_RETRIEVAL)
        {
            Log.Info($"[MessageGetter] Fetched all messages: {m_Results.Count}");
            InvokeOnCompleteCallback();
        }
        else if (m_Results.Count < MAX_MESSAGES_TOTAL)
        {
            Log.Info($"[MessageGetter] Messages received, count: {page.Items.Count}, total: {m_Results.Count}");
            // Without this step, the next request would fetch the same page again.
            m_Start = page.EndToken;
            FetchRecursive();
        }
        else
        {
            Log.Info($"[MessageGetter] Reached max message fetch count: {MAX_MESSAGES_TOTAL}");
            InvokeOnCompleteCallback();
        }
    }

    private void InvokeOnCompleteCallback()
    {
        Log.Info($"[MessageGetter] Finished fetching {m_Results.Count} messages");
        // Sorts the whole collection, so the result does not depend on the order within or between
        // pages.
        m_Results.Sort(static (a, b) => b.Token.CompareTo(a.Token));
        m_OnCompleteCallback?.Invoke(m_Results);
    }
}
