/*
 * Plays whole battles with the automatic camera and prints, for each and for all together, how
 * well the view followed the fighting. A worker runs Watch, which attaches the camera and two
 * meters to the fight and reads the meters once it is over. The collecting side sorts the
 * outcomes, prints a row for each, merges their figures into a last row and adds up the deeds.
 */
using System.Globalization;
using Ironvale.Bench.Drawing;
using Ironvale.Game.Developer;

namespace Ironvale.Bench.Battle;

/// <summary>Shows how much of the fighting the automatic view leaves under the HUD, in whole battles.</summary>
internal static class WatchRun
{
    private const string USUAL = "Camp_B03,Camp_B07,Camp_B10,Camp_B14,Camp_B19,Camp_S05,Camp_S08,Camp_S12,Camp_S16,Rival_B12_1";

    public static int Run(Options options)
    {
        // Names in --camps must be whole ids here, as each one goes unchanged to the fight as its
        // row.
        if (Workers.IsWorker(options))
            return Workers.Work(options, () => (options["camps"] ?? USUAL).Split(','), (series, row) => Watch(series, row, options));

        CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
        Outcome[] outcomes = [.. Workers.Collect<Outcome>(options).OrderBy(static outcome => outcome.Row, StringComparer.Ordinal)];
        // The titles must keep the order and widths of the columns in Print; "behind" has 7
        // because its value takes 5 and the unit 2 more.
        Console.WriteLine($"{"",-12} {"covered",7} {"cut",7} {"low",7} {"outside",7} {"flawed",6} {"squads",6} {"hero",6} "
            + $"{"home",6} {"guards",6} {"empty",6} {"m/s",5} {"turns",5} {"m",5} {"heads",5} {"up",5} {"off",5} {"sea",5} {"hq",5} {"next",5} "
            + $"{"behind",7} {"beyond",6} {"wasted",6} {"shakes",6} {"push",5}");
        foreach (Outcome outcome in outcomes)
            Print(outcome.Row, outcome.View, $"  {outcome.Result}");
        ViewQuality.Figures[] views = [.. outcomes.Select(static outcome => outcome.View)];
        // Covered, Cut, Low and Outside are summed because Print divides them by the summed
        // Fighting: 10 of 100 and 0 of 300 give 2.5%, not the mean of 5%. Averaged figures count a
        // short battle as much as a long one, and Push keeps the worst case. The arguments go by
        // position, so they must follow the order of the parameters of Figures.
        Print("all", new ViewQuality.Figures(
            views.Sum(static view => view.Fighting), views.Sum(static view => view.Covered), views.Sum(static view => view.Cut),
            views.Sum(static view => view.Low),
            views.Sum(static view => view.Outside),
            views.Average(static view => view.Flawed), views.Average(static view => view.SquadHidden),
            views.Average(static view => view.HeroHidden), views.Average(static view => view.HomeCovered),
            views.Average(static view => view.Guards), views.Average(static view => view.Empty), views.Average(static view => view.Pace),
            views.Sum(static view => view.Turns),
            views.Average(static view => view.Height), views.Average(static view => view.HeadOut), views.Average(static view => view.Up),
            views.Average(static view => view.Off), views.Average(static view => view.Sea), views.Average(static view => view.Home),
            views.Average(static view => view.Next), views.Sum(static view => view.Behind), views.Average(static view => view.Beyond),
            views.Average(static view => view.Wasted),
            views.Sum(static view => view.Trembles), views.Max(static view => view.Push)));
        // Aggregate without a start value throws on an empty sequence, as do Average and Max
        // above, so there must be at least one outcome.
        Console.WriteLine(outcomes.Select(static outcome => outcome.Deeds).Aggregate(static (sum, deeds) => sum + deeds));
        return outcomes.Any(static outcome => outcome.Result.Errors > 0) ? 1 : 0;
    }

    private static Outcome Watch(FightSeries series, string row, Options options)
    {
        int[] size = [.. (options["size"] ?? "1280x720").Split('x').Select(int.Parse)];
        Display.Resize(size[0], size[1]);
        FigureLook.WorksHeadless = true;
        Fight fight = series.Start(new FightOptions { Row = row, Seed = options.GetNumber("seed", 1), Auto = true, Sensible = true });
        fight.Object.Add<AttackCamera>();
        var view = fight.Object.Add<ViewQuality>();
        var deeds = fight.Object.Add<DeedMeter>();
        // Arguments are evaluated from left to right, so the fight is played out before the meters
        // are read; moving the result behind them in Outcome would read them too early. 1.0 keeps
        // the division out of integers, where 1 / 30 would be 0.
        return new Outcome(row, HeadlessFight.Run(fight, 1.0 / options.GetNumber("rate", 30)) with { LogicMs = 0 }, view.GetFigures(), deeds.Total);
    }

    private static void Print(string name, ViewQuality.Figures view, string rest = "")
    {
        // At least 1, so that a battle without any fighting does not divide by zero.
        float all = Math.Max(view.Fighting, 1);
        Console.WriteLine($"{name,-12} {view.Covered / all,7:P1} {view.Cut / all,7:P1} {view.Low / all,7:P1} {view.Outside / all,7:P1} "
            + $"{view.Flawed,6:P0} {view.SquadHidden,6:P0} {view.HeroHidden,6:P0} {view.HomeCovered,6:P0} "
            + $"{view.Guards,6:F2} {view.Empty,6:P0} {view.Pace,5:F2} {view.Turns,5} {view.Height,5:F1} "
            + $"{view.HeadOut,5:P0} {view.Up,5:P0} {view.Off,5:P0} {view.Sea,5:P0} {view.Home,5:P0} {view.Next,5:P0} "
            + $"{view.Behind,5:F1} s {view.Beyond,6:P0} {view.Wasted,6:P1} {view.Trembles,6} {view.Push,5:F1}{rest}");
    }

    internal sealed record Outcome(string Row, FightResult Result, ViewQuality.Figures View, DeedMeter.Figures Deeds);
}
