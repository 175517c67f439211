namespace Ironvale.Game;

/// <summary>The base that stands in the present scene.</summary>
public interface IPlayerBase
{
    /// <summary>Puts up what comes with new land.</summary>
    void SpawnAreaBuildings(ServerInterface.AreaUnlock buildings);
}
