namespace Ironvale.Game;

/// <summary>The battle of a tutorial chunk and the squad that the player is lent for it.</summary>
public sealed class BattleSetupData
{
    [Authored] private string m_PVEMapData = "";
    [Authored] private string[] m_Cards = [];
    [Authored] private string[] m_Spells = [];
    [Authored] private bool m_SkipPreBattle;

    /// <summary>Id of a <see cref="PveMapData"/> row.</summary>
    public string PVEMapData => m_PVEMapData;

    /// <summary>Full names of the unit cards, the leader first.</summary>
    public string[] Cards => m_Cards;

    /// <summary>Full names of the spell cards, the flare first.</summary>
    public string[] Spells => m_Spells;

    public bool SkipPreBattle => m_SkipPreBattle;
}
