namespace Ironvale.Rules;

/// <summary>The rule for player level-ups.</summary>
public static class PlayerLevels
{
    /// <summary>Returns the new level for the XP of the player's better faction. Levels never decrease.</summary>
    public static int GetLevelAfter(DesignTables tables, int level, long xp)
    {
        while (tables.PlayerProgression.TryGet(level, out PlayerProgression? row)
               && xp >= (long)row.m_XPToNext + (long)row.m_TotalXP
               && tables.PlayerProgression.Contains(level + 1))
            level++;
        return level;
    }
}
