/*
 * Describes a loading hint and the players who may see it, by faction, tier and level.
 */
namespace Ironvale.Rules;

/// <summary>A line to read while the game loads.</summary>
[Sheet(JSON_NAME)]
public sealed class LoadingHint
{
    public const string JSON_NAME = "LoadingScreens";

    [TextKey] public string m_TextName = "";
    public Faction m_Faction;
    public int m_PvPTierMin = 1;
    public int m_PvPTierMax = 2;
    public int m_PlayerLevelMin = 1;
    public int m_PlayerLevelMax = 2;
    public int m_ScreenDest;

    /// <summary>
    /// Both ranges include their ends, so the default tiers 1 to 2 admit 1 and 2 but not 3.
    /// </summary>
    public bool IsFor(Faction faction, int tier, int level) =>
        m_Faction == faction
        && tier >= m_PvPTierMin && tier <= m_PvPTierMax
        && level >= m_PlayerLevelMin && level <= m_PlayerLevelMax;
}
