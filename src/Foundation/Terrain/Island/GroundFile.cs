using System.Runtime.InteropServices;

namespace Ironvale.Game.Island;

/// <summary>Keeps an island's painted ground between runs, because painting it takes seconds of processor time.</summary>
internal static class GroundFile
{
    private const int HEAD = 2 * sizeof(int), SIZE = HEAD + GroundTile.BYTES;

    /// <returns>Empty if there is none for this version of the island.</returns>
    public static GroundTile[] Read(IslandData island)
    {
        byte[] file = DerivedData.Read(NameOf(island), island.Source) ?? [];
        var tiles = new GroundTile[file.Length / SIZE];
        for (int i = 0; i < tiles.Length; i++)
        {
            ReadOnlySpan<int> head = MemoryMarshal.Cast<byte, int>(file.AsSpan(i * SIZE, HEAD));
            tiles[i] = new GroundTile(head[0], head[1], file.AsMemory(i * SIZE + HEAD, GroundTile.BYTES));
        }

        return tiles;
    }

    /// <summary>Replaces the tiles that have been painted anew.</summary>
    /// <returns>False if they can't be saved.</returns>
    public static bool Add(IslandData island, IEnumerable<GroundTile> painted)
    {
        Dictionary<int, GroundTile> tiles = Read(island).ToDictionary(static tile => tile.Index);
        foreach (GroundTile tile in painted)
            tiles[tile.Index] = tile;
        byte[] file = new byte[tiles.Count * SIZE];
        Memory<byte> rest = file;
        foreach (GroundTile tile in tiles.Values)
        {
            MemoryMarshal.Write(rest.Span, tile.Index);
            MemoryMarshal.Write(rest.Span[sizeof(int)..], tile.Stamp);
            tile.Pixels.CopyTo(rest[HEAD..]);
            rest = rest[SIZE..];
        }

        return DerivedData.Write(NameOf(island), island.Source, file);
    }

    private static string NameOf(IslandData island) => "ground-" + island.Name;
}
