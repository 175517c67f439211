namespace Ironvale.Game;

/// <summary>What a <see cref="TutorialCondition"/> tests.</summary>
public enum ConditionType
{
    None,
    HasKey,
    GameMode,
    ObjectiveComplete,

    /// <summary>Despite its name, true while no crate is being opened.</summary>
    CargoInProgress,
    UnitKilled,

    /// <summary>Negates the next condition of the list.</summary>
    Not,

    /// <summary>Starts another group of the list; one group must hold entirely.</summary>
    Or,
    HasBuiltBuilding,
    CurrentFaction,
    NoScreenOpen,
    ScreenOpen,
    PvPRank,
    UnitReadyForRankUp,
    HasKeyManualEntry,
    HasCardQuantityOfRarity,
}
