/*
 * Splits the requested minutes into sessions, each with its own seed and its own Monkey, and adds
 * up their results. Run creates the sessions one after the other, and the private Play reports on
 * each in short stretches and turns a PlayFault into a line of the report. A fault ends only its
 * own session, and what was played until then still counts.
 */
using Ironvale.Bench.Drawing;

namespace Ironvale.Bench.Play;

/// <summary>Plays sessions with consecutive seeds, and prints their faults, the memory in use and what was reached.</summary>
internal static class MonkeyRun
{
    private const int MINUTES_PER_REPORT = 5;

    public static int Run(Options options, TextWriter report)
    {
        // Options.Frames counts minutes here. A request of 50 with sessions of 15 gives three
        // seeds, and the remaining 5 minutes are not played.
        int minutes = Math.Min(options.Frames, options.GetNumber("session", 15));
        int faults = 0, actions = 0;
        TimeSpan played = TimeSpan.Zero;
        SortedSet<string> reached = [], pressed = [];
        foreach (int seed in Enumerable.Range(options.GetNumber("seed", 1), options.Frames / minutes))
        {
            using var monkey = new Monkey(seed);
            faults += Play(monkey, seed, minutes, report) ? 0 : 1;
            played += monkey.Played;
            actions += monkey.ActionCount;
            reached.UnionWith(monkey.Reached);
            pressed.UnionWith(monkey.Pressed);
        }

        Console.WriteLine($"[Monkey] Pressed:\n{string.Join('\n', pressed)}");
        report.WriteLine($"Reached: {string.Join(", ", reached)}");
        report.WriteLine($"{played.TotalMinutes:F0} minutes, {actions} actions on {pressed.Count} different things, {faults} faults");
        // One fault is enough for the result 1.
        return faults > 0 ? 1 : 0;
    }

    private static bool Play(Monkey monkey, int seed, int minutes, TextWriter report)
    {
        try
        {
            // A session of 12 minutes is played as 5, 5 and 2, with a measurement of the memory
            // after each.
            for (int left = minutes; left > 0; left -= MINUTES_PER_REPORT)
            {
                monkey.Play(TimeSpan.FromMinutes(Math.Min(left, MINUTES_PER_REPORT)));
                report.WriteLine($"Seed {seed} ({monkey.Account}) after {monkey.Played.TotalMinutes:F0} minutes, "
                    + $"in {GameFlowManager.GetMode()}: {MemoryUse.Measure()}");
            }

            return true;
        }
        catch (PlayFault fault)
        {
            report.WriteLine($"FAULT: {fault.Message}\n");
            return false;
        }
    }
}
