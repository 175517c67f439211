namespace Ironvale.Game;

/// <summary>Why a squad, or one of its units, may not fight.</summary>
public enum CantBattleReason
{
    None,
    TooFewUnits,
    MissingMainUnit,

    /// <summary>A boat on a map without water.</summary>
    LandLocked,

    /// <summary>A land unit on a map without land.</summary>
    SeaLegs,
    NeedResupply,
    LeadersCantSwim,
}
