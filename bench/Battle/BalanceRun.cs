using System.Globalization;
using Ironvale.Bench.Drawing;
using Ironvale.Game.Developer;

namespace Ironvale.Bench.Battle;

/// <summary>Lets the scripted attacker fight every camp over several seeds, and prints a table of the camps and one of the cards.</summary>
internal static class BalanceRun
{
    public static int Run(Options options)
    {
        if (Workers.IsWorker(options))
            return Workers.Work(options, () => ListBattles(options), Play);

        CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
        Outcome[] outcomes = [.. Workers.Collect<Outcome>(options)];
        PrintCamps(outcomes);
        PrintCards(outcomes);
        return outcomes.Any(static outcome => outcome.Result.Errors > 0) ? 1 : 0;
    }

    private static IEnumerable<FightOptions> ListBattles(Options options) =>
        from row in ListRows(options)
        from seed in Enumerable.Range(1, options.Frames)
        let battle = new FightOptions { Row = row, Seed = seed, Rank = options.GetNumber("rank", RankupData.NO_RANK) }
        let mixer = options["squads"] == "random" ? new Rng(NameId.Of(row) ^ seed) : null
        select FightSeries.ChooseCards(battle, options.GetNumber("levels", 0), mixer);

    private static IEnumerable<string> ListRows(Options options) => options["rivals"] is { } rivals
        ? GeneratedBase.All.Select(static generated => generated.Name).Where(name => rivals.Split(',').Any(name.Contains))
        : FightSeries.GetCamps(Enum.Parse<PveMapType>(options["type"] ?? nameof(PveMapType.Campaign)))
            .Select(static camp => camp.m_ID).Where(id => options["camps"]?.Split(',').Any(id.Contains) != false);

    private static Outcome Play(FightSeries series, FightOptions options)
    {
        Fight fight = series.Start(options);
        var tally = fight.Object.Add<CardTally>();
        return new Outcome(options.Row, options.Seed!.Value, HeadlessFight.Run(fight), tally.GetScores());
    }

    private static void PrintCamps(Outcome[] outcomes)
    {
        Console.WriteLine($"{"camp",-12} {"stars",5} {"seconds",8} {"errors",7}   stars/seconds/ending by seed");
        foreach (IGrouping<string, Outcome> camp in outcomes.GroupBy(static outcome => outcome.Camp).OrderBy(static camp => camp.Key))
        {
            FightResult[] results = [.. camp.OrderBy(static outcome => outcome.Seed).Select(static outcome => outcome.Result)];
            Console.WriteLine($"{camp.Key,-12} {results.Average(static result => result.Stars),5:F1} "
                + $"{results.Average(static result => result.Seconds),8:F0} {results.Sum(static result => result.Errors),7}   "
                + string.Join("  ", results.Select(static result => $"{result.Stars}/{result.Seconds:F0}/{result.Ended}")));
        }
    }

    /// <summary>
    /// The plain figures grow with the level of the camps that a card was played in. Its worth does not: that is its damage and healing
    /// for a point or cast, as a multiple of what the squads of the same battle did for a point.
    /// </summary>
    private static void PrintCards(Outcome[] outcomes)
    {
        var cards =
            from outcome in outcomes
            let squads = outcome.Cards.Where(static score => !score.IsSpell)
            let usual = squads.Sum(static score => score.Damage + score.Healing) / Math.Max(squads.Sum(static score => score.Spent), 1)
            from score in outcome.Cards
            let spent = Math.Max(score.Spent, 1)
            let unit = score.IsSpell ? "cast" : score.Spent > 0 ? "point" : "battle"
            let worth = (score.Damage + score.Healing) / spent / Math.Max(usual, 1)
            group (Damage: score.Damage / spent, Healing: score.Healing / spent, Worth: worth) by (unit, score.Card) into card
            orderby card.Key.unit descending, card.Average(static battle => battle.Worth) descending
            select card;

        Console.WriteLine($"\n{"card",-24} {"battles",7} {"damage",8} {"healing",8} {"worth",6} {"least",6} {"most",6}");
        foreach (var card in cards)
        {
            float[] worth = [.. card.Select(static battle => battle.Worth)];
            Console.WriteLine($"{card.Key.Card,-24} {worth.Length,7} {card.Average(static battle => battle.Damage),8:F0} "
                + $"{card.Average(static battle => battle.Healing),8:F0} {worth.Average(),6:F2} {worth.Min(),6:F2} {worth.Max(),6:F2}"
                + $"  per {card.Key.unit}");
        }
    }

    private sealed record Outcome(string Camp, int Seed, FightResult Result, CardScore[] Cards);
}
