using Dapper;
using Microsoft.Data.Sqlite;
using static Ironvale.Server.Durations;

namespace Ironvale.Server;

/// <summary>
/// Deletes expired data at startup and once a day, then copies the rest. Lists with a fixed length are cut when something is added to them.
/// The search runs on a connection of its own and the rows go in small steps, so that requests don't have to wait.
/// </summary>
internal sealed class Retention(Ledger ledger, GameClock clock, ServerSettings settings, ServerOptions options, ServerLog log) : IDisposable
{
    private const int STEP = 100;

    private static readonly Expiry[] s_Expiries =
    [
        new("session", "sid", "last_used < @now - @SessionIdleDays * @DAY"),
        new("account", "userid", "simulated = 0 and last_seen = 0 and created < @now - @UnusedAccountDays * @DAY"),
        new("match", "id", "created < @now - @MatchDays * @DAY"),
        new("replay", "id", "created < @now - @ReplayDays * @DAY"),
        new("donation", "id", """
            closes < @now - @ClosedDonationDays * @DAY
                and (received = max or closes < (select last_seen from account a where a.userid = donation.userid))
            """),
        // A game that listed a mail before it expired can still collect it.
        new("mail", "id", "expires < @seen - 7 * @DAY"),
        // An accepted player who never returns must not keep a seat for longer than the mail about it.
        new("join_request", "id", "entry = 'accepted' and created < @now - @MailDays * @DAY"),
        new("event_score", "instance, track, userid", "updated < @seen - @EventScoreDays * @DAY"),
        new("event_contribution", "instance, track, alliance_id, userid", "updated < @seen - @EventScoreDays * @DAY"),
    ];

    private readonly PeriodicTimer m_Timer = new(TimeSpan.FromSeconds(HOUR));
    private Task? m_Work;
    private volatile bool m_IsEnding;

    /// <summary>
    /// The time of the last run or check. Rewards are only deleted if they had expired by then, so that they outlast a start with a wrong date.
    /// </summary>
    private long m_LastCheck;

    public void Start()
    {
        using (SqliteConnection world = Database.OpenFile(Database.PathIn(options.DataFolder)))
            m_LastCheck = world.ExecuteScalar<long>(ClockCorrection.LATEST);
        m_Work = Task.Run(Work);
    }

    /// <summary>Returns once nothing uses the data folder any more.</summary>
    public void Dispose()
    {
        m_IsEnding = true;
        m_Timer.Dispose();
        m_Work?.Wait();
    }

    private async Task Work()
    {
        int hour = 0;
        do
        {
            try
            {
                if (hour++ % (DAY / HOUR) == 0)
                    await Clean();

                // At its first start, a server has no player yet, and so nothing to copy.
                else if (WorldCopies.In(options.DataFolder).Length == 0)
                    WorldCopies.Renew(options.DataFolder);
            }
            catch (Exception e)
            {
                log.Error("Cleaning up", e);
            }
        }
        while (await m_Timer.WaitForNextTickAsync());
    }

    private async Task Clean()
    {
        foreach (Expiry expiry in s_Expiries)
            await Delete(expiry);
        m_LastCheck = clock.Now;
        await Replays.Clean(ledger, options);
        if (!m_IsEnding)
            WorldCopies.Renew(options.DataFolder);
    }

    private async Task Delete(Expiry expiry)
    {
        var limits = new
        {
            now = clock.Now,
            seen = Math.Min(clock.Now, m_LastCheck),
            DAY,
            settings.SessionIdleDays,
            settings.UnusedAccountDays,
            settings.MatchDays,
            settings.ReplayDays,
            settings.ClosedDonationDays,
            settings.MailDays,
            settings.EventScoreDays,
        };
        foreach (object[] step in Find(expiry, limits).Chunk(STEP).TakeWhile(_ => !m_IsEnding))
        {
            await ledger.Run(data =>
            {
                // A row may have been renewed since it was found.
                foreach (object row in step)
                {
                    var values = new DynamicParameters(limits);
                    values.AddDynamicParams(row);
                    data.Change(expiry.Delete, values);
                }
            });
        }
    }

    private object[] Find(Expiry expiry, object limits)
    {
        using SqliteConnection world = Database.OpenFile(Database.PathIn(options.DataFolder));
        return [.. world.Query(expiry.Find, limits)];
    }

    /// <param name="Key">The columns of the primary key.</param>
    private sealed record Expiry(string Table, string Key, string Condition)
    {
        public string Find { get; } = $"select {Key} from {Table} where {Condition}";
        public string Delete { get; } = $"delete from {Table} where ({Key}) = (@{Key.Replace(", ", ", @")}) and {Condition}";
    }
}
