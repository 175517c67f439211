namespace Ironvale.Server;

/// <summary>Adds XP to the active faction; both factions share the level.</summary>
internal static class Experience
{
    public static void Add(DesignTables tables, Player player, int xp)
    {
        player.Played.Exp += xp;
        player.Level = PlayerLevels.GetLevelAfter(tables, player.Level, player.Sides.Max(side => side.Exp));
    }
}
