/*
 * Pits kinds of attackers against camps and sums up the results in tables. Run plays one of two
 * parts: a worker lists the battles and fights them with Play, while the other side collects the
 * outcomes and prints them. ListBattles crosses the rows with the kinds and seeds, and Play turns
 * each battle into an Outcome. CampTable and PrintCards work from these outcomes alone, so a
 * figure that a table needs must be stored there while the fight still exists.
 */
using System.Globalization;
using Ironvale.Bench.Drawing;
using Ironvale.Game.Developer;

namespace Ironvale.Bench.Battle;

/// <summary>Lets several kinds of attackers fight every camp over several seeds, and prints a table of the camps and one of the cards.</summary>
internal static class BalanceRun
{
    /// <summary>Each camp must be open to one of them.</summary>
    private const int SQUADS_TO_TRY = 10;

    public static int Run(Options options)
    {
        if (Workers.IsWorker(options))
            return Workers.Work(options, () => ListBattles(options), Play);

        // PrintCards formats with the current culture, so this keeps a decimal point in its
        // numbers on every machine.
        CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
        Outcome[] outcomes = [.. Workers.Collect<Outcome>(options)];
        CampTable.Print(outcomes);
        if (options["cards"] != null)
            PrintCards(outcomes);
        // One battle with errors is enough for the result 1, but the tables are printed first.
        return outcomes.Any(static outcome => outcome.Result.Errors > 0) ? 1 : 0;
    }

    private static IEnumerable<(string Attacker, FightOptions Battle)> ListBattles(Options options)
    {
        // This method is no iterator, so the upgrade happens at the call, before the query chooses
        // cards for its first battle.
        Trial.Upgrade(options.GetNumber("upgrade", 0));
        // Without the option "attackers" the test compares null with false, which lets all kinds
        // through. With 3 rows and 4 frames, the five plain kinds fight 3 * 5 * 4 = 60 battles and
        // the squads 3 * 10 = 30.
        return
            from row in ListRows(options)
            from kind in AttackerKind.All.Where(kind => options["attackers"]?.Split(',').Contains(kind.Name) != false)
            from seed in Enumerable.Range(1, kind.Name == AttackerKind.SQUADS ? SQUADS_TO_TRY : options.Frames)
            let battle = new FightOptions { Row = row, Seed = seed, Rank = options.GetNumber("rank", RankupData.NO_RANK), Sensible = kind.Sensible }
            // Mixing the row into the seed lets the same seed choose differently in another camp,
            // yet repeatably. The levels add up: the lower kind with "levels" 3 plays at -2 + 3 =
            // 1.
            select (kind.Name, FightSeries.ChooseCards(battle, kind.Levels + options.GetNumber("levels", 0), kind.Choose(NameId.Of(row) ^ seed)));
    }

    /// <summary>
    /// The option "rivals" takes the place of the camps, and "type" and "camps" are then not read.
    /// Names match by any part, so "B0" finds Camp_B05 and Camp_B07.
    /// </summary>
    private static IEnumerable<string> ListRows(Options options) => options["rivals"] is { } rivals
        ? GeneratedBase.All.Select(static generated => generated.Name).Where(name => rivals.Split(',').Any(name.Contains))
        : FightSeries.GetCamps(Enum.Parse<PveMapType>(options["type"] ?? nameof(PveMapType.Campaign)))
            .Select(static camp => camp.m_ID).Where(id => options["camps"]?.Split(',').Any(id.Contains) != false);

    private static Outcome Play(FightSeries series, (string Attacker, FightOptions Battle) next)
    {
        Fight fight = series.Start(next.Battle);
        // Both are attached before the fight runs, since they gather their figures while it goes
        // on.
        var tally = fight.Object.Add<CardTally>();
        var feel = fight.Object.Add<FightFeel>();
        FightResult result = HeadlessFight.Run(fight);
        return new Outcome(next.Attacker, next.Battle.Row, next.Battle.Seed!.Value, result, feel.GetFigures(), tally.GetScores());
    }

    /// <summary>
    /// The plain figures grow with the level of the camps that a card was played in. Its worth does not: that is its damage and healing
    /// for a point or cast, as a multiple of what the squads of the same battle did for a point.
    /// </summary>
    private static void PrintCards(Outcome[] outcomes)
    {
        // If the squads of a battle did 3000 for 10 points, the usual is 300, and a card that did
        // 900 for 2 points is worth 450 / 300 = 1.5. The lower limits of 1 avoid a division by
        // zero. Sorting the units downwards puts points first, then casts, then battles.
        var cards =
            from outcome in outcomes
            let squads = outcome.Cards.Where(static score => !score.IsSpell)
            let usual = squads.Sum(static score => score.Damage + score.Healing) / Math.Max(squads.Sum(static score => score.Spent), 1)
            from score in outcome.Cards
            let spent = Math.Max(score.Spent, 1)
            let unit = score.IsSpell ? "cast" : score.Spent > 0 ? "point" : "battle"
            let worth = (score.Damage + score.Healing) / spent / Math.Max(usual, 1)
            group (Damage: score.Damage / spent, Healing: score.Healing / spent, Worth: worth, score.Silence) by (unit, score.Card) into card
            orderby card.Key.unit descending, card.Average(static battle => battle.Worth) descending
            select card;

        Console.WriteLine($"\n{"card",-24} {"battles",7} {"damage",8} {"healing",8} {"worth",6} {"least",6} {"most",6} {"silent",6}");
        foreach (var card in cards)
        {
            float[] worth = [.. card.Select(static battle => battle.Worth)];
            Console.WriteLine($"{card.Key.Card,-24} {worth.Length,7} {card.Average(static battle => battle.Damage),8:F0} "
                + $"{card.Average(static battle => battle.Healing),8:F0} {worth.Average(),6:F2} {worth.Min(),6:F2} {worth.Max(),6:F2}"
                + $" {card.Average(static battle => battle.Silence),6:P0}  per {card.Key.unit}");
        }
    }

    internal sealed record Outcome(string Attacker, string Camp, int Seed, FightResult Result, FightFeel.Figures Feel, CardScore[] Cards);
}
