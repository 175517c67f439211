/*
 * Keeps one claim per tile in a static dictionary that is emptied on a host reset. FindBestTile
 * ranks the tiles around a target and checks the block around each promising one against these
 * claims and the terrain. It reserves nothing, so a caller that wants to keep the block has to
 * claim its tiles before another search runs.
 */
namespace Ironvale.Game;

/// <summary>Records which scene object has claimed each ground tile, and finds free blocks of tiles.</summary>
public static partial class TileManager
{
    /// <summary>The width of the distance bands within which candidates count as equally close to the target.</summary>
    private const float CLOSE_ENOUGH = 1;

    private static readonly Dictionary<Tile, TileInfo> s_Tiles = [];

    static TileManager() => Host.OnReset(ResetTiles);

    /// <summary>
    /// Without force an existing claim stays and the caller isn't told, so check CanClaimTile first
    /// if it matters.
    /// </summary>
    public static void ClaimTile(Tile t, SceneObject owner, bool force = false)
    {
        if (force || !s_Tiles.ContainsKey(t))
            s_Tiles[t] = new TileInfo(owner);
    }

    public static void ReleaseTile(Tile t, SceneObject? owner)
    {
        if (IsTileClaimed(t, owner))
            s_Tiles.Remove(t);
    }

    /// <summary>Without an owner, any claim counts.</summary>
    public static bool IsTileClaimed(Tile t, SceneObject? owner = null) =>
        s_Tiles.TryGetValue(t, out TileInfo claim) && (owner == null || claim.BelongsTo(owner));

    /// <summary>
    /// An owner's own claim doesn't stand in its way; with a null owner only an unclaimed tile
    /// passes.
    /// </summary>
    public static bool CanClaimTile(Tile t, SceneObject? owner) => !s_Tiles.TryGetValue(t, out TileInfo claim) || claim.BelongsTo(owner);

    public static bool CanClaimTiles(Tile[] tiles, SceneObject? owner)
    {
        foreach (Tile tile in tiles)
        {
            if (!CanClaimTile(tile, owner))
                return false;
        }

        return true;
    }

    public static void ResetTiles() => s_Tiles.Clear();

    /// <summary>Writes a free block of gridSize × gridSize tiles near the target into the array, without claiming it.</summary>
    public static bool FindBestTile(
        Tile[] tiles, SceneObject? obj, Vector3 targetPos, int gridSize, float searchSize, MovementElement element,
        bool bestIsClosestToTarget, bool forwardArc)
    {
        if (!obj.Exists())
            return false;
        if (tiles.Length != gridSize * gridSize)
        {
            Log.Error($"TileManager.FindBestTile() Improverly sized array {tiles.Length} expected size {gridSize * gridSize}");
            return false;
        }

        Vector2 target = Util.Vector3To2(targetPos), start = Util.Vector3To2(obj.Transform.Position);
        // Points from the target back to the object, so that a negative dot product below marks
        // tiles on the far side. A zero vector gives 0 for each tile and thus turns this filter
        // off.
        Vector2 side = forwardArc && !Util.IsVector2Zero(start - target) ? start - target : Vector2.Zero;
        // The square only bounds the search; the length check cuts it to a circle. The upper ends
        // are exclusive as tile centres lie half a unit further: around 10 with reach 3, tiles 7
        // to 12 have centres 7.5 to 12.5.
        int reach = (int)MathF.Ceiling(searchSize), centerX = Maths.Round(target.X), centerZ = Maths.Round(target.Y);
        Tile? best = null;
        (int Band, float Distance) bestRank = (int.MaxValue, 0);
        for (int x = centerX - reach; x < centerX + reach; x++)
        {
            for (int z = centerZ - reach; z < centerZ + reach; z++)
            {
                var tile = new Tile(x, z);
                Vector2 offset = tile.GetPosition2() - target;
                if (offset.LengthSquared() > searchSize * searchSize || Vector2.Dot(side, offset) < 0)
                    continue;
                // Tuples compare by band first, then by squared distance to the object. Tiles 1.2
                // and 1.9 from the target share band 1, so the one nearer the object wins, while
                // one at 2.1 loses to both.
                int band = bestIsClosestToTarget ? (int)(offset.Length() / CLOSE_ENOUGH) : 0;
                (int, float) rank = (band, Util.SqrDistance2(tile.GetPosition2(), start));
                // The cheap comparison comes first, so that blocks are only tested for tiles that
                // would beat the best so far. On a tie the earlier tile stays.
                if (rank.CompareTo(bestRank) < 0 && IsBlockFree(tile, gridSize, obj, element))
                {
                    best = tile;
                    bestRank = rank;
                }
            }
        }

        if (best is { } found)
            WriteBlock(found, gridSize, tiles);
        return best != null;
    }

    /// <summary>
    /// Index runs along z first, then down in x. An even block can't be centred and reaches further
    /// towards +x and -z: size 2 around (5, 5) covers x 5 to 6 and z 4 to 5.
    /// </summary>
    private static Tile BlockTile(Tile center, int gridSize, int index) =>
        new(center.x + gridSize / 2 - index / gridSize, center.z + index % gridSize - gridSize / 2);

    private static bool IsBlockFree(Tile center, int gridSize, SceneObject owner, MovementElement element)
    {
        for (int i = 0; i < gridSize * gridSize; i++)
        {
            Tile tile = BlockTile(center, gridSize, i);
            if (!CanClaimTile(tile, owner) || !BraskUtil.CanPathToElement(element, tile.GetElement()))
                return false;
        }

        return true;
    }

    /// <summary>
    /// The centre goes first and is skipped in the loop, so the array is filled exactly: size 2
    /// around (5, 5) gives (5, 5), (6, 4), (6, 5), (5, 4).
    /// </summary>
    private static void WriteBlock(Tile center, int gridSize, Tile[] tiles)
    {
        tiles[0] = center;
        for (int i = 0, next = 1; i < tiles.Length; i++)
        {
            Tile tile = BlockTile(center, gridSize, i);
            if (tile != center)
                tiles[next++] = tile;
        }
    }

    private readonly record struct TileInfo(SceneObject Unit)
    {
        /// <summary>
        /// The claim of an object that no longer exists matches no owner, yet its entry still
        /// occupies the tile.
        /// </summary>
        public bool BelongsTo(SceneObject? owner) => Unit.Exists() && Unit == owner;
    }
}
