/*
 * Answers from the player's current belongings, sides and alliance, without changing anything.
 * CanDo checks the level first and then picks a test by task type; the private helpers look for at
 * least one card, area or building that would make the task possible. Where a test concerns a
 * side, one suitable side is enough.
 */
namespace Ironvale.Server;

/// <summary>Decides whether a player can do a task with what they have now, on either side.</summary>
internal sealed class TaskAccess(DesignTables tables)
{
    private const string HERO_POST = "Build_HeroPost";

    private static readonly Faction[] s_Factions = [Faction.Brask, Faction.Skarn];

    /// <summary>
    /// Types that are not listed need only the level.
    /// </summary>
    public bool CanDo(Player player, AchievableData task, long now) => player.Level >= task.PlayerLevelMin && task.Type switch
    {
        AchievableType.CardsDonated or AchievableType.CardsDonatedFaction => player.AllianceId != null,
        AchievableType.SpeedUp =>
            player.Belongings.Items.Any(item => item.Value > 0 && tables.Items.Get(item.Key)?.ClassType == ClassType.Speedup),
        AchievableType.MapNodeUnlock => player.Sides.Any(side => CanUnlockArea(side, now)),
        AchievableType.WinBattlePVP or AchievableType.PVPWin or AchievableType.DealDamageAnyUnit => MeetsPlayers(player, now),
        AchievableType.DealDamageWithUnit =>
            MeetsPlayers(player, now) && OwnsUnit(player, unit => TaskRules.Counts(task, task.Type, unit.m_CoreID)),
        AchievableType.UnitTerrainDeploy => OwnsUnit(player, unit => TaskRules.Counts(task, task.Type, (int)unit.m_DeployElement)),
        AchievableType.UpgradeOrConstruct or AchievableType.BuildUpgradeOr =>
            s_Factions.Any(faction => CanBuild(player, faction, row => TaskRules.Counts(task, task.Type, row.m_CoreID))),
        AchievableType.PostHero => s_Factions.Any(faction => CanPostHero(player, faction)),
        AchievableType.TutorialStep when task.Int1 == ReachedLevels.FIRST_RANK => HasItemsForRank(player),
        _ => true,
    };

    /// <summary>
    /// OfType skips cards that are not units, and names for which the lookup finds nothing.
    /// </summary>
    private bool OwnsUnit(Player player, Func<UnitData, bool> test) =>
        player.Belongings.Cards.Keys.Select(tables.GetCardDataByName).OfType<UnitData>().Any(test);

    /// <summary>
    /// One card is enough: its next rank must exist, not be hidden, and have a cost collection. A
    /// card at rank 2 is checked against the row for rank 3. Currency costs are passed over, so
    /// only items must be in stock; an item the player lacks counts as 0.
    /// </summary>
    private bool HasItemsForRank(Player player) => player.Belongings.Cards.Any(card =>
        tables.Rankups.Get(card.Key, card.Value.Rank + 1) is { Hidden: false } rank
        && tables.Costs.GetCollection(rank.CostCoreID) is { } costs
        && costs.Rows.All(cost => cost.CostType == CostType.Currency
            || player.Belongings.Items.GetValueOrDefault(cost.KeyValue) >= cost.Quantity));

    private bool CanUnlockArea(Side side, long now)
    {
        // The radar level at this moment limits which areas can be bought; areas the side already
        // has do not count.
        int radar = new Home(tables, side).GetRadarLevel(now);
        return tables.MapNodes.GetValues().Exists(area => area.CanBeBought(radar) && !side.Areas.Contains(area.m_AreaID));
    }

    /// <summary>Other players are met in the areas that a side holds.</summary>
    private bool MeetsPlayers(Player player, long now) => player.Sides.Any(side => Territory.GetHeld(tables, side, now).Length > 0);

    /// <summary>
    /// Compares the headquarters level with the requirement of the faction's hero post rows;
    /// whether a post is placed plays no part.
    /// </summary>
    private bool CanPostHero(Player player, Faction faction)
    {
        int headquarters = new Home(tables, player[faction]).HqLevel;
        return tables.Buildings.GetValues().Exists(row =>
            row.m_Faction == faction && row.m_Name.EndsWith(HERO_POST, StringComparison.Ordinal) && row.m_HQUnlockReq <= headquarters);
    }

    /// <summary>True if the headquarters allows another such building, or the next level of one.</summary>
    private bool CanBuild(Player player, Faction faction, Func<BuildingData, bool> counts)
    {
        var home = new Home(tables, player[faction]);
        int headquarters = home.HqLevel;
        // Pairs of building and level, since an upgrade needs a placed building at exactly the
        // level below: a row of level 3 passes only if the same core stands at level 2. Rows of
        // level 1 are new constructions and ask the home for room instead.
        HashSet<(int, int)> built = [.. home.Placed.Select(row => (row.m_CoreID, row.m_Level))];
        return tables.Buildings.GetValues().Exists(row => row.m_Faction == faction && row.m_HQUnlockReq <= headquarters && counts(row)
            && (row.m_Level == 1
                ? home.AllowsAnother(row)
                : built.Contains((row.m_CoreID, row.m_Level - 1))));
    }
}
