/*
 * Plays camps without a window and reports how much of their figures is hidden. Run serves two
 * roles: a worker lists the camps and hands each to Watch, while the collecting side only gathers
 * outcomes, ranks them and prints them. Watch adds an Observer to the fight's object, which feeds
 * a CrowdingMeter after the frames, and the meter's readings go into the Outcome.
 */
using System.Globalization;
using Ironvale.Bench.Drawing;
using Ironvale.Game.Developer;

namespace Ironvale.Bench.Battle;

/// <summary>Plays the camps without a window, and shows how many figures would be drawn over or within each other, buildings and vehicles.</summary>
internal static class CrowdingRun
{
    private const int WIDTH = 1280, HEIGHT = 720;

    public static int Run(Options options)
    {
        if (Workers.IsWorker(options))
            return Workers.Work(options, () => ListCamps(options), (series, camp) => Watch(series, camp, options));

        // The interpolated lines below format with the current culture, so this must come before
        // the first of them.
        CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
        Outcome[] outcomes = [.. Workers.Collect<Outcome>(options).OrderByDescending(static outcome => Severity(outcome.Crowding))];
        foreach (Outcome outcome in outcomes)
        {
            Console.WriteLine($"{outcome.Camp,-10} {Severity(outcome.Crowding),6:P1} hidden, "
                + $"the most touch at {outcome.WorstSecond:000.0} s: {outcome.MostTouching}  {outcome.Result}  {outcome.Faults}");
        }

        // Adds up the crowding itself rather than averaging the severities, starting from the
        // default value, which also stands if there are no outcomes.
        Console.WriteLine(outcomes.Aggregate(default(Crowding), static (sum, outcome) => sum + outcome.Crowding));
        return outcomes.Any(static outcome => outcome.Result.Errors > 0) ? 1 : 0;
    }

    /// <summary>
    /// The lower bound of 1 keeps a camp in which nothing was drawn from dividing by zero.
    /// </summary>
    private static float Severity(Crowding crowding) => crowding.Hidden / Math.Max(crowding.Drawn, 1);

    /// <summary>
    /// Without the option the comparison is null != false, so all camps stay. With "B03,B1", an id
    /// stays if it contains either part.
    /// </summary>
    private static IEnumerable<string> ListCamps(Options options) =>
        FightSeries.GetCamps().Select(static camp => camp.m_ID).Where(id => options["camps"]?.Split(',').Any(id.Contains) != false);

    private static Outcome Watch(FightSeries series, string camp, Options options)
    {
        Display.Resize(WIDTH, HEIGHT);
        FigureLook.WorksHeadless = true;
        Fight fight = series.Start(new FightOptions { Row = camp, Seed = options.GetNumber("seed", 1), Auto = true, Sensible = true });
        fight.Object.Add<AttackCamera>();
        Observer observer = fight.Object.Add<Observer>();
        // The observer must be in place by now, as its meter is read right after the run.
        FightResult result = HeadlessFight.Run(fight);
        return new Outcome(camp, result with { LogicMs = 0 }, observer.Meter.Total, observer.Meter.Worst.Second, observer.Meter.Worst.Touched,
            observer.Meter.Faults);
    }

    internal sealed record Outcome(string Camp, FightResult Result, Crowding Crowding, double WorstSecond, int MostTouching, string Faults);

    private sealed class Observer : Behaviour
    {
        private double m_Elapsed;

        public CrowdingMeter Meter { get; } = new();

        /// <summary>After the figures have been placed.</summary>
        public override int Order => 1000;

        protected override void AfterFrame() => Meter.Look(m_Elapsed += Time.Step);
    }
}
