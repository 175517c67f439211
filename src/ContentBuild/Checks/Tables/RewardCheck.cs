/*
 * Counts the kinds of payment in task rewards and then in event rewards, and reports a row unless
 * the count is exactly one. Two shorter passes follow, over the ids of tips and the factions of
 * loading hints. FindTaskRewards supplies the task rows with a cell for each, and is public so
 * that other code can walk the same rows.
 */
using Ironvale.ContentBuild.Data;

namespace Ironvale.ContentBuild.Checks;

/// <summary>Reward rows pay exactly one thing.</summary>
internal sealed class RewardCheck : ITableCheck
{
    public IEnumerable<Problem> Check(DesignSheets design)
    {
        foreach ((Cell cell, TaskReward reward) in FindTaskRewards(design))
        {
            // An item counts only with both an id and a positive amount, and each positive
            // currency counts separately. A cargo plus two currencies therefore gives 3, and an
            // item id with amount 0 gives 0; both are reported.
            int kinds = (reward.RewardCargoID.Length > 0 ? 1 : 0) + (reward.ItemRewardID.Length > 0 && reward.ItemRewardCount > 0 ? 1 : 0)
                + reward.m_CurrencyRewards.Count(amount => amount > 0);
            if (kinds != 1)
                yield return new Problem(cell.Sheet, reward.ID, "RewardCargoID", $"pays {kinds} things instead of one");
        }

        // Both row types are viewed as EventReward so that one loop serves them; the sheet name is
        // recovered from the row's runtime type.
        foreach (EventReward reward in design.Rows.Of<ProgressionReward>().Concat<EventReward>(design.Rows.Of<LeaderboardReward>()))
        {
            int kinds = new[]
            {
                reward.RewardEventCurrency01 > 0, reward.RewardEventCurrency02 > 0, reward.RewardEventCurrency03 > 0,
                reward.RewardCargoID.Length > 0, reward.RewardItemID.Length > 0 && reward.RewardItemQuantity > 0,
            }.Count(pays => pays);
            if (kinds != 1)
                yield return new Problem(Sheets.NamesOf(reward.GetType())[0], reward.ID, "RewardCargoID", $"pays {kinds} things instead of one");
        }

        HashSet<string> achievements = [.. design.Rows.Of<AchievementData>().Select(row => row.ID)];
        foreach (TipsData tip in design.Rows.Of<TipsData>())
        {
            // Containment is tested, not just equality: "tip1" is reported if there is a "tip10",
            // while "tip10" itself is fine. Against achievements only an equal id counts.
            if (achievements.Contains(tip.ID)
                || design.Rows.Of<TipsData>().Exists(other => other != tip && other.ID.Contains(tip.ID, StringComparison.Ordinal)))
                yield return new Problem(TipsData.JSON_NAME, tip.ID, "ID", "another id contains this one");
        }

        foreach (LoadingHint hint in design.Rows.Of<LoadingHint>().Where(hint => hint.m_Faction == Faction.None))
            yield return new Problem(LoadingHint.JSON_NAME, hint.m_TextName, "m_Faction", "a hint must belong to a faction");
    }

    /// <summary>
    /// Finds sheets by row type, so a new sheet whose row derives from TaskReward is included
    /// without a change here. Each cell points at the ID field, which must therefore stay a public
    /// field under that name.
    /// </summary>
    public static IEnumerable<(Cell Cell, TaskReward Reward)> FindTaskRewards(DesignSheets design) =>
        from sheet in Sheets.All
        where sheet.Row.IsSubclassOf(typeof(TaskReward))
        from TaskReward reward in design.Rows[sheet.Name]
        select (new Cell(sheet.Name, reward, sheet.Row.GetField("ID")!), reward);
}
