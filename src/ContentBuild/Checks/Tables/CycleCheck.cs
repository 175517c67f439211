/*
 * Finds rows that lead back to themselves through references such as prerequisites or nested drop
 * tables. Check reduces each kind of reference to pairs of From and To and gives them to Follow,
 * one sheet at a time, so equal names in different sheets aren't mixed up. Follow starts a walk at
 * each From, and LeadsBack does the walking.
 */
using Ironvale.ContentBuild.Data;

namespace Ironvale.ContentBuild.Checks;

/// <summary>There are no cycles in nested tables, task prerequisites, tracks or summoned cards.</summary>
internal sealed class CycleCheck : ITableCheck
{
    public IEnumerable<Problem> Check(DesignSheets design)
    {
        SheetSet rows = design.Rows;
        // Map ids are numbers and become text to fit the same walk. Maps with m_CompleteID 0 are
        // left out, so a required id of 0 leads to "0", which has no steps, and the walk ends
        // there.
        return Follow(
            DropData.JSON_NAME, "m_ItemName",
            rows.Of<DropData>().Where(row => row.ItemType == DropItemType.DropTable).Select(row => (row.CoreID, row.m_ItemName)))
            .Concat(Follow("MissionData", "RequiredID", rows.Of<MissionData>().Select(row => (row.ID, row.RequiredID))))
            .Concat(Follow(AchievementData.JSON_NAME, "RequiredID", rows.Of<AchievementData>().Select(row => (row.ID, row.RequiredID))))
            .Concat(Follow(TipsData.JSON_NAME, "RequiredID", rows.Of<TipsData>().Select(row => (row.ID, row.RequiredID))))
            .Concat(Follow("PvEBattles", "m_RequiredCompleteID",
                rows.Of<PveMapData>().Where(row => row.m_CompleteID != 0).Select(row => ($"{row.m_CompleteID}", $"{row.m_RequiredCompleteID}"))))
            .Concat(Follow(
                ProgressionComponent.JSON_NAME, "FwdToProgressionID", rows.Of<ProgressionComponent>().Select(row => (row.ID, row.FwdToProgressionID))))
            .Concat(Follow("AbilityTunables", "SpawnUnitID", FindSummons(design)));
    }

    /// <summary>Which card summons which, by full name.</summary>
    private static IEnumerable<(string From, string To)> FindSummons(DesignSheets design)
    {
        // Buildings can summon too, so they share one graph with the soldiers. Names in it are
        // full names, on both ends of a step.
        foreach (UnitData unit in design.Tables.Soldiers.GetValues().Concat<UnitData>(design.Tables.Buildings.GetValues()))
        {
            if (TunableHandle.Create(design.Tables, unit, RankupData.MAX_RANK).TryGetValue("SpawnUnitID", out TunableValue summoned))
                yield return (unit.m_FullName, summoned.StringValue);
        }
    }

    private static IEnumerable<Problem> Follow(string sheet, string column, IEnumerable<(string From, string To)> steps)
    {
        // An empty To means that there is no reference. A lookup allows several steps from one
        // name, as a drop table may contain many others, and gives an empty sequence for a name it
        // doesn't have.
        ILookup<string, string> next = steps.Where(step => step.To.Length > 0).ToLookup(step => step.From, step => step.To);
        var safe = new HashSet<string>();
        return next.Where(step => LeadsBack(next, step.Key, [], safe)).Select(step => new Problem(sheet, step.Key, column, "is part of a cycle")).ToList();
    }

    /// <summary>
    /// Walks depth first and returns true once a name comes up that is already on the current path.
    /// With A to B and B to A, the walk from A adds A and B, then fails to add A again.
    /// </summary>
    private static bool LeadsBack(ILookup<string, string> next, string at, HashSet<string> path, HashSet<string> safe)
    {
        if (safe.Contains(at))
            return false;
        if (!path.Add(at))
            return true;
        bool found = next[at].Any(step => LeadsBack(next, step, path, safe));
        path.Remove(at);
        // Every way on from here ends, so later walks can stop at this name. The set is shared by
        // all walks of one Follow call, which saves them from repeating long chains.
        if (!found)
            safe.Add(at);
        return found;
    }
}
