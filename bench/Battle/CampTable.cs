/*
 * Turns the outcomes of many battles into a table with one row for each camp and an average over
 * the harder ones. Print picks the columns and groups the outcomes, and PrintRow formats both
 * sorts of row. The stars compare all the kinds, whereas the columns on timing and losses describe
 * the first kind alone. The errors are summed over all kinds.
 */
using System.Text.RegularExpressions;
using static System.FormattableString;

namespace Ironvale.Bench.Battle;

/// <summary>Prints the stars of each attacker in each camp, and how the sensible one's battles feel.</summary>
internal static class CampTable
{
    /// <summary>The camps before it teach the game and are always won.</summary>
    private const int FIRST_HARD_CAMP = 5;

    public static void Print(IReadOnlyCollection<BalanceRun.Outcome> outcomes)
    {
        // Kinds without outcomes get no column. The order of AttackerKind.All is kept, so the
        // first is the sensible one unless it was left out of the run.
        AttackerKind[] kinds = [.. AttackerKind.All.Where(kind => outcomes.Any(outcome => outcome.Attacker == kind.Name))];
        Console.WriteLine($"{"stars",-14}" + string.Concat(kinds.Select(static kind => $"{kind.Name,9}"))
            + $"{"star at",9}{"HQ at",7}{"ends",6}{"landed",8}{"lost",6}{"plays",7}{"wait",6}{"errors",8}   by seed");
        foreach (IGrouping<string, BalanceRun.Outcome> camp in outcomes.GroupBy(static outcome => outcome.Camp).OrderBy(static camp => camp.Key))
            PrintRow(camp.Key, kinds, [.. camp], bySeed: true);
        // Camp_B04 stays out of the average and Camp_B05 is in.
        BalanceRun.Outcome[] hard = [.. outcomes.Where(static outcome => GetNumber(outcome.Camp) >= FIRST_HARD_CAMP)];
        if (hard.Length > 0)
            PrintRow(Invariant($"average {FIRST_HARD_CAMP}+"), kinds, hard, bySeed: false);
    }

    /// <summary>The column of squads shows the best one's stars, the others the average.</summary>
    private static void PrintRow(string title, AttackerKind[] kinds, BalanceRun.Outcome[] outcomes, bool bySeed)
    {
        // Ordered by seed, so that the stars and seconds at the end of the row can be told apart
        // by their place.
        BalanceRun.Outcome[] first = [.. outcomes.Where(outcome => outcome.Attacker == kinds[0].Name).OrderBy(static outcome => outcome.Seed)];
        Console.WriteLine($"{title,-14}" + string.Concat(kinds.Select(kind => Invariant($"{GetStars(kind, outcomes),9:F2}")))
            + Invariant($"{Average(first, static feel => feel.FirstStar),9:F0}{Average(first, static feel => feel.HqFalls),7:F0}")
            + Invariant($"{first.Average(static outcome => outcome.Result.Seconds),6:F0}{Average(first, static feel => feel.Landed),8:F1}")
            + Invariant($"{Average(first, static feel => feel.Lost),6:F1}{Average(first, static feel => feel.Played),7:F0}")
            + Invariant($"{Average(first, static feel => feel.LongestWait),6:F0}")
            + Invariant($"{outcomes.Sum(static outcome => outcome.Result.Errors),8}   ")
            + (bySeed ? string.Join(' ', first.Select(static outcome => Invariant($"{outcome.Result.Stars}/{outcome.Result.Seconds:F0}"))) : ""));
    }

    private static double GetStars(AttackerKind kind, BalanceRun.Outcome[] outcomes)
    {
        BalanceRun.Outcome[] own = [.. outcomes.Where(outcome => outcome.Attacker == kind.Name)];
        // Takes the best squad in each camp before averaging, which matters in the last row: bests
        // of 3 and 2 stars give 2.5. A kind that did not fight here shows as NaN.
        return own.Length == 0 ? double.NaN
            : kind.Name == AttackerKind.SQUADS ? own.GroupBy(static outcome => outcome.Camp).Average(static camp => camp.Max(static one => one.Result.Stars))
            : own.Average(static outcome => outcome.Result.Stars);
    }

    /// <summary>
    /// Battles without the figure are skipped, not counted as zero: 40, none and 60 average 50. If
    /// none has it, the result is null and its column stays blank.
    /// </summary>
    private static float? Average(BalanceRun.Outcome[] outcomes, Func<FightFeel.Figures, float?> figure) =>
        outcomes.Average(outcome => figure(outcome.Feel));

    /// <summary>Camp_B07 is the seventh, and Chal_S14 has a headquarters of level 14; battles without a number count as hard.</summary>
    private static int GetNumber(string camp) => Regex.Match(camp, @"\d\d") is { Success: true } number ? int.Parse(number.Value) : FIRST_HARD_CAMP;
}
