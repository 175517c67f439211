namespace Ironvale.Game;

/// <summary>The buttons and badges over the map.</summary>
public interface IWorldMapHud
{
    void HandleInvasionState(ServerInterface.InvasionLoadResponse reply);
}
