/*
 * Reads the battle rows in three passes. The first collects the keys that KeysOf finds in a battle
 * and tests them against one set shared by all battles, so a battle's key also clashes with a
 * dialogue's. The second resolves required battles, and the third looks for surplus dialogues per
 * faction.
 */
using Ironvale.ContentBuild.Data;

namespace Ironvale.ContentBuild.Checks;

/// <summary>Progress keys share one number space, so each battle and dialogue needs its own.</summary>
internal sealed class ProgressKeyCheck : ITableCheck
{
    /// <summary>Numbers that the tutorial uses.</summary>
    private static readonly (int First, int Last)[] s_Taken = [(1, 1003), (2000, 2000), (10000, 10999), (666666, 666666)];

    public IEnumerable<Problem> Check(DesignSheets design)
    {
        List<PveMapData> maps = design.Rows.Of<PveMapData>();
        var keys = new HashSet<int>();
        foreach (PveMapData map in maps)
        {
            foreach ((string column, int key) in KeysOf(map))
            {
                // The order matters: a key of zero or less is reported and never enters the set.
                // Otherwise Add fails for a repeated key, so the later use is the one reported.
                // The ranges include both ends, so 1003 is taken while 1004 is free.
                if (key <= 0)
                    yield return new Problem("PvEBattles", map.m_ID, column, $"{key} is not a usable progress key");
                else if (!keys.Add(key) || Array.Exists(s_Taken, range => range.First <= key && key <= range.Last))
                    yield return new Problem("PvEBattles", map.m_ID, column, $"{key} is already in use as a progress key");
            }
        }

        // Zero means that the battle requires no other. The match is against completion keys
        // alone, not dialogue keys.
        foreach (PveMapData map in maps.Where(map => map.m_RequiredCompleteID != 0 && !maps.Exists(other => other.m_CompleteID == map.m_RequiredCompleteID)))
            yield return new Problem("PvEBattles", map.m_ID, "m_RequiredCompleteID", $"no battle has the progress key {map.m_RequiredCompleteID}");
        // The two kinds of dialogue are counted separately, so a faction may have one of each.
        foreach (var side in maps.GroupBy(map => map.m_Faction))
        {
            if (side.Count(map => map.m_BaseDialogueCoreID.Length > 0) > 1 || side.Count(map => map.m_WorldMapDialogueCoreID.Length > 0) > 1)
                yield return new Problem("PvEBattles", $"{side.Key}", "m_BaseDialogueCoreID", "only a faction's first dialogue is ever shown");
        }
    }

    /// <summary>
    /// A completion key of 0 means none and is left out. A dialogue key is returned whenever the
    /// dialogue is set, even if the key is 0, so that Check reports a dialogue without a usable
    /// key.
    /// </summary>
    private static IEnumerable<(string Column, int Key)> KeysOf(PveMapData map)
    {
        if (map.m_CompleteID != 0)
            yield return ("m_CompleteID", map.m_CompleteID);
        if (map.m_BaseDialogueCoreID.Length > 0)
            yield return ("m_BaseDialogueCompleteKey", map.m_BaseDialogueCompleteKey);
        if (map.m_WorldMapDialogueCoreID.Length > 0)
            yield return ("m_WorldMapDialogueCompleteKey", map.m_WorldMapDialogueCompleteKey);
    }
}
