/*
 * Runs one automatic battle in each chosen camp with a BodyMeter attached, and prints its counts
 * as a table with a line of sums. Workers do the fighting through Watch, while the other side
 * gathers the outcomes and prints them. The camps are those of the option "camps", or else all
 * that FightSeries lists.
 */
using Ironvale.Bench.Drawing;
using Ironvale.Game.Developer;

namespace Ironvale.Bench.Battle;

/// <summary>Shows in which camps anything is drawn within a building or a vehicle, and how often a figure leaps aside.</summary>
internal static class BodyRun
{
    public static int Run(Options options)
    {
        if (Workers.IsWorker(options))
            return Workers.Work(options, () => ListCamps(options), (series, row) => Watch(series, row, options));

        // Sorting by name makes the table independent of the order in which the workers deliver.
        Outcome[] outcomes = [.. Workers.Collect<Outcome>(options).OrderBy(static outcome => outcome.Row, StringComparer.Ordinal)];
        Console.WriteLine($"{"",-12} {"figures",7} {"in buildings",12} {"people in vehicles",18} {"vehicles in vehicles",20} {"leaps",5}");
        foreach (Outcome outcome in outcomes)
            Print(outcome.Row, outcome.Bodies);
        BodyMeter.Figures[] all = [.. outcomes.Select(static outcome => outcome.Bodies)];
        // The counts can be summed, but the texts of the commonest faults cannot, so the last line
        // leaves them empty.
        Print("all", new BodyMeter.Figures(
            all.Sum(static one => one.Count), all.Sum(static one => one.InBuildings), all.Sum(static one => one.PeopleInVehicles),
            all.Sum(static one => one.VehiclesInVehicles), all.Sum(static one => one.Leaps), ""));
        return 0;
    }

    /// <summary>
    /// Unlike in BalanceRun, the names here are taken as they are given, not searched for as parts
    /// of camp names.
    /// </summary>
    private static IEnumerable<string> ListCamps(Options options) =>
        options["camps"]?.Split(',') ?? FightSeries.GetCamps().Select(static camp => camp.m_ID);

    private static Outcome Watch(FightSeries series, string row, Options options)
    {
        FigureLook.WorksHeadless = true;
        Fight fight = series.Start(new FightOptions { Row = row, Seed = options.GetNumber("seed", 1), Auto = true, Sensible = true });
        fight.Object.Add<AttackCamera>();
        // Attached before the fight runs, so that it sees the frames from the start of the battle.
        var bodies = fight.Object.Add<BodyMeter>();
        HeadlessFight.Run(fight);
        return new Outcome(row, bodies.GetFigures());
    }

    private static void Print(string name, BodyMeter.Figures bodies) => Console.WriteLine(
        $"{name,-12} {bodies.Count,7} {bodies.InBuildings,12} {bodies.PeopleInVehicles,18} {bodies.VehiclesInVehicles,20} {bodies.Leaps,5}  {bodies.Most}");

    internal sealed record Outcome(string Row, BodyMeter.Figures Bodies);
}
