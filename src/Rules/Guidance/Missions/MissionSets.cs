namespace Ironvale.Rules;

/// <summary>Picks the daily missions: one from each line, deterministically from a seed.</summary>
public static class MissionSets
{
    /// <param name="isOpen">Whether the player can do the mission today.</param>
    /// <param name="last">The ids of the previous set, which are not offered again.</param>
    public static List<MissionData> Pick(DesignTables tables, int seed, int playerLevel, Predicate<MissionData> isOpen, IReadOnlySet<string> last)
    {
        var random = new Random(seed);
        var set = new List<MissionData>();
        foreach (var line in tables.Missions.GetValues().GroupBy(mission => mission.Priority).OrderByDescending(line => line.Key))
        {
            MissionData[] open = [.. line.Where(mission => playerLevel >= mission.PlayerLevelMin && isOpen(mission))];
            MissionData[] fresh = [.. open.Where(mission => !last.Contains(mission.ID))];
            if (open.Length > 0)
                set.Add(fresh.Length > 0 ? fresh[random.Next(fresh.Length)] : open[random.Next(open.Length)]);
        }

        return set;
    }
}
