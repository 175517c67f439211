using System.Collections.Concurrent;
using System.Diagnostics;
using System.Text.Json;
using Ironvale.Bench.Drawing;
using Ironvale.Game.Developer;

namespace Ironvale.Bench.Battle;

/// <summary>Shares numbered battles among copies of this program, because a process can run only one game.</summary>
internal static class Workers
{
    /// <summary>Separates results from the game's log in a worker's output.</summary>
    private const string RESULT = "@result ";

    public static bool IsWorker(Options options) => options["worker"] != null;

    /// <summary>Starts the workers with this program's arguments, and returns their results as they arrive.</summary>
    /// <exception cref="InvalidOperationException">A worker crashed; thrown after all results.</exception>
    public static IEnumerable<T> Collect<T>(Options options)
    {
        using var results = new BlockingCollection<T>();
        Task all = Task.WhenAll(Enumerable.Range(0, CountJobs(options)).Select(worker => Task.Run(() => Read(worker, results))));
        all.ContinueWith(_ => results.CompleteAdding(), TaskScheduler.Default);
        foreach (T result in results.GetConsumingEnumerable())
            yield return result;
        all.GetAwaiter().GetResult();
    }

    /// <summary>Plays this worker's share of the cases, which are listed once the design tables can be read.</summary>
    public static int Work<TCase, TResult>(Options options, Func<IEnumerable<TCase>> list, Func<FightSeries, TCase, TResult> play)
    {
        using var host = new BenchHost(new HostOptions { Headless = true, QuietConsole = true });
        var series = new FightSeries();
        foreach (TCase next in list().Where((_, index) => index % CountJobs(options) == options.GetNumber("worker", 0)))
            Console.WriteLine(RESULT + JsonSerializer.Serialize(play(series, next)));
        return 0;
    }

    private static int CountJobs(Options options) => options.GetNumber("jobs", Math.Max(Environment.ProcessorCount / 2, 1));

    private static void Read<T>(int worker, BlockingCollection<T> results)
    {
        string[] command = Environment.GetCommandLineArgs();
        bool isStartedByDotnet = Path.GetFileNameWithoutExtension(Environment.ProcessPath) == "dotnet";
        string[] arguments = [.. command.Skip(isStartedByDotnet ? 0 : 1), "--worker", $"{worker}"];
        using Process process = Process.Start(new ProcessStartInfo(Environment.ProcessPath!, arguments) { RedirectStandardOutput = true })!;
        while (process.StandardOutput.ReadLine() is { } line)
        {
            if (line.StartsWith(RESULT, StringComparison.Ordinal))
                results.Add(JsonSerializer.Deserialize<T>(line[RESULT.Length..])!);
        }

        process.WaitForExit();
        if (process.ExitCode != 0)
            throw new InvalidOperationException($"Worker {worker} ended with code {process.ExitCode}");
    }
}
