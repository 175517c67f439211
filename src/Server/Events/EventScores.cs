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
}
