using System.Collections.Concurrent;
using System.Net.WebSockets;
using System.Text.Json;
using System.Threading.RateLimiting;
using Microsoft.AspNetCore.Http;
using Microsoft.Extensions.Hosting;

namespace Ironvale.Server;

/// <summary>
/// Delivers real-time messages to connected players. Features send from inside their transaction; the message goes out after the commit.
/// </summary>
internal sealed class Hub(Ledger ledger, Chat chat, GameClock clock, ServerOptions options, ServerLog log, IHostApplicationLifetime life)
    : IDisposable
{
    /// <summary>The client merges lines with the same millisecond, so tokens are at least that far apart.</summary>
    public const long TOKEN_STEP = TimeSpan.TicksPerMillisecond;

    private readonly ConcurrentDictionary<Listener, bool> m_Listeners = [];
    private readonly Dictionary<string, long> m_LastTokens = [];
    private readonly PartitionedRateLimiter<string> m_FrameLimit = LimitRate(Budget.Account), m_LineLimit = LimitRate(Budget.Chat);

    /// <summary>The ids of the players whose game is running.</summary>
    public IEnumerable<string> Connected => m_Listeners.Keys.Select(listener => listener.UserId).OfType<string>().Distinct();

    public async Task Connect(HttpContext context)
    {
        if (!context.WebSockets.IsWebSocketRequest)
        {
            context.Response.StatusCode = StatusCodes.Status400BadRequest;
            return;
        }

        using WebSocket socket = await context.WebSockets.AcceptWebSocketAsync();
        var listener = new Listener(socket, options.Key, ledger, this, chat, log);
        m_Listeners.TryAdd(listener, true);
        try
        {
            await listener.Run(life.ApplicationStopping);
        }
        finally
        {
            m_Listeners.TryRemove(listener, out _);
        }
    }

    /// <summary>Sends to all subscribers of the channel and returns the message's token.</summary>
    /// <param name="at">Dates the message back to a time in seconds, as far as the last stored one allows.</param>
    public long Send(Transaction data, string channel, Envelope message, bool store = false, long? at = null)
    {
        bool isPast = at < clock.Now;
        long last = !isPast && m_LastTokens.TryGetValue(channel, out long known) ? known : StoredMessages.LastToken(data, channel);
        long token = Math.Max(isPast ? at!.Value * TimeSpan.TicksPerSecond : clock.Ticks, last + TOKEN_STEP);
        m_LastTokens[channel] = Math.Max(token, m_LastTokens.GetValueOrDefault(channel));
        string text = MessageJson.Write(message);
        if (store)
            StoredMessages.Add(data, channel, token, text);
        data.AfterCommit(() =>
        {
            string frame = MessageJson.Write(new RealTimeFrame { ch = channel, token = token, msg = JsonElement.Parse(text) });
            foreach (Listener listener in m_Listeners.Keys.Where(listener => listener.IsSubscribed(channel)))
                listener.Send(frame);
        });
        return token;
    }

    /// <summary>Unsubscribes a player from a channel, before the others are notified that they left.</summary>
    public void Unsubscribe(Transaction data, string userId, string channel) => data.AfterCommit(() =>
    {
        foreach (Listener listener in m_Listeners.Keys.Where(listener => listener.UserId == userId))
            listener.Unsubscribe(channel);
    });

    /// <summary>Closes the connections of a player whose session has ended, but not those of the next session, which may open right after the commit.</summary>
    public void Disconnect(Transaction data, string userId)
    {
        Listener[] former = [.. m_Listeners.Keys.Where(listener => listener.UserId == userId)];
        data.AfterCommit(() => Array.ForEach(former, static listener => listener.End()));
    }

    /// <summary>After the clock was set back: tokens follow it, and the games connect again, which makes them check their time.</summary>
    public void StartOver(Transaction data)
    {
        m_LastTokens.Clear();
        data.AfterCommit(() =>
        {
            foreach (Listener listener in m_Listeners.Keys)
                listener.End();
        });
    }

    /// <summary>All sockets of an account share one budget of frames.</summary>
    public async Task WaitForTurn(string userId, CancellationToken stop) => (await m_FrameLimit.AcquireAsync(userId, 1, stop)).Dispose();

    /// <summary>Likewise the lines that it sends to the chat.</summary>
    public async Task WaitToSpeak(string userId, CancellationToken stop) => (await m_LineLimit.AcquireAsync(userId, 1, stop)).Dispose();

    public void Dispose()
    {
        m_FrameLimit.Dispose();
        m_LineLimit.Dispose();
    }

    public IEnumerable<string> Present(string channel) =>
        m_Listeners.Keys.Where(listener => listener.IsSubscribed(channel)).Select(listener => listener.UserId!).Distinct();

    private static PartitionedRateLimiter<string> LimitRate(Budget budget) =>
        PartitionedRateLimiter.Create<string, string>(userId => RateLimitPartition.GetTokenBucketLimiter(userId, _ => budget.Rate));
}
