namespace Ironvale.Game;

/// <summary>One defence of the player's base.</summary>
public sealed record AttackStats
{
    /// <summary>The attacker's level.</summary>
    public int level;
    public string name = "";
    public string id = "";
    public string alliance = "";

    /// <summary>Seconds since it happened.</summary>
    public long time;

    public bool isLost;

    /// <summary>Negative or 0 if the defence was lost.</summary>
    public int trophies;
    public string attackerID = "";
    public int replayID;
    public int pvpTier;
}
