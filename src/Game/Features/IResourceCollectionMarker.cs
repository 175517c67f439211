namespace Ironvale.Game;

/// <summary>The marker over a building whose production can be collected.</summary>
public interface IResourceCollectionMarker
{
    void AttachToBuilding(PlayerBuilding? building, Transform place);
}
