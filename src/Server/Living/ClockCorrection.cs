namespace Ironvale.Server;

/// <summary>
/// Notices that the computer's clock was ahead and has been corrected, and moves back by the same time whatever was dated meanwhile. Otherwise
/// it would hide chat lines and block requests, rewards and battles until the clock has caught up.
/// </summary>
internal sealed class ClockCorrection(
    GameClock clock, DesignTables tables, ServerSettings settings, EventScores events, Hub hub, ServerLog log) : IWorldActivity
{
    /// <summary>Reads the latest time at which the server was running; 0 if it never was.</summary>
    public const string LATEST = "select coalesce(max(cast(value as integer)), 0) from meta where name = 'clock'";

    /// <summary>In seconds; smaller corrections are routine, and block nothing for longer than they are.</summary>
    public const int SMALLEST = Durations.MINUTE;

    /// <summary>Moments that had passed when they were stored. What ends later, such as a mail, may last longer.</summary>
    private static readonly (string Table, string[] Columns)[] s_Moments =
    [
        ("account", ["created", "last_seen"]),
        ("credential", ["created", "last_used"]),
        ("session", ["created", "last_used"]),
        ("reply", ["created"]),
        ("player", ["alliance_joined"]),
        ("match", ["created"]),
        ("log", ["created"]),
        ("replay", ["created"]),
        ("alliance", ["created"]),
        ("alliance_log", ["created"]),
        ("join_request", ["created"]),
        ("donation", ["created"]),
        ("mail", ["created"]),
        ("event_score", ["updated"]),
        ("event_contribution", ["updated"]),
    ];

    public void Tick(Transaction data, long now)
    {
        long latest = data.First<long>(LATEST);

        // A clock without power starts years in the past, and is right again as soon as there is a network. Every start would look like a return after
        // a long absence.
        if (now < latest && now < UnixTime.ToSeconds(tables.Calendar.Beginning))
        {
            clock.Continue(latest, tables.Calendar.Beginning);
            now = clock.Now;
        }

        long back = latest - now;
        if (back > SMALLEST)
        {
            log.Write($"The clock was set back by {TimeSpan.FromSeconds(back)}");
            MoveBack(data, now, back);
        }

        data.Change("insert or replace into meta values ('clock', @now)", new { now });
    }

    private void MoveBack(Transaction data, long now, long back)
    {
        // What was stored just before may be dated a little later than now, too.
        long latest = now + SMALLEST;

        MoveLinesBack(data, latest * TimeSpan.TicksPerSecond, back * TimeSpan.TicksPerSecond);
        data.Change("update donation set closes = closes - @back where created > @latest", new { latest, back });
        foreach ((string table, string[] columns) in s_Moments)
        {
            foreach (string column in columns)
                data.Change($"update {table} set {column} = min({column} - @back, @now) where {column} > @latest", new { now, latest, back });
        }

        foreach (string userId in data.All<string>("select userid from player"))
        {
            Player player = PlayerStore.Load(data, userId)!;
            FutureTimes.Correct(player, settings, now, back);
            PlayerStore.Save(data, player);
        }

        foreach (int alliance in data.All<int>("select id from alliance"))
            Agenda.Change(data, alliance, agenda => agenda.DropPlans(now));
        events.Reopen(data, now);
        hub.StartOver(data);
    }

    /// <summary>Simulated players write on the full second, so two lines can meet in a channel. The later one then moves a little less far.</summary>
    private static void MoveLinesBack(Transaction data, long latest, long back)
    {
        for (; data.First<bool>("select exists (select 1 from message where token > @latest)", new { latest }); back -= Hub.TOKEN_STEP)
            data.Change("update or ignore message set token = token - @back where token > @latest", new { latest, back });
    }
}
