using static Ironvale.Server.Durations;

namespace Ironvale.Server;

/// <summary>What protects a real player's base from attacks, whether the attacker is real or simulated.</summary>
internal static class Shields
{
    public const int RAIDS_PER_ABSENCE = 8;

    private const int SHIELD = 12 * HOUR;
    private const int RAIDS_PER_DAY = 3;

    /// <summary>The base tutorial ends with these keys.</summary>
    private static readonly int[] s_TutorialKeys = [250, 260];

    public static bool IsPastTutorial(Player player) => s_TutorialKeys.All(player.Owns);

    public static bool IsOpenToAttack(DesignTables tables, Player player, Faction faction, long now) =>
        IsPastTutorial(player) && !IsShielded(tables, player[faction], now);

    /// <summary>
    /// Also looks ahead, because the raids of an absence are worked out at its end, when real attacks of later times are already known.
    /// </summary>
    public static bool IsShielded(DesignTables tables, Side side, long at)
    {
        Defence[] sameDay = [.. side.Defences.Where(defence => Math.Abs(at - defence.At) < DAY)];
        int mostLosses = tables.ResourceStealing.GetForLevel(new Home(tables, side).HqLevel)?.m_MaxBattlesLossProcessed_PerDay ?? 0;
        return side.Raids.Count >= RAIDS_PER_ABSENCE
            || sameDay.Length >= RAIDS_PER_DAY
            || sameDay.Any(defence => defence.IsLost && Math.Abs(at - defence.At) < SHIELD)
            || mostLosses > 0 && sameDay.Count(defence => defence.IsLost) >= mostLosses;
    }

    /// <summary>Keeps the last few defences, which covers an absence and the day after it.</summary>
    public static void Note(Side side, Raid raid)
    {
        const int KEPT = 16;

        side.Defences.Add(new Defence(raid.At, IsLost: raid.Stars > 0));
        side.Defences.Sort((a, b) => a.At.CompareTo(b.At));
        side.Defences.RemoveRange(0, Math.Max(0, side.Defences.Count - KEPT));
    }
}
