namespace Ironvale.Rules;

/// <summary>When a player's level rises.</summary>
public static class PlayerLevels
{
    /// <summary>The level of a player who had one and now has this XP on his better side. Levels never fall.</summary>
    public static int GetLevelAfter(DesignTables tables, int level, long xp)
    {
        while (tables.PlayerProgression.TryGet(level, out PlayerProgression? row)
               && xp >= (long)row.m_XPToNext + (long)row.m_TotalXP
               && tables.PlayerProgression.Contains(level + 1))
            level++;
        return level;
    }
}
