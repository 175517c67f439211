using System.Text.Json;

namespace Ironvale.Server;

/// <summary>Counts the points that actions earn on the tracks of running events, and records which rewards were paid.</summary>
internal sealed class EventScores(DesignTables tables)
{
    /// <summary>Points stop here, so that no sum on a board can overflow.</summary>
    private const long MAX_POINTS = int.MaxValue;

    /// <summary>An alliance keeps what its members earned while they were in it.</summary>
    private const string ADD = """
        insert into event_score (instance, track, userid, points, updated)
        values (@instance, @track, @userId, @points, @now)
        on conflict do update set points = min(points + excluded.points, @MAX_POINTS), updated = excluded.updated;

        insert into event_contribution select @instance, @track, @alliance, @userId, @points, @now where @alliance is not null
        on conflict do update set points = min(points + excluded.points, @MAX_POINTS), updated = excluded.updated
        """;

    public void Note(Request request, AchievableType deed, string argument, int count = 1, string second = "")
    {
        DateTime now = UnixTime.ToDate(request.Now);
        tables.Calendar.MoveOn(now);
        Player player = request.Player;
        PlayerProgress standing = player.GetProgress(new Home(tables, player.Played));
        foreach (ProgressionComponent track in EventPoints.GetTracks(tables, standing, now, deed, argument, second))
        {
            foreach (ProgressionComponent credited in EventPoints.WithForwarding(tables, track))
                Add(request, credited, count);
        }
    }

    /// <summary>The event instances that are in their preview, active or collection phase.</summary>
    public IEnumerable<EventData> GetRunning(long seconds)
    {
        DateTime now = UnixTime.ToDate(seconds);
        tables.Calendar.MoveOn(now);
        return tables.Events.GetValues().Where(row => row.Enabled && row.IsActiveOrInPreOrPostPhase(now));
    }

    public static long GetPoints(Transaction data, string instance, string track, string userId) => data.First<long>(
        "select points from event_score where instance = @instance and track = @track and userid = @userId", new { instance, track, userId });

    /// <summary>The ids of a track's rewards and boards that were already paid.</summary>
    public static HashSet<string> GetClaimed(Transaction data, string instance, string track, string userId)
    {
        string? claimed = data.First<string>(
            "select claimed from event_score where instance = @instance and track = @track and userid = @userId", new { instance, track, userId });
        return claimed == null ? [] : JsonSerializer.Deserialize<HashSet<string>>(claimed)!;
    }

    /// <summary>A member may claim the alliance's reward without any points of their own.</summary>
    public static void AddClaimed(Transaction data, string userId, long now, string instance, string track, params string[] rewards)
    {
        HashSet<string> claimed = GetClaimed(data, instance, track, userId);
        claimed.UnionWith(rewards);
        data.Change(
            """
            insert into event_score (instance, track, userid, points, updated, claimed) values (@instance, @track, @userId, 0, @now, @claimed)
            on conflict do update set claimed = excluded.claimed
            """,
            new { claimed = JsonSerializer.Serialize(claimed), instance, track, userId, now });
    }

    /// <summary>
    /// After the clock was set back: runs that have not begun yet lose their scores, and those that have not ended go on. What was paid stays paid.
    /// </summary>
    public void Reopen(Transaction data, long seconds)
    {
        DateTime now = UnixTime.ToDate(seconds);
        IEnumerable<string> played = data.All<string>("select distinct instance from event_score");
        foreach (string instance in played.Where(instance => tables.Calendar.GetStart(instance) > now))
        {
            data.Change(
                "delete from event_score where instance = @instance; delete from event_contribution where instance = @instance", new { instance });
        }

        foreach (EventData run in GetRunning(seconds).Where(run => run.IsActive(now)))
            Reopen(data, run.InstanceID);
    }

    /// <summary>Simulated players score anew. Closing the run had marked all steps as paid, also those that a player had not reached.</summary>
    private void Reopen(Transaction data, string instance)
    {
        data.Change(
            """
            delete from event_score where instance = @instance and (track = '' or userid in (select userid from account where simulated = 1));
            delete from event_contribution where instance = @instance and userid in (select userid from account where simulated = 1)
            """,
            new { instance });
        foreach (Settled score in data.All<Settled>(
            "select track, userid, points, claimed from event_score where instance = @instance and settled = 1", new { instance }))
        {
            IEnumerable<string> ahead = tables.ProgressionRewards.ByProgressionComponentID(score.Track)
                .Where(step => step.PointsRequired > score.Points).Select(step => step.ID);
            string claimed = JsonSerializer.Serialize(JsonSerializer.Deserialize<string[]>(score.Claimed)!.Except(ahead));
            data.Change(
                "update event_score set claimed = @claimed, settled = 0 where instance = @instance and track = @Track and userid = @UserId",
                new { claimed, instance, score.Track, score.UserId });
        }
    }

    public void Add(Request request, ProgressionComponent track, long points) => request.Data.Change(ADD, new
    {
        instance = tables.Events.Get(track.EventID)!.InstanceID,
        track = track.ID,
        userId = request.Player.UserId,
        points = Math.Min(points, MAX_POINTS),
        MAX_POINTS,
        alliance = request.Player.AllianceId,
        now = request.Now,
    });

    private sealed class Settled
    {
        public string Track { get; init; } = "";
        public string UserId { get; init; } = "";
        public long Points { get; init; }
        public string Claimed { get; init; } = "";
    }
}
