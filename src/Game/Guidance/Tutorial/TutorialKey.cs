namespace Ironvale.Game;

/// <summary>Steps of the tutorial that other rules look at.</summary>
public enum TutorialKey
{
    /// <summary>The opening battle was fought.</summary>
    BigBattle = 100,

    /// <summary>The first turret stands.</summary>
    FirstBuilding = 110,

    /// <summary>The other side is ready for its first battle.</summary>
    SkarnPreBattle = 150,

    /// <summary>The first Oil was collected.</summary>
    ResourceChunk = 200,

    /// <summary>The headquarters is raised for the first time.</summary>
    UpgradeBuildingChunk = 210,

    /// <summary>A hero stands guard over the base.</summary>
    TipPostHero = 1001,

    /// <summary>The player has deployed a boat.</summary>
    TipDeployUnit = 1002,
}
