/*
 * Plays a run of numbered random battles through Workers, prints the arguments and first faults of
 * each round that has any, and returns 1 if there was such a round.
 */
using Ironvale.Bench.Drawing;
using Ironvale.Game.Developer;

namespace Ironvale.Bench.Battle;

/// <summary>Plays many random battles with their replays, and prints each one that has a fault.</summary>
internal static class SoakRun
{
    private const int SHOWN_FAULTS = 5;

    public static int Run(Options options)
    {
        // Numbers run upwards from --first: 7 with three battles plays 7, 8 and 9.
        if (Workers.IsWorker(options))
            return Workers.Work(options, () => Enumerable.Range(options.GetNumber("first", 1), options.Frames), SoakRound.Play);

        int played = 0, failed = 0;
        foreach (SoakRound round in Workers.Collect<SoakRound>(options))
        {
            played++;
            if (round.Faults.Length == 0)
                continue;
            failed++;
            // This line counts all faults of the round, even where only the first few follow.
            Console.WriteLine($"Round {round.Number}, {round.Faults.Length} faults: {round.Arguments}");
            foreach (string fault in round.Faults.Take(SHOWN_FAULTS))
                Console.WriteLine("    " + fault);
        }

        Console.WriteLine($"{played} battles with their replays, {failed} with faults");
        return failed > 0 ? 1 : 0;
    }
}
