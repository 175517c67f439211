using System.Globalization;
using static Ironvale.Bench.Play.Purse;

namespace Ironvale.Bench.Play;

/// <summary>What happened on one day of the month, and its line of the report.</summary>
internal sealed class DayRecord(int day)
{
    public const string HEADING =
        "Day  HQ (aim) built level  squad (aim) cards  camps (aim) trophies tier  won duels stars secs       Oil    Metal Credits Diamonds  idle";

    /// <summary>The day by which the design expects each headquarters level, from level 2 on.</summary>
    private static readonly double[] s_HeadquartersDays = [.02, .5, 1.2, 3, 6, 10, 18, 24, 33, 43, 53];

    public List<BattleRecord> Battles { get; } = [];

    /// <summary>The battles against players.</summary>
    public IEnumerable<BattleRecord> Duels => Battles.Where(static battle => battle.IsDuel);

    /// <summary>What kept the player from building or fighting, once for each occasion.</summary>
    public List<string> Idle { get; } = [];

    public bool LostCamp { get; set; }

    /// <summary>The Diamonds that may still be spent on time today; the design leaves the rest of the income to the store.</summary>
    public int Allowance { get; set; } = 30;

    /// <summary>
    /// Reads the rest from the running game. The design keeps cards one level below the headquarters, and camps, which belong to the other
    /// side, at its level.
    /// </summary>
    public string Summarize()
    {
        int aim = 1 + s_HeadquartersDays.Count(due => due <= day);
        PveMapData[] camps = [.. PveMapDB.GetValues().Where(static map => map.m_Faction != Own.GetPlayerFaction() && map.m_CompleteID != 0)];
        int[] levels = [.. Cards.Select(static card => card.GetLevel()).Order()];
        return string.Create(CultureInfo.InvariantCulture,
            $"{day,3} {Headquarters,3} {$"({aim})",5} {Builder.ShareBuilt,5:0%} {Own.GetPlayerLevel(),5} "
            + $"{Favourites.Average(static card => card.GetLevel()),6:F1} {$"({aim - 1})",5} {levels.Average(),5:F1} "
            + $"{camps.Count(static camp => Own.HasKey(camp.m_CompleteID)),6} {$"({camps.Count(camp => camp.m_Level <= aim)})",5} "
            + $"{Own.GetTrophies(),8} {Own.GetPvPTier(),4} {$"{Battles.Count(static battle => battle.IsWon)}/{Battles.Count}",4} "
            + $"{$"{Duels.Count(static duel => duel.IsWon)}/{Duels.Count()}",5} "
            + $"{Battles.Select(static battle => battle.Stars).DefaultIfEmpty().Average(),5:F1} "
            + $"{Battles.Select(static battle => battle.Seconds).DefaultIfEmpty().Average(),4:F0} "
            + $"{Amount(CurrencyType.Oil),9} {Amount(CurrencyType.Metal),8} {Amount(CurrencyType.Unit),7} {Amount(CurrencyType.HardCurrency),8}  "
            + $"{string.Join(", ", Idle.CountBy(static reason => reason).Select(static reason => $"{reason.Value} x {reason.Key}"))}");
    }
}
