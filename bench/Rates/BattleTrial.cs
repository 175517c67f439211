using Ironvale.Bench.Battle;
using Ironvale.Bench.Drawing;
using Ironvale.Game.Developer;

namespace Ironvale.Bench.Rates;

/// <summary>Plays the same battles at each frame rate.</summary>
internal static class BattleTrial
{
    /// <summary>The squads are so many levels above the camp, because battles that run out of time would all be equally long.</summary>
    private const int LEVELS = 4;

    public static int Work(Options options, int[] rates) => Workers.Work(options, () => List(options, rates), Play);

    /// <returns>The mean length at each frame rate, in seconds.</returns>
    public static double[] Run(Options options, int[] rates)
    {
        Outcome[] outcomes = [.. Workers.Collect<Outcome>(options)];
        return Array.ConvertAll(rates, rate => outcomes.Where(outcome => outcome.Rate == rate).Average(static outcome => (double)outcome.Seconds));
    }

    /// <summary>Another camp and squad each time: with the same ones, one early difference would decide all.</summary>
    private static IEnumerable<(int Rate, FightOptions Battle)> List(Options options, int[] rates)
    {
        PveMapData[] camps = FightSeries.GetCamps();
        return
            from seed in Enumerable.Range(0, options.Frames)
            let battle = new FightOptions { Row = camps[seed % camps.Length].m_ID, Seed = seed, Sensible = true }
            let prepared = FightSeries.ChooseCards(battle, LEVELS, new SuitableCards(new Rng(seed)))
            from rate in rates
            select (rate, prepared);
    }

    private static Outcome Play(FightSeries series, (int Rate, FightOptions Battle) next) =>
        new(next.Rate, HeadlessFight.Run(series.Start(next.Battle), 1.0 / next.Rate).Seconds);

    private sealed record Outcome(int Rate, float Seconds);
}
