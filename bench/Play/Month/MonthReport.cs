/*
 * Turns the records of a played month into lines of text. Describe gives one table row for a day,
 * while Summarize goes over the whole list and yields a table of currencies, the stretches without
 * new treasures, the greatest distances from the design's aims, the share of duels won and the
 * piles or shortages in days of income. Both compare against GetAim, which derives the expected
 * headquarters level from the day. Summarize is an iterator, so its work happens only while a
 * caller enumerates it, and it needs at least one day.
 */
using System.Globalization;
using static System.FormattableString;

namespace Ironvale.Bench.Play;

/// <summary>The tables of a month, and how far it is from the design's aims.</summary>
internal static class MonthReport
{
    /// <summary>
    /// Spaced by hand to match the field widths in Describe; a changed width there has to be
    /// changed here too.
    /// </summary>
    public const string HEADING =
        "Day  HQ (aim) built level  squad (aim) cards  camps trophies tier (HQ)  won duels stars secs       Oil    Metal   Intel Credits Diamonds  idle";

    /// <summary>Days that one share of won duels covers.</summary>
    private const int PERIOD = 10;

    private const int WEEK = 7;

    /// <summary>Before, a single crate is worth more than a day's production.</summary>
    private const int FIRST_USUAL_DAY = 3;

    /// <summary>The day by which the design expects each headquarters level, from level 2 on.</summary>
    private static readonly double[] s_HeadquartersDays = [.02, .5, 1.2, 3, 6, 10, 18, 24, 33, 43, 53];

    /// <summary>
    /// The order is that of the columns in Summarize, and the names are those printed, so Gold
    /// appears as Intel and Unit as Credits.
    /// </summary>
    private static readonly (CurrencyType Currency, string Name)[] s_Currencies =
    [
        (CurrencyType.Oil, "Oil"), (CurrencyType.Metal, "Metal"), (CurrencyType.Gold, "Intel"), (CurrencyType.Unit, "Credits"),
        (CurrencyType.HardCurrency, "Diamonds"), (CurrencyType.Alliance, "Pact"), (CurrencyType.PersistentEventCurrency, "Pennants"),
    ];

    /// <summary>The design keeps cards one level below the headquarters.</summary>
    public static string Describe(DayRecord day) => string.Create(CultureInfo.InvariantCulture,
        $"{day.Day,3} {day.Headquarters,3} {$"({GetAim(day)})",5} {day.ShareBuilt,5:0%} {day.Level,5} "
        + $"{day.SquadLevel,6:F1} {$"({GetAim(day) - 1})",5} {day.CardLevel,5:F1} {day.Camps,6} "
        + $"{day.Trophies,8} {day.Tier,4} {$"({TypicalPlayer.GetHQOfTier(day.Tier)})",4} "
        + $"{$"{day.Battles.Count(static battle => battle.IsWon)}/{day.Battles.Count}",4} "
        + $"{$"{day.Duels.Count(static duel => duel.IsWon)}/{day.Duels.Count()}",5} "
        + $"{day.Battles.Select(static battle => battle.Stars).DefaultIfEmpty().Average(),5:F1} "
        + $"{day.Battles.Select(static battle => battle.Seconds).DefaultIfEmpty().Average(),4:F0} "
        + $"{day.Left[CurrencyType.Oil],9} {day.Left[CurrencyType.Metal],8} {day.Left[CurrencyType.Gold],7} "
        + $"{day.Left[CurrencyType.Unit],7} {day.Left[CurrencyType.HardCurrency],8}  "
        + $"{string.Join(", ", day.Idle.CountBy(static reason => reason).Select(static reason => $"{reason.Value} x {reason.Key}"))}");

    public static IEnumerable<string> Summarize(IReadOnlyList<DayRecord> days)
    {
        yield return "\nDay" + string.Concat(s_Currencies.Select(static currency => $"{currency.Name,15}")) + "   in/out a day; what is new";
        string[] known = [];
        var quiet = new List<int>();
        int longest = 0, sinceNews = 0;
        foreach (DayRecord day in days)
        {
            // New is what no earlier day in the list had, so a treasure counts once in the month.
            string[] news = [.. day.Treasures.Except(known)];
            known = [.. known, .. news];
            // With news on days 1, 2 and 5 the counter runs 0, 0, 1, 2, 0: the longest stretch is
            // 2, and the quiet days are 3 and 4.
            sinceNews = news.Length > 0 ? 0 : sinceNews + 1;
            longest = Math.Max(longest, sinceNews);
            if (news.Length == 0)
                quiet.Add(day.Day);
            yield return $"{day.Day,3}" + string.Concat(s_Currencies.Select(currency =>
                $"{$"{Shorten(day.Income.GetValueOrDefault(currency.Currency))}/{Shorten(day.Spent.GetValueOrDefault(currency.Currency))}",15}"))
                + $"   {string.Join(", ", news)}";
        }

        yield return $"\nLongest stretch without something new: {longest} days; days without: {string.Join(' ', quiet)}";
        // The absolute value treats being ahead like being behind; of equal distances the first
        // day is named.
        DayRecord off = days.MaxBy(static day => Math.Abs(day.Headquarters - GetAim(day)))!;
        yield return $"Headquarters furthest from the aim: {off.Headquarters} instead of {GetAim(off)} on day {off.Day}";
        off = days.MaxBy(static day => Math.Abs(TypicalPlayer.GetHQOfTier(day.Tier) - day.Headquarters))!;
        yield return $"Trophies furthest from the headquarters: those of {TypicalPlayer.GetHQOfTier(off.Tier)} at {off.Headquarters} on day {off.Day}";
        // The last period may be shorter: 24 days give 1 to 10, 11 to 20 and 21 to 24.
        foreach (DayRecord[] period in days.Chunk(PERIOD))
        {
            BattleRecord[] duels = [.. period.SelectMany(static day => day.Duels)];
            int won = duels.Count(static duel => duel.IsWon);
            // The cast prevents an integer division, which would drop the fraction and throw for a
            // period without duels.
            yield return string.Create(CultureInfo.InvariantCulture,
                $"Days {period[0].Day} to {period[^1].Day}: {won} of {duels.Length} battles against players won ({(double)won / duels.Length:0%})");
        }

        // Tuples compare by their first item and then by the day, so Max finds the largest amount
        // together with its day, and of equal amounts the latest day.
        foreach ((CurrencyType currency, string name) in s_Currencies)
        {
            (double pile, int fullest) = days.Select(day => (GetDays(days, day, currency, day.Spare), day.Day)).Max();
            (double lack, int emptiest) = days.Select(day => (GetDays(days, day, currency, day.Missing), day.Day)).Max();
            yield return Invariant($"{name,-9} at most {pile:F1} days of income idle (day {fullest}) and {lack:F1} missing (day {emptiest})");
        }
    }

    /// <summary>
    /// Counts the due days that have passed: on day 6 these are .02, .5, 1.2, 3 and 6, which makes
    /// level 6. The table's eleven entries limit the aim to level 12.
    /// </summary>
    private static int GetAim(DayRecord day) => 1 + s_HeadquartersDays.Count(due => due <= day.Day);

    /// <summary>An amount in days of the last week's income; 0 while there is none.</summary>
    private static double GetDays(IReadOnlyList<DayRecord> days, DayRecord today, CurrencyType currency, Dictionary<CurrencyType, long> amounts)
    {
        // The window includes today, so the average has at least one day to work with; on day 4 it
        // covers four days, from day 7 on seven.
        double income = days.Where(day => day.Day <= today.Day && day.Day > today.Day - WEEK).Average(day => day.Income.GetValueOrDefault(currency));
        // 300 in the purse at an income of 100 a day are 3 days. The test for 0 also keeps the
        // division from yielding infinity.
        return today.Day < FIRST_USUAL_DAY || income == 0 ? 0 : amounts.GetValueOrDefault(currency) / income;
    }

    /// <summary>
    /// 9999 stays as it is, 12345 becomes 12k, which keeps a pair of amounts within its column.
    /// </summary>
    private static string Shorten(long amount) => amount < 10_000 ? Invariant($"{amount}") : Invariant($"{amount / 1000.0:F0}k");
}
