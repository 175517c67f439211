namespace Ironvale.Game;

/// <summary>Steps of the tutorial that other rules look at.</summary>
public enum TutorialKey
{
    /// <summary>The opening battle was fought.</summary>
    BigBattle = 100,

    /// <summary>The first turret stands.</summary>
    FirstBuilding = 110,

    /// <summary>The first Oil was collected.</summary>
    ResourceChunk = 200,
}
