using System.Collections.Concurrent;

namespace Ironvale.Game.Island;

/// <summary>An island's terrain kinds sampled on a fine grid, because battles ask for them far too often to evaluate noise.</summary>
internal sealed class TerrainMap
{
    private const int SIZE = 320, CELLS_PER_METRE = 4;
    private const float WEST = -34, SOUTH = -38;

    /// <summary>By the source of the island: battles return to the same few.</summary>
    private static readonly ConcurrentDictionary<string, TerrainMap> s_Known = [];

    private readonly TerrainKind[] m_Kinds = new TerrainKind[SIZE * SIZE];

    private TerrainMap(IslandShape shape) => Parallel.For(0, SIZE, Workers.Options, row =>
    {
        for (int column = 0; column < SIZE; column++)
            m_Kinds[row * SIZE + column] = shape.KindAt(WEST + (column + .5f) / CELLS_PER_METRE, SOUTH + (row + .5f) / CELLS_PER_METRE);
    });

    public static TerrainMap Get(IslandData island, IslandShape shape) =>
        s_Known.GetOrAdd(island.Source, static (_, shape) => new TerrainMap(shape), shape);

    /// <summary>Everything beyond the grid is sea.</summary>
    public TerrainKind KindAt(float x, float z)
    {
        float column = (x - WEST) * CELLS_PER_METRE, row = (z - SOUTH) * CELLS_PER_METRE;
        return column is >= 0 and < SIZE && row is >= 0 and < SIZE ? m_Kinds[(int)row * SIZE + (int)column] : TerrainKind.Sea;
    }
}
