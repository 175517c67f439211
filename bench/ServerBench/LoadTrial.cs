/*
 * Runs a standalone server, logs in a crowd of players from separate loopback addresses and
 * reduces their request delays to a few figures. Run waits for every login before it starts the
 * one clock that all Play loops share, so warm-up and end fall at the same moment for everyone.
 * Each loop fills a list of its own, which needs no locking, and Run merges and sorts the lists
 * after the last loop has ended.
 */
using System.Diagnostics;

namespace Ironvale.ServerBench;

/// <summary>Measures latency and resource use with many players who each send one request per second.</summary>
public static class LoadTrial
{
    private static readonly TimeSpan s_Interval = TimeSpan.FromSeconds(1);

    /// <summary>Time for the JIT compiler to warm up; not measured.</summary>
    private static readonly TimeSpan s_WarmUp = TimeSpan.FromSeconds(5);

    private static readonly (string Path, object? Body)[] s_Actions =
    [
        (Routes.USER_BASE_PROCESS_STOLEN_RESOURCE, null),
        (Routes.USER_KEEP_ALIVE, null),
        (Routes.STORE_GET_LIST, new { dev_current_ts = 0 }),
        (Routes.UNIT_LVL_UP, new { coreid = "Troop_Deckhand", instantBuild = 0 }),
        (Routes.STORE_PURCHASE_ITEM, new { id = "Box" }),
        (Routes.USER_BASE_MOVE_BUILDING, new { id = 1, x = 3f, z = -17f }),
        (Routes.MAIL_GET_MAILS, null),
        (Routes.ALLIANCE_GET_ALLIANCE_INFO, new { allianceid = 1 }),
    ];

    public sealed record Result(int Requests, double Median, double P99, double Longest, double Megabytes);

    public static async Task<Result> Run(int players, TimeSpan duration)
    {
        using var server = new ServerProcess("{}");
        server.Start();
        ScriptedPlayer[] crowd = [.. Enumerable.Range(0, players).Select(i => new ScriptedPlayer(server.Address, home: new Household(i)))];
        await Parallel.ForEachAsync(crowd, async (player, _) => await player.Login());

        var time = Stopwatch.StartNew();
        List<double>[] delays = await Task.WhenAll(crowd.Select((player, i) => Play(player, i, time, duration)));
        double[] sorted = [.. delays.SelectMany(list => list).Order()];
        double memory = server.Memory / 1e6;
        foreach (ScriptedPlayer player in crowd)
            player.Dispose();
        // Needs at least one measured request, since the indexes assume a non-empty array. With
        // 4000 delays the median is at index 2000 and p99 at index 3960.
        return new Result(sorted.Length, sorted[sorted.Length / 2], sorted[sorted.Length * 99 / 100], sorted[^1], memory);
    }

    /// <summary>The players' requests are staggered, as they would be in practice.</summary>
    private static async Task<List<double>> Play(ScriptedPlayer player, int index, Stopwatch time, TimeSpan duration)
    {
        // The index as seed gives a player the same starting offset and order of actions in every
        // run.
        var random = new Random(index);
        var delays = new List<double>();
        await Task.Delay(s_Interval * random.NextDouble());
        while (time.Elapsed < s_WarmUp + duration)
        {
            (string path, object? body) = s_Actions[random.Next(s_Actions.Length)];
            await player.Send(path, body);
            // A request sent during the warm-up still counts if it ends afterwards.
            if (time.Elapsed > s_WarmUp)
                delays.Add(player.LastDelay.TotalMilliseconds);
            // Subtracting the delay keeps the pace: after a reply in 300 ms the wait is 700 ms. A
            // request longer than a second is followed at once, because Task.Delay does not accept
            // negative spans in general.
            await Task.Delay(s_Interval - player.LastDelay < TimeSpan.Zero ? TimeSpan.Zero : s_Interval - player.LastDelay);
        }

        return delays;
    }
}
