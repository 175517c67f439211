namespace Ironvale.Messages;

/// <summary>The outcome of a past battle, stored as text in <see cref="ActivityLogItem.data1"/>.</summary>
public class BattleDetails
{
    public Dictionary<string, decimal>? rewards;
    public string[]? injured_units;
    public string[]? deployed_units;
    public int[]? destroyed_buildings;
    public string node = "";

    /// <summary>The other player's.</summary>
    public BattleAlliance? alliance;
    public int result;
    public int level;
    public int pvpTier;
    public int attackerFaction = -1;
}
