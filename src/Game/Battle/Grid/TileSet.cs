/*
 * Stores each reservation twice, by tile and by owner, so that lookups and releases from either
 * side need no full scan. Both dictionaries must change together, and an entry is dropped once its
 * list or set is empty. IsReserved and AllTiles rely on that, as they look at keys alone.
 */
using static Ironvale.Game.TileManager;

namespace Ironvale.Game;

/// <summary>A two-way registry between tiles and the owners that reserve them.</summary>
public sealed class TileSet<T>
    where T : notnull
{
    private readonly Dictionary<Tile, List<T>> m_Tiles = new(200);
    private readonly Dictionary<T, HashSet<Tile>> m_Sets = new(50);

    public void Reserve(Tile tile, T id)
    {
        if (!m_Sets.TryGetValue(id, out HashSet<Tile>? tiles))
            m_Sets[id] = tiles = new HashSet<Tile>(10);
        // A repeated reservation ends here, which keeps an owner from being listed twice; one
        // Release therefore undoes any number of Reserve calls.
        if (!tiles.Add(tile))
            return;
        if (!m_Tiles.TryGetValue(tile, out List<T>? owners))
            m_Tiles[tile] = owners = new List<T>(5);
        owners.Add(id);
    }

    public void Release(Tile tile, T id)
    {
        RemoveOwner(tile, id);
        RemoveTile(tile, id);
    }

    public void ReleaseAll(T id)
    {
        // Taking the set out first lets the loop walk it undisturbed: RemoveOwner touches m_Tiles
        // only, whereas Release would change the set during enumeration.
        if (!m_Sets.Remove(id, out HashSet<Tile>? tiles))
            return;
        foreach (Tile tile in tiles)
            RemoveOwner(tile, id);
    }

    /// <summary>Releases the tile for all of its owners.</summary>
    public void ForceRelease(Tile t)
    {
        if (!m_Tiles.Remove(t, out List<T>? owners))
            return;
        foreach (T id in owners)
            RemoveTile(t, id);
    }

    public bool IsReserved(Tile tile) => m_Tiles.ContainsKey(tile);

    public Dictionary<Tile, List<T>>.KeyCollection AllTiles() => m_Tiles.Keys;

    /// <summary>The live list of the tile's owners, or null when it has none.</summary>
    public List<T>? GetTileInfo(Tile t) => m_Tiles.GetValueOrDefault(t);

    private void RemoveOwner(Tile tile, T id)
    {
        if (m_Tiles.TryGetValue(tile, out List<T>? owners) && owners.Remove(id) && owners.Count == 0)
            m_Tiles.Remove(tile);
    }

    private void RemoveTile(Tile tile, T id)
    {
        if (m_Sets.TryGetValue(id, out HashSet<Tile>? tiles) && tiles.Remove(tile) && tiles.Count == 0)
            m_Sets.Remove(id);
    }
}
