/*
 * Runs both programs in alternating rounds and compares the lowest CPU cost per frame that each
 * reached. Run builds the two command lines, Measure starts each command twice with different
 * frame counts, and Draw reads a child's CPU time whenever it prints a timing line. The exit code
 * carries the verdict.
 */
using System.Diagnostics;
using System.Globalization;

namespace Ironvale.Bench.Drawing;

/// <summary>
/// Runs this program and another one alternately and compares their total CPU time per frame. Both must print a line containing " ms" after
/// loading and another after drawing. The first frames are not counted.
/// </summary>
internal static class Comparison
{
    private const int ROUNDS = 2, WARM_UP = 60;

    public static int Run(string beside, string folder, string scene, int frames, string[] arguments)
    {
        // Skips scene and frame count and stops before --beside, so that the child draws instead
        // of comparing again: "Stage 90 --quality Low --beside …" leaves "--quality Low".
        string[] own = [.. arguments.TakeWhile(static argument => argument != "--beside").Skip(2)];
        var mine = new List<double>();
        var others = new List<double>();
        for (int round = 0; round < ROUNDS; round++)
        {
            mine.Add(Measure(count => [Environment.ProcessPath!, .. Self(), scene, count, .. own], ".", frames));
            others.Add(Measure(count => string.Format(CultureInfo.InvariantCulture, beside, count).Split(' '), folder, frames));
            Console.WriteLine(string.Create(
                CultureInfo.InvariantCulture, $"round {round + 1}: {scene} {mine[^1]:F1} ms CPU per frame, the other program {others[^1]:F1} ms"));
        }

        // Above 1 means this program is cheaper: 12 ms against 8 ms gives 1.5 and exit code 0;
        // below 1 gives 2.
        double share = others.Min() / mine.Min();
        Console.WriteLine(string.Create(
            CultureInfo.InvariantCulture,
            $"{scene} {string.Join(' ', own)} against \"{beside}\": {mine.Min():F1} ms against {others.Min():F1} ms, "
            + $"{share:F2} times as many frames for the same CPU time"));
        return share >= 1 ? 0 : 2;
    }

    /// <summary>The program may have been started through its own executable or through dotnet.</summary>
    private static string[] Self() =>
        Path.GetFileNameWithoutExtension(Environment.ProcessPath) == "dotnet" ? [typeof(Comparison).Assembly.Location] : [];

    /// <summary>
    /// Subtracting the short run cancels the warm-up: for 90 frames, the cost of 150 minus that of
    /// 60, divided by 90.
    /// </summary>
    private static double Measure(Func<string, string[]> command, string folder, int frames) =>
        (Draw(command($"{WARM_UP + frames}"), folder) - Draw(command($"{WARM_UP}"), folder)).TotalMilliseconds / frames;

    private static TimeSpan Draw(string[] command, string folder)
    {
        using Process process = Process.Start(new ProcessStartInfo(command[0], command[1..])
        {
            WorkingDirectory = folder,
            RedirectStandardOutput = true,
            RedirectStandardError = true,
        })!;
        // Unread error output could fill its pipe and block the child.
        process.BeginErrorReadLine();
        var worked = new List<TimeSpan>();
        while (process.StandardOutput.ReadLine() is { } line)
        {
            if (line.Contains(" ms", StringComparison.Ordinal))
                worked.Add(process.TotalProcessorTime);
        }

        process.WaitForExit();
        // Needs two timing lines; with fewer, the index throws.
        return worked[^1] - worked[^2];
    }
}
