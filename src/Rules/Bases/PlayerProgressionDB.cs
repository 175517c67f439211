namespace Ironvale.Rules;

/// <summary>The player levels.</summary>
public sealed class PlayerProgressionDB : DataBase<PlayerProgression, int>
{
    /// <summary>The level that an amount of XP reaches.</summary>
    public int GetLevel(float xp)
    {
        int level = 0;
        foreach (PlayerProgression row in GetValues())
        {
            if (row.m_TotalXP > xp)
                break;
            level++;
        }

        return Math.Max(1, level);
    }
}
