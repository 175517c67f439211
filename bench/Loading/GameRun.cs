using System.Diagnostics;

namespace Ironvale.Bench.Loading;

/// <summary>Starts a game, leads it through a walk and follows it by its log, so that it can be any version of the program.</summary>
internal sealed class GameRun(string tree, string data)
{
    private const string SHOWN = "[LoadingScreen] Show ", HIDDEN = "[LoadingScreen] Hide ", MEASURE = "[Walk] hold";

    /// <summary>The splash screen and the wait for the sign-in; the game never starts faster.</summary>
    private const double START_WAITS = 2.5 + 3;

    /// <param name="walk">The name of its file.</param>
    /// <param name="waits">A name for each time that the player waits, beginning with the start.</param>
    public List<Reading> Walk(string walk, params string[] waits)
    {
        string program = Path.GetFullPath(Path.Combine(tree, "src/Ironvale/bin/Release/net10.0/Ironvale.dll"));
        string file = Path.Combine(AppContext.BaseDirectory, walk + ".walk");
        using Process game = Process.Start(
            new ProcessStartInfo("dotnet", [program, "--data", data, "--skip-tutorial", "--seed", "1", "--shots", data, "--walk", file])
        {
            RedirectStandardInput = true,
            RedirectStandardOutput = true,
            RedirectStandardError = true,
        })!;
        string error = "";
        game.ErrorDataReceived += (_, line) => error = line.Data is { Length: > 0 } text ? text : error;
        game.BeginErrorReadLine();
        List<Reading> readings = Follow(game, waits);
        game.WaitForExit();
        return game.ExitCode == 0 ? readings : throw new InvalidOperationException($"The walk {walk} failed in {tree}: {error}");
    }

    private static List<Reading> Follow(Process game, string[] waits)
    {
        var readings = new List<Reading>();
        DateTime shown = game.StartTime;
        TimeSpan worked = TimeSpan.Zero;
        bool isStarting = true;
        while (game.StandardOutput.ReadLine() is { } line)
        {
            if (line.Contains(SHOWN, StringComparison.Ordinal) && !isStarting)
            {
                shown = DateTime.Now;
                worked = game.TotalProcessorTime;
            }
            else if (line.Contains(HIDDEN, StringComparison.Ordinal))
            {
                double seconds = (DateTime.Now - shown).TotalSeconds - (isStarting ? START_WAITS : 0);
                readings.Add(new Reading(waits[readings.Count], seconds, (game.TotalProcessorTime - worked).TotalSeconds, 0));
                isStarting = false;
            }
            else if (line.Contains(MEASURE, StringComparison.Ordinal))
            {
                game.Refresh();
                readings[^1] = readings[^1] with { Megabytes = game.WorkingSet64 / (double)(1 << 20) };
                game.StandardInput.WriteLine();
            }
        }

        return readings;
    }
}
