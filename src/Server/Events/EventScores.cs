using System.Text.Json;

namespace Ironvale.Server;

/// <summary>Counts the points that actions earn on the tracks of running events, and records which rewards were paid.</summary>
internal sealed class EventScores(DesignTables tables)
{
    /// <summary>An alliance keeps the points that its members earned while they belonged to it.</summary>
    private const string ADD = """
        insert into event_score (instance, track, userid, points, alliance_id, updated)
        values (@instance, @track, @userId, @points, @alliance, @now)
        on conflict do update set points = points + excluded.points, alliance_id = excluded.alliance_id, updated = excluded.updated
        """;

    public void Note(Request request, AchievableType deed, string argument, int count = 1, string second = "")
    {
        DateTime now = DateTime.UnixEpoch.AddSeconds(request.Now);
        tables.Calendar.MoveOn(now);
        Player player = request.Player;
        PlayerProgress standing = player.GetProgress(new Home(tables, player.Played));
        foreach (ProgressionComponent track in EventPoints.GetTracks(tables, standing, now, deed, argument, second))
            Add(request, track, count);
    }

    /// <summary>The event instances that are in their preview, active or collection phase.</summary>
    public IEnumerable<EventData> GetRunning(long seconds)
    {
        DateTime now = DateTime.UnixEpoch.AddSeconds(seconds);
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

    public static void AddClaimed(Request request, string instance, string track, string reward)
    {
        string userId = request.Player.UserId;
        HashSet<string> claimed = GetClaimed(request.Data, instance, track, userId);
        claimed.Add(reward);
        request.Data.Change(
            "update event_score set claimed = @claimed where instance = @instance and track = @track and userid = @userId",
            new { claimed = JsonSerializer.Serialize(claimed), instance, track, userId });
    }

    public void Add(Request request, ProgressionComponent track, long points) => request.Data.Change(ADD, new
    {
        instance = tables.Events.Get(track.EventID)!.InstanceID,
        track = track.ID,
        userId = request.Player.UserId,
        points,
        alliance = request.Player.AllianceId,
        now = request.Now,
    });
}
