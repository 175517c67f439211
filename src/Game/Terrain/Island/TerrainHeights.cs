using static Ironvale.Game.TileManager;

namespace Ironvale.Game.Island;

/// <summary>Registers the heights of the island's slopes and hills, so that waders, flyers and shots follow the ground there.</summary>
public sealed class TerrainHeights : LoadingClientBehaviour
{
    private const int REACH = 40;

    private readonly List<HeightManager.Handle> m_Handles = [];

    protected override void PostLoadStart()
    {
        HomeIsland island = Get<HomeIsland>()!;
        for (int x = -REACH; x < REACH; x++)
        {
            for (int z = -REACH; z < REACH; z++)
            {
                var tile = new Tile(x, z);
                Vector2 center = tile.GetPosition2();
                if (island.KindAt(center) is TerrainKind.Slope or TerrainKind.Wild)
                    m_Handles.Add(HeightManager.SetTileHeight(tile, island.Height(center.X, center.Y)));
            }
        }
    }

    protected override void WhenDestroyed() => m_Handles.ForEach(HeightManager.ClearTileHeight);
}
