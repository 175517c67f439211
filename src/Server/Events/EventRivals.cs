using System.Text.Json;
using static Ironvale.Server.Durations;

namespace Ironvale.Server;

/// <summary>Lets the simulated players score on the tracks of events: each plays once a day, most a little and a few a lot.</summary>
internal sealed class EventRivals(DesignTables tables, EventScores scores, WorldSeed seed) : IWorldActivity
{
    /// <summary>The share of a track's last reward that the median rival reaches.</summary>
    private const double MEDIAN_SHARE = 0.4;

    /// <summary>How many places in the order of trophies a rival's form can make up, so that boards differ from event to event.</summary>
    private const double FORM = SimulatedPlayer.COUNT / 4.0;

    /// <summary>The share of the rivals who reach the last reward.</summary>
    private const double FINISHERS = 0.03;

    /// <summary>Rivals stop early, so that their last points are on the board before it freezes.</summary>
    private const int QUIET_END = HOUR;

    /// <summary>New points go to the alliance that the rival is in now, as those of real players do.</summary>
    private const string SCORE = """
        insert into event_contribution
        select @instance, @track, p.alliance_id, p.userid, due.value - coalesce(s.points, 0), @now
        from json_each(@points) due join player p on p.userid = due.key
        left join event_score s on s.instance = @instance and s.track = @track and s.userid = p.userid
        where p.alliance_id is not null and due.value > coalesce(s.points, 0)
        on conflict do update set points = points + excluded.points, updated = excluded.updated;

        insert into event_score (instance, track, userid, points, updated)
        select @instance, @track, p.userid, due.value, @now
        from json_each(@points) due join player p on p.userid = due.key where due.value > 0
        on conflict do update set points = excluded.points, updated = excluded.updated where excluded.points > points
        """;

    private static readonly double s_Spread = Math.Log(1 / MEDIAN_SHARE) / Math.Log((1 - FINISHERS) / FINISHERS);

    public int Interval => 5 * MINUTE;

    public void Tick(Transaction data, long now)
    {
        foreach (EventData run in scores.GetRunning(now))
        {
            long sinceStart = now - UnixTime.ToSeconds(run.StartDateTime);
            foreach (ProgressionComponent track in tables.ProgressionComponents.ByEventID(run.ID))
                Score(data, run.InstanceID, track, sinceStart - track.StartSeconds, now);
        }
    }

    /// <summary>Completes the board of a past run, whose end the server may not have been running for.</summary>
    public void Finish(Transaction data, string instance, ProgressionComponent track, long now) =>
        Score(data, instance, track, track.EndSeconds, now);

    /// <summary>A log-logistic curve through the median and the last of the finishers.</summary>
    private static double GetActivity(double percentile) => MEDIAN_SHARE * Math.Pow(percentile / (1 - percentile), s_Spread);

    /// <summary>The share of a rival's daily sessions that have been played.</summary>
    private static double GetProgress(Chance habit, long elapsed, int duration)
    {
        int first = habit.Between(0, Math.Min(DAY, duration) - 1);
        long sessions = (duration - 1 - first) / DAY + 1;
        return elapsed < first ? 0 : Math.Min(1, ((elapsed - first) / DAY + 1) / (double)sessions);
    }

    private void Score(Transaction data, string instance, ProgressionComponent track, long elapsed, long now)
    {
        if (elapsed < 0 || tables.ProgressionRewards.GetFinalReward(track.ID) is not { } last)
            return;

        Chance chance = seed.Get(data)["event"][instance][track.ID];
        int duration = Math.Max(1, track.EndSeconds - track.StartSeconds - QUIET_END);
        // Whoever plays a lot has trophies, too. A board leads to profiles, which show how often somebody has ever won.
        SimulatedPlayer[] rivals =
        [
            .. Enumerable.Range(1, SimulatedPlayer.COUNT).OrderBy(number => number + chance["form"][number].Between(0, FORM))
                .Select(number => new SimulatedPlayer(number, chance["habit"][number]))
                .Where(rival => track.MatchesFaction(rival.Faction)),
        ];
        var points = rivals.Index().ToDictionary(
            rival => rival.Item.UserId,
            rival => (long)(last.PointsRequired * GetActivity((rival.Index + 0.5) / rivals.Length)
                * GetProgress(rival.Item.Chance, elapsed, duration)));
        data.Change(SCORE, new { instance, track = track.ID, points = JsonSerializer.Serialize(points), now });
    }
}
