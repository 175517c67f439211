using System.Globalization;

namespace Ironvale.Bench.Loading;

/// <summary>A built game and what was measured of it. Every round starts from the same data: a new player who has seen the base once.</summary>
internal sealed class Contestant : IDisposable
{
    private readonly string m_Tree;
    private readonly DirectoryInfo m_Folder = Directory.CreateTempSubdirectory("ironvale-loading-");
    private readonly List<Reading[]> m_Rounds = [];

    public Contestant(string tree)
    {
        m_Tree = tree;
        new GameRun(tree, Player).Walk("FirstStart");
    }

    private string Player => Path.Combine(m_Folder.FullName, "player");

    public void Play()
    {
        string copy = Path.Combine(m_Folder.FullName, "round");
        Copy(Player, copy);
        m_Rounds.Add([.. new GameRun(m_Tree, copy).Walk("Round")]);
        Directory.Delete(copy, recursive: true);
    }

    /// <summary>Prints the median of each reading.</summary>
    public void Print()
    {
        Console.WriteLine(m_Tree);
        for (int i = 0; i < m_Rounds[0].Length; i++)
        {
            Reading[] readings = [.. m_Rounds.Select(round => round[i])];
            Console.WriteLine(string.Create(
                CultureInfo.InvariantCulture,
                $"  {readings[0].Name,-22} {Median(readings, static one => one.Seconds),5:F1} s "
                + $"{Median(readings, static one => one.Work),6:F1} s of all cores {Median(readings, static one => one.Megabytes),5:F0} MB"));
        }
    }

    public void Dispose() => m_Folder.Delete(recursive: true);

    private static double Median(Reading[] readings, Func<Reading, double> value) => readings.Select(value).Order().ElementAt(readings.Length / 2);

    private static void Copy(string from, string to)
    {
        Directory.CreateDirectory(to);
        foreach (string file in Directory.GetFiles(from))
            File.Copy(file, Path.Combine(to, Path.GetFileName(file)));
        foreach (string folder in Directory.GetDirectories(from))
            Copy(folder, Path.Combine(to, Path.GetFileName(folder)));
    }
}
