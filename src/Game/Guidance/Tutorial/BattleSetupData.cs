namespace Ironvale.Game;

/// <summary>The battle that a tutorial step starts.</summary>
public sealed class BattleSetupData
{
    /// <summary>Id of a <see cref="PveMapData"/> row.</summary>
    public string PVEMapData = "";

    /// <summary>Full names of the unit cards, the leader first.</summary>
    public string[] Cards = [];

    /// <summary>Full names of the spell cards, the flare first.</summary>
    public string[] Spells = [];

    public bool SkipPreBattle;
}
