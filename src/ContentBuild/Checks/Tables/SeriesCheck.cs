/*
 * Compares the step column of several sheets with an unbroken run of numbers through Count, where
 * the end of the run often comes from another table, such as the highest card level or
 * headquarters level. Three further checks are appended: the running experience total, the
 * coverage of battle sets and the build limits. The end values are worked out when Check is
 * called, before any problem is enumerated.
 */
using Ironvale.ContentBuild.Data;

namespace Ironvale.ContentBuild.Checks;

/// <summary>Tables indexed by a sequence have a row for every step.</summary>
internal sealed class SeriesCheck : ITableCheck
{
    private const int TIERS = 10;
    /// <summary>
    /// A floor for the progression sheet: 18 rows fail since the run must reach 20, while 25 rows
    /// must run to 25.
    /// </summary>
    private const int MIN_PLAYER_LEVELS = 20;

    public IEnumerable<Problem> Check(DesignSheets design)
    {
        SheetSet rows = design.Rows;
        // Max throws on an empty sequence, so this and the next two lines need at least one
        // soldier, one radar and one headquarters.
        int cards = design.Tables.Soldiers.GetValues().Max(card => card.m_Level);
        int radar = design.Tables.Buildings.GetValues().Where(row => row.m_Name == "BBuild_Radar").Max(row => row.m_Level);
        int headquarters = design.Tables.Buildings.GetValues().Where(row => row.IsHQ()).Max(row => row.m_Level);
        int areas = design.Tables.MapNodes.GetValues().Count(node => node.m_RegionID == MapNodeData.REGION_PVP);
        return Count("UnitLevelUpgrades", rows.Of<UnitLevelCost>().Select(row => row.m_UnitLevel), 1, cards)
            .Concat(Count("PlayerProgression", rows.Of<PlayerProgression>().Select(row => row.m_LevelNum), 1,
                Math.Max(MIN_PLAYER_LEVELS, rows.Of<PlayerProgression>().Count)))
            .Concat(Count("PvPRanks", rows.Of<PvPRank>().Select(row => row.m_PvPTier), 1, TIERS))
            .Concat(Count(AllianceDonationLimits.JSON_NAME, rows.Of<AllianceDonationLimits>().Select(row => row.m_PvPTier), 1, TIERS))
            .Concat(Count("RegionMapTunables", rows.Of<MapTunableData>().Select(row => row.RadarLevel), 0, radar))
            .Concat(Count("BaseControlRewards", rows.Of<MapCreditData>().Select((_, index) => index), 0, areas))
            .Concat(Count("ResourceStealing", rows.Of<ResourceStealing>().Select(row => row.m_OppHQLvl), 1, headquarters))
            .Concat(CheckXP(rows.Of<PlayerProgression>()))
            .Concat(CheckBattleSets(design, headquarters))
            .Concat(CheckLimits(design));
    }

    /// <summary>
    /// The comparison includes order and length, so a gap, a repeated step, a surplus row or
    /// unsorted rows all fail. It gives one problem per sheet, not one per missing step.
    /// </summary>
    private static IEnumerable<Problem> Count(string sheet, IEnumerable<int> steps, int first, int last)
    {
        if (!steps.SequenceEqual(Enumerable.Range(first, last - first + 1)))
            yield return new Problem(sheet, "", "", $"the rows don't run from {first} to {last}");
    }

    /// <summary>
    /// Each total must equal the previous row's total plus its XPToNext, starting from 0. With 100
    /// and then 150 to the next level, the totals must be 0, 100 and 250.
    /// </summary>
    private static IEnumerable<Problem> CheckXP(List<PlayerProgression> levels)
    {
        float total = 0;
        foreach (PlayerProgression level in levels)
        {
            if (level.m_TotalXP != total)
                yield return new Problem("PlayerProgression", $"{level.m_LevelNum}", "m_TotalXP", $"{total} is the sum of the levels before");
            // Continues from the total in the row rather than the expected one, so a single wrong
            // total isn't reported again on all later levels.
            total = level.m_TotalXP + level.m_XPToNext;
        }
    }

    /// <summary>
    /// Each level from 1 to the highest headquarters must fall into exactly one row of a set, both
    /// limits included. Rows for 1 to 3 and 3 to 5 clash at level 3; rows for 1 to 2 and 4 to 5
    /// leave it open.
    /// </summary>
    private static IEnumerable<Problem> CheckBattleSets(DesignSheets design, int headquarters) =>
        from set in design.Rows.Of<PveBattleSet>().GroupBy(row => row.CoreID)
        from level in Enumerable.Range(1, headquarters)
        where set.Count(row => row.MinHqLevel <= level && level <= row.MaxHqLevel) != 1
        select new Problem("PveBattleSet", set.Key, "MinHqLevel", $"headquarters level {level} needs one battle");

    /// <summary>The store offers all buildings of its two pages.</summary>
    private static IEnumerable<Problem> CheckLimits(DesignSheets design) =>
        from building in design.Tables.Buildings.GetValues()
        where building.m_Level == 1 && !building.m_Hidden && !building.IsHQ()
            && building.m_Class is BuildingClass.Defense or BuildingClass.Support
            && !design.Tables.BuildingRestrictions.Contains(building.m_Name)
        select new Problem(BuildingRestriction.JSON_NAME, building.m_Name, "m_ID", "the store offers it, but it can never be built");
}
