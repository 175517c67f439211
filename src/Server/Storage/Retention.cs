using static Ironvale.Server.Durations;

namespace Ironvale.Server;

/// <summary>Deletes expired data at startup and once a day.</summary>
internal sealed class Retention(Ledger ledger, GameClock clock, ServerSettings settings, ServerOptions options, ServerLog log) : IDisposable
{
    private const string SQL = """
        delete from session where last_used < @now - @SessionIdleHours * @HOUR;
        delete from account where simulated = 0 and last_seen = 0 and created < @now - @UnusedAccountDays * @DAY;
        delete from match where created < @now - @MatchDays * @DAY;
        delete from log where id in (
            select id from (select id, row_number() over (partition by userid, side order by id desc) as n from log)
            where n > @LogItemsPerSide);
        delete from replay where created < @now - @ReplayDays * @DAY;
        delete from message where (channel, token) in (
            select channel, token from (
                select channel, token, row_number() over (partition by channel order by token desc) as n from message)
            where n > @ChatLinesPerAlliance);
        delete from alliance_log where id in (
            select id from (select id, row_number() over (partition by alliance_id order by id desc) as n from alliance_log)
            where n > @AllianceLogEntries);
        delete from donation where closes < @now - @ClosedDonationDays * @DAY
            and (received = max or closes < (select last_seen from account a where a.userid = donation.userid));
        delete from mail where expires < @now;
        delete from event_score where updated < @now - @EventScoreDays * @DAY;
        delete from event_contribution where updated < @now - @EventScoreDays * @DAY;
        """;

    private Timer? m_Timer;

    public void Start() => m_Timer = new Timer(_ => _ = Clean(), null, TimeSpan.Zero, TimeSpan.FromSeconds(DAY));

    public void Dispose() => m_Timer?.Dispose();

    private async Task Clean()
    {
        try
        {
            await ledger.Run(data =>
            {
                data.Change(SQL, new
                {
                    now = clock.Now,
                    HOUR,
                    DAY,
                    settings.SessionIdleHours,
                    settings.UnusedAccountDays,
                    settings.MatchDays,
                    settings.LogItemsPerSide,
                    settings.ReplayDays,
                    settings.ChatLinesPerAlliance,
                    settings.AllianceLogEntries,
                    settings.ClosedDonationDays,
                    settings.EventScoreDays,
                });
                Replays.Clean(data, options);
            });
        }
        catch (Exception e)
        {
            log.Error("Cleaning up", e);
        }
    }
}
