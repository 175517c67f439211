using System.Globalization;
using Ironvale.Bench.Drawing;
using Ironvale.Game.Developer;

namespace Ironvale.Bench.Battle;

/// <summary>Takes a picture of a battle every few seconds, from the scouting view to the rewards.</summary>
internal static class FilmRun
{
    /// <summary>Shown after the battle: the cheers, the result and the crate.</summary>
    private const double AFTERMATH = 30;

    /// <summary>Drawing takes long without a graphics card, so frames are drawn only shortly before each picture.</summary>
    private const double WARM_UP = .15;

    public static int Run(Options options)
    {
        string folder = options["to"] ?? ".";
        double interval = options.GetSeconds("every", 5);
        string name = "000." + new string('0', Math.Max(((decimal)interval).Scale, (byte)1));
        Directory.CreateDirectory(folder);
        Fight fight = FilmedFight.Begin(options, new FightOptions { Rank = options.GetNumber("rank", 0), Levels = options.GetNumber("levels", 0) });
        var crowding = new CrowdingMeter();
        double elapsed = 0, next = options.GetSeconds("from", 1), end = double.PositiveInfinity, last = options.GetSeconds("until", int.MaxValue);
        while (elapsed < Math.Min(end, last) && fight.Errors == 0 && !Host.Quitting)
        {
            WebTransfer.WaitForAll();
            if (double.IsPositiveInfinity(end) && !fight.IsFighting)
            {
                if (fight.Result != null)
                    end = elapsed + AFTERMATH;
                Thread.Sleep(1);
                Host.Step(0);
                continue;
            }

            bool isDrawn = elapsed >= next - WARM_UP;
            if (elapsed >= next)
            {
                Display.Capture(Path.Combine(folder, elapsed.ToString(name, CultureInfo.InvariantCulture) + ".png"));
                next += interval;
            }

            FilmedFight.Step(isDrawn);
            elapsed += FilmedFight.STEP;
            if (!fight.IsOver)
                crowding.Look(elapsed);
        }

        Console.WriteLine($"{crowding.Total}; {crowding.Faults}");
        return fight.Errors > 0 ? 1 : 0;
    }
}
