using Microsoft.Extensions.DependencyInjection;

namespace Ironvale.Server;

/// <summary>Runs every <see cref="IWorldActivity"/> by the game's clock, and for each player who logs in.</summary>
internal sealed class WorldTick(IServiceProvider services, Ledger ledger, GameClock clock, Hub hub, Journal journal, ServerLog log) : IDisposable
{
    public const int INTERVAL = 60;

    /// <summary>The game's clock can jump or run fast, so it is polled.</summary>
    private static readonly TimeSpan s_PollInterval = TimeSpan.FromSeconds(1);

    private readonly IWorldActivity[] m_Activities = [.. Types.Select(services.GetRequiredService).Cast<IWorldActivity>()];
    private readonly Dictionary<IWorldActivity, long> m_LastTicks = [];
    private Timer? m_Timer;

    public static IEnumerable<Type> Types => typeof(WorldTick).Assembly.GetTypes()
        .Where(type => type is { IsClass: true, IsAbstract: false } && type.IsAssignableTo(typeof(IWorldActivity)))
        .OrderBy(type => type.Name, StringComparer.Ordinal);

    public void Start()
    {
        // A session that is dated by a wrong clock would end when that is corrected.
        Run(m_Activities.OfType<ClockCorrection>().Single()).Wait();
        _ = RunDue();
        m_Timer = new Timer(_ => _ = RunDue(), null, s_PollInterval, s_PollInterval);
    }

    /// <summary>Queues the ticks that are due; the task completes when they are committed. A tick that fails is logged.</summary>
    public Task RunDue()
    {
        lock (m_LastTicks)
            return Task.WhenAll([.. m_Activities.Where(TakeTurn).Select(Run)]);
    }

    public void LogIn(Transaction data, Player player, long now)
    {
        long lastSeen = data.First<long>("select last_seen from account where userid = @UserId", new { player.UserId });
        foreach (IWorldActivity activity in m_Activities)
        {
            // Activities may read the player's row, or send mail, which does.
            PlayerStore.Save(data, player);
            activity.LogIn(new Request(data, player, default, now), lastSeen);
        }
    }

    public void Dispose() => m_Timer?.Dispose();

    private bool TakeTurn(IWorldActivity activity)
    {
        long now = clock.Now;
        if (m_LastTicks.TryGetValue(activity, out long last) && Math.Abs(now - last) < activity.Interval)
            return false;
        m_LastTicks[activity] = now;
        return true;
    }

    private async Task Run(IWorldActivity activity)
    {
        try
        {
            await Task.WhenAll(
            [
                ledger.Run(data => activity.Tick(data, clock.Now)),
                .. hub.Connected.Select(userId => ledger.Run(data => TickPlayer(data, activity, userId))),
            ]);
        }
        catch (Exception e)
        {
            log.Error($"The tick of {activity.GetType().Name}", e);
        }
    }

    private void TickPlayer(Transaction data, IWorldActivity activity, string userId)
    {
        if (PlayerStore.Load(data, userId) is not { } player)
            return;
        activity.TickPlayer(new Request(data, player, default, clock.Now));
        PlayerStore.Save(data, player);
        journal.Note(data, player);
    }
}
