namespace Ironvale.Game;

/// <summary>The buttons and badges over the map.</summary>
public interface IWorldMapHud : UI.IHUDManager
{
    void HandleInvasionState(ServerInterface.InvasionLoadResponse reply);
}
