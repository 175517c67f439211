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
    /// <summary>
    /// No menu or question is open or waiting to open, no new building is being placed, no area of the map is selected, and no finished
    /// headquarters is about to be celebrated.
    /// </summary>
    NoScreenOpen,
    ScreenOpen,
    PvPRank,
    UnitReadyForRankUp,
    HasKeyManualEntry,
    HasCardQuantityOfRarity,

    /// <summary>The played faction owns one of two units, or any if none is named, at a level or above.</summary>
    HasCard,

    /// <summary>A card of the played faction needs drying.</summary>
    UnitSoaked,
    BuilderBusy,

    /// <summary>The played faction's first slot holds the tutorial's crate.</summary>
    HasTutorialCrate,

    /// <summary>The reward of a tip can be collected.</summary>
    TipReady,

    /// <summary>An offer of the store is used up, or is not on sale.</summary>
    SoldOut,

    /// <summary>A <see cref="TutorialButton"/> is on screen.</summary>
    TargetShown,

    /// <summary>There is a page on which players can rate the game.</summary>
    HasStorePage,

    /// <summary>The crate in the played faction's first slot waits to be started, and no other one is being opened.</summary>
    CrateToStart,

    /// <summary>A unit has come into the battle, whether or not it still stands.</summary>
    UnitLanded,

    /// <summary>A hero of the played faction guards the base.</summary>
    HeroPosted,

    /// <summary>A raid has left ruins in the base.</summary>
    BaseRaided,
}
