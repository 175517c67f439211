namespace Ironvale.Game;

/// <summary>The map of islands.</summary>
public interface IWorldMap
{
    int GetRadarLevel();

    /// <summary>Areas that the player holds.</summary>
    int GetBaseCount();

    void Deselect();

    void ServerResponse(ServerInterface.InvasionLoadResponse reply);

    void SetNewOpponentCost(int cost);

    void AddNodeFromServer(ServerInterface.MapNode node);
}
