namespace Ironvale.Game;

/// <summary>Tutorial steps that other systems depend on.</summary>
public enum TutorialKey
{
    /// <summary>The opening battle was fought.</summary>
    BigBattle = 100,

    /// <summary>The first turret was built.</summary>
    FirstBuilding = 110,

    /// <summary>The other faction is ready for its first battle.</summary>
    SkarnPreBattle = 150,

    /// <summary>The first crate was opened.</summary>
    Cargo = 170,

    /// <summary>The first Oil was collected.</summary>
    ResourceChunk = 200,

    /// <summary>The first upgrade of the headquarters.</summary>
    UpgradeBuildingChunk = 210,

    /// <summary>A hero was posted at the base.</summary>
    TipPostHero = 1001,

    /// <summary>The player has deployed a boat.</summary>
    TipDeployUnit = 1002,
}
