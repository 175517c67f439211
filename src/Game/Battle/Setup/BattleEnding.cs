namespace Ironvale.Game;

/// <summary>Why a battle ended.</summary>
public enum BattleEnding
{
    /// <summary>The battle is still on.</summary>
    None,
    HQ,
    Time,

    /// <summary>No attacker is alive and no squad can be paid for, not even with the points on their way.</summary>
    WipeOut,
    Retreat,
    Cheat,
}
