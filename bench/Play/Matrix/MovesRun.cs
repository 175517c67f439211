using Ironvale.Bench.Drawing;

namespace Ironvale.Bench.Play;

/// <summary>Drags buildings to random places. What the game accepts, the server must accept, and no building may end up where it can't stand.</summary>
internal sealed class MovesRun(Options options, TextWriter report)
{
    /// <summary>In metres; everything within is in view.</summary>
    private const int REACH = 12;

    public int Run()
    {
        int seed = options.GetNumber("seed", 1), faults = 0;
        var dice = new Random(seed);
        using var tester = new Tester(seed);
        for (int move = 0; move < options.Frames; move++)
        {
            if (PlayFault.Find(() => Move(tester, dice)) is not { } fault)
                continue;
            faults++;
            report.WriteLine($"FAULT in move {move}: {fault}");
            tester.StartOver();
        }

        report.WriteLine($"{options.Frames} moves, {faults} faults");
        return faults > 0 ? 1 : 0;
    }

    private static void Move(Tester tester, Random dice)
    {
        PlayerBuilding building = dice.GetItems(BaseSteps.Buildings.ToArray(), 1)[0];
        Vector3 from = building.GetPosition(), to = from + new Vector3(dice.Next(-REACH, REACH + 1), 0, dice.Next(-REACH, REACH + 1));
        Controls.Note($"{building} from {from} to {to}");
        tester.Controls.Select(building);
        Gestures.Drag(tester, Gestures.ToScreen(from), Gestures.ToScreen(to));
        tester.Controls.Settle();
        tester.CheckPlaces();
    }
}
