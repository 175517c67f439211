/*
 * Writes one row per player level and converts XP back to a level for other code. Both directions
 * use GetXPToNext, so the sheet and GetLevel stay in step when the curve changes.
 */
namespace Ironvale.ContentBuild.Data;

/// <summary>The player levels: XP to the next level, squad slots, action points and the level-up crate.</summary>
internal sealed class PlayerLevelSheet : ISheetMaker
{
    private const int LEVELS = 40;
    private const int FIRST_SQUAD_PLACES = 3;

    public void Make(DesignFolder design, SheetSet sheets)
    {
        int[] squadSteps = ReadSteps(design, "Squad");
        int[] spellSteps = ReadSteps(design, "Spell");
        int total = 0;
        for (int level = 1; level <= LEVELS; level++)
        {
            // The total is raised only after the row is made, so m_TotalXP is what a player needs
            // to reach this level: 0, 18 and 38 for levels 1 to 3. The last level has nothing to
            // reach and stores 0.
            sheets.Add(new PlayerProgression
            {
                m_PlayerLevelID = $"PlayerLevel{CardNames.LevelToString(level)}",
                m_LevelNum = level,
                m_XPToNext = level < LEVELS ? GetXPToNext(level) : 0,
                m_TotalXP = total,
                m_UnitSlots = FIRST_SQUAD_PLACES + squadSteps.Count(step => step <= level),
                m_SpellSlots = spellSteps.Count(step => step <= level),
                m_StartingAP = 8 + level / 6,
                m_MaxAP = 10 + level / 3,
                m_RewardCargoID = GetReward(design, level),
            });
            total += GetXPToNext(level);
        }
    }

    public static int GetLevel(int xp)
    {
        int level = 1;
        // The XP of the current level is subtracted before the level rises. 37 XP leave 19 after
        // level 1, too few for the 20 of level 2, so the result is 2; 38 XP give 3.
        while (level < LEVELS && xp >= GetXPToNext(level))
            xp -= GetXPToNext(level++);
        return level;
    }

    /// <summary>A level may have a crate of its own.</summary>
    private static string GetReward(DesignFolder design, int level)
    {
        string own = $"Level{CardNames.LevelToString(level)}";
        // Tens are tested before fives because each multiple of ten is also one of five.
        return design["crates"].Any(row => row["Name"] == own) ? own
            : level % 10 == 0 ? nameof(CargoGrade.Gold)
            : level % 5 == 0 ? nameof(CargoGrade.Silver)
            : nameof(CargoGrade.Bronze);
    }

    private static int GetXPToNext(int level) => Growth.Round(18 + Math.Pow(level, 3) / 4);

    /// <summary>
    /// Each kind needs exactly one row, otherwise Single throws. A level listed twice grants two
    /// slots at once.
    /// </summary>
    private static int[] ReadSteps(DesignFolder design, string kind) =>
        [.. design["player_levels"].Single(row => row["Kind"] == kind).Words("Levels").Select(int.Parse)];
}
