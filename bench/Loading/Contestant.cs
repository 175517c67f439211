/*
 * Collects the readings of one work tree over several rounds and prints their medians. Play must
 * have succeeded at least once before Print, which takes the number of rows from the first round.
 * Player data lives in a temporary folder that Dispose removes.
 */
using System.Globalization;

namespace Ironvale.Bench.Loading;

/// <summary>A built game and what was measured of it. Every round begins with a new player, who returns once.</summary>
internal sealed class Contestant(string tree) : IDisposable
{
    /// <summary>In the order of the walk.</summary>
    private static readonly string[] s_Waits = ["second start", "base to map", "map to scouting", "scouting to battle", "battle to map", "map to base"];

    private readonly DirectoryInfo m_Folder = Directory.CreateTempSubdirectory("ironvale-loading-");
    private readonly List<Reading[]> m_Rounds = [];

    public void Play()
    {
        string player = Path.Combine(m_Folder.FullName, "player");
        var run = new GameRun(tree, player);
        // The second walk reuses the data folder that the first one filled, which makes it a
        // returning player's start. A round is stored only if both walks succeed.
        m_Rounds.Add([.. run.Walk("FirstStart", "first start"), .. run.Walk("Round", s_Waits)]);
        Directory.Delete(player, recursive: true);
    }

    /// <summary>Prints the median of each reading.</summary>
    public void Print()
    {
        Console.WriteLine(tree);
        for (int i = 0; i < m_Rounds[0].Length; i++)
        {
            // Readings are matched by position, so each round must list the same waits in the same
            // order.
            Reading[] readings = [.. m_Rounds.Select(round => round[i])];
            Console.WriteLine(string.Create(
                CultureInfo.InvariantCulture,
                $"  {readings[0].Name,-22} {Median(readings, static one => one.Seconds),5:F1} s "
                + $"{Median(readings, static one => one.Work),6:F1} s of all cores {Median(readings, static one => one.Megabytes),5:F0} MB"));
        }
    }

    public void Dispose() => m_Folder.Delete(recursive: true);

    /// <summary>
    /// With an even count this takes the upper of the middle two: the third smallest of four.
    /// </summary>
    private static double Median(Reading[] readings, Func<Reading, double> value) => readings.Select(value).Order().ElementAt(readings.Length / 2);
}
