namespace Ironvale.Rules;

/// <summary>Decides which actions count for a mission, an achievement or a tip.</summary>
public static class TaskRules
{
    /// <summary>A task without filters counts every action of its type; otherwise one of its filters must match.</summary>
    public static bool Counts(AchievableData task, AchievableType deed, int argument1 = -1, int argument2 = -1, Faction faction = Faction.None)
    {
        if (task.Type != deed)
            return false;

        bool filtered = task.m_CardID1 != -1 || task.m_CardID2 != -1 || task.Int1 != -1 || task.Int2 != -1
            || task.Faction1 != Faction.None || task.Faction2 != Faction.None;
        return !filtered || Names(task, argument1) || Names(task, argument2)
            || faction != Faction.None && (task.Faction1 == faction || task.Faction2 == faction);
    }

    public static int GetTarget(AchievableData task) => Math.Max(1, task.Val1);

    /// <summary>The side whose victories a task counts; None if it doesn't matter.</summary>
    public static Faction GetSide(AchievableData task) => task.Type switch
    {
        AchievableType.WinBraskPVE => Faction.Brask,
        AchievableType.WinSkarnPVE => Faction.Skarn,
        AchievableType.BattleWinFaction => Factions.IntToFaction(task.Int1),
        _ => Faction.None,
    };

    private static bool Names(AchievableData task, int argument) =>
        argument != -1
        && (task.m_CardID1 == argument || task.m_CardID2 == argument || task.Int1 == argument || task.Int2 == argument);
}
