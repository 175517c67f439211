/*
 * Answers height queries from a sparse table that holds only tiles with registered heights; other
 * tiles get the default for their terrain. SetTileHeight returns a handle, which its owner must
 * pass to ClearTileHeight to take that height back.
 */
using static Ironvale.Game.TileManager;

namespace Ironvale.Game;

/// <summary>The ground height of every tile: 0 on land and the water level at sea, unless something has registered another.</summary>
public static partial class HeightManager
{
    public const float WATER_HEIGHT = -1.5f;
    public const float INVALID_HEIGHT = -1000;

    private static readonly Dictionary<Tile, HeightList> s_Tiles = new(200);

    static HeightManager() => Host.OnReset(s_Tiles.Clear);

    public static float GetHeight(Vector3 position) => GetTileHeight(new Tile(position));

    /// <summary>
    /// A registered height replaces the default instead of competing with it: -2 on land yields -2,
    /// not 0.
    /// </summary>
    public static float GetTileHeight(Tile tile) => s_Tiles.TryGetValue(tile, out HeightList? list) ? list.GetHeight() : GetDefaultHeight(tile);

    public static float GetDefaultHeight(Tile tile) => GetElementHeight(Shore.GetTileElement(tile));

    public static float GetElementHeight(MovementElement element) => element == MovementElement.Sea ? WATER_HEIGHT : 0;

    public static Vector3 AdjustPosition(Vector3 position) => position with { Y = GetHeight(position) };

    public static Vector3 AdjustPosition2(Vector2 position) => AdjustPosition(Util.Vector2To3(position, 0));

    /// <summary>
    /// The comparison is strict, so INVALID_HEIGHT itself is invalid.
    /// </summary>
    public static bool IsHeightValid(float height) => height > INVALID_HEIGHT;

    /// <summary>With a reference transform, the height is relative to it and follows it up and down.</summary>
    public static Handle SetTileHeight(Tile tile, float height, Transform? reference = null)
    {
        if (!s_Tiles.TryGetValue(tile, out HeightList? list))
            s_Tiles[tile] = list = new HeightList();
        return new Handle(list.AddHeight(height, reference), tile);
    }

    public static void ClearTileHeight(Handle handle)
    {
        if (!handle.IsValid())
            return;
        if (s_Tiles.TryGetValue(handle.GetTile(), out HeightList? list))
        {
            list.ClearHeight(handle.GetIndex());
            // An empty list must go, or GetTileHeight would return its -1000 instead of the
            // default.
            if (!list.IsValid())
                s_Tiles.Remove(handle.GetTile());
        }

        // The slot may be reused by another registration, so clearing twice with the same handle
        // must not reach it.
        handle.Invalidate();
    }

    /// <summary>Identifies one registered height, for clearing it later.</summary>
    public sealed class Handle(int index = -1, Tile tile = default)
    {
        /// <summary>
        /// A handle made without arguments starts at -1, which makes clearing it do nothing.
        /// </summary>
        private int m_Index = index;

        public bool IsValid() => m_Index >= 0;

        public Tile GetTile() => tile;

        public int GetIndex() => m_Index;

        public void Invalidate() => m_Index = -1;
    }
}
