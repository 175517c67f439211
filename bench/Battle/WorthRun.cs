using System.Globalization;
using Ironvale.Bench.Drawing;
using Ironvale.Game.Developer;
using Ironvale.Game.UI;

namespace Ironvale.Bench.Battle;

/// <summary>
/// Lets random hands of equal price fight the camps, and estimates from the results what each card adds to them. So everything counts
/// that a card does, also healing, summoning and drawing fire.
/// </summary>
internal static class WorthRun
{
    private const int HAND_COST = 18, MOST_SQUADS = 5, MOST_SPELLS = 3;

    /// <summary>Camps of smaller headquarters are too easy to tell the cards apart; those at sea are open to very few.</summary>
    private const int FIRST_LEVEL = 5;

    public static int Run(Options options)
    {
        if (Workers.IsWorker(options))
            return Workers.Work(options, () => ListBattles(options), Play);

        CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
        Outcome[] outcomes = [.. Workers.Collect<Outcome>(options)];
        foreach (IGrouping<string, Outcome> camp in outcomes.GroupBy(static outcome => outcome.Camp).OrderBy(static camp => camp.Key))
        {
            Console.WriteLine($"{camp.Key}: {camp.Average(static outcome => outcome.Stars):F1} stars, "
                + $"result {camp.Average(static outcome => outcome.Result):F2}");
        }

        foreach (IGrouping<char, Outcome> side in outcomes.GroupBy(static outcome => outcome.Camp[^3]))
            Print([.. side]);
        return 0;
    }

    private static IEnumerable<FightOptions> ListBattles(Options options) =>
        from seed in Enumerable.Range(options.GetNumber("first", 1), options.Frames)
        from camp in FightSeries.GetCamps()
        where camp.m_Level >= FIRST_LEVEL && camp.m_MapElement != MovementElement.Sea
            && options["camps"]?.Split(',').Any(camp.m_ID.Contains) != false
        select Draw(camp, Math.Max(camp.m_Level + options.GetNumber("levels", 0), 1), seed);

    private static FightOptions Draw(PveMapData camp, int level, int seed)
    {
        var dice = new Random(NameId.Of(camp.m_ID) ^ seed);
        bool IsAvailable(SquadData card) => card.m_Faction == Factions.OppositeFaction(camp.m_Faction) && card.m_Level == level;
        SoldierData[] units =
        [
            .. SoldierDB.GetValues().Where(card => IsAvailable(card) && !card.m_Hidden)
                .Where(card => BraskUtil.CanPathToElement(card.m_DeployElement, camp.m_MapElement)),
        ];
        SpellData[] spells = [.. SpellDB.GetValues().Where(card => IsAvailable(card) && !card.m_Hidden && card.m_Charges > 0)];
        dice.Shuffle(units);
        dice.Shuffle(spells);
        List<SoldierData> squad = [.. units.Where(static card => card.IsLeader()).Take(dice.Next(6) > 0 ? 1 : 0)];
        foreach (SoldierData unit in units.Where(static card => !card.IsLeader()).Take(MOST_SQUADS))
        {
            if (squad.Sum(static card => card.m_CostAP) + unit.m_CostAP <= HAND_COST)
                squad.Add(unit);
        }

        return new FightOptions
        {
            Row = camp.m_ID,
            Seed = seed,
            Auto = true,
            Sensible = true,
            Squad = [.. squad.Select(static card => card.m_FullName)],
            Spells = [.. spells.Take(dice.Next(MOST_SPELLS + 1)).Select(static card => card.m_FullName)],
        };
    }

    private static Outcome Play(FightSeries series, FightOptions options)
    {
        FightResult fight = HeadlessFight.Run(series.Start(options));
        float destroyed = ObjectiveBehaviour.GetProgress(VictoryConditions.Objective.Building);
        float remaining = fight.Ended == nameof(BattleEnding.HQ) ? BattleTimer.Get()!.GetRemainingTime() : 0;
        return new Outcome(options.Row, fight.Stars, destroyed + (remaining / (remaining + fight.Seconds)),
            options.Squad!.Concat(options.Spells!).Select(static card => CardDB.Get<SquadData>(NameId.Of(card))!)
                .ToDictionary(static card => card.m_Name, static card => card is SoldierData unit ? (double)unit.m_CostAP / HAND_COST : 1));
    }

    /// <summary>
    /// A squad's worth is the result of a hand that holds nothing else, a spell's what it adds; both as a multiple of the usual result.
    /// </summary>
    private static void Print(Outcome[] outcomes)
    {
        Dictionary<string, double> usual = outcomes.GroupBy(static outcome => outcome.Camp)
            .ToDictionary(static camp => camp.Key, static camp => camp.Average(static outcome => outcome.Result));
        var regression = new Regression();
        foreach (Outcome outcome in outcomes)
            regression.Add(outcome.Result / usual[outcome.Camp], outcome.Cards);

        Console.WriteLine($"\n{"card",-24} {"fights",6} {"worth",6} {"error",6}");
        foreach (Regression.Factor card in regression.Solve().OrderBy(static card => card.Name[..2] == "Sp").ThenByDescending(static card => card.Weight))
            Console.WriteLine($"{card.Name,-24} {card.Count,6} {card.Weight,6:F2} {card.Error,6:F2}");
    }

    /// <param name="Result">The destroyed share of the base, and the share of the time that was left when the headquarters fell.</param>
    /// <param name="Cards">The share of the hand's price that each squad has; 1 for each spell.</param>
    private sealed record Outcome(string Camp, int Stars, double Result, Dictionary<string, double> Cards);
}
