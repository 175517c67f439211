using Ironvale.Game.Island;

namespace Ironvale.Game;

/// <summary>The form of the map's islands: the union of the hexagons with a ragged coast, level where buildings stand.</summary>
/// <param name="isScenery">All hexagons; true for those that never hold a building.</param>
/// <param name="camps">In the order in which they open.</param>
internal sealed class MapShape(IReadOnlyDictionary<Hex, bool> isScenery, Hex[] camps)
{
    /// <summary>The heights of the sea and of the ground around buildings.</summary>
    public const float WATER = -.3f, LEVEL = .02f;

    private const float OPEN_SEA = 1.8f;

    /// <summary>The middle of the island with the headquarters is nearer to them than this.</summary>
    private const float HOME = 4;

    /// <summary>The least land around the hexagons, so that their borders don't end in the surf.</summary>
    private const float BEACH = .13f;

    /// <summary>The radius around a building that is always land.</summary>
    private const float PLOT = 1.38f;

    /// <summary>The cell at the start of <see cref="m_Cells"/>.</summary>
    private readonly Hex m_First = new(isScenery.Keys.Min(static cell => cell.Column), isScenery.Keys.Min(static cell => cell.Row));

    /// <summary>The same as a grid, since painting the map looks up millions of cells; null is sea.</summary>
    private readonly bool?[,] m_Cells = ToGrid(isScenery);

    /// <summary>The middle of the island that each hexagon belongs to.</summary>
    private readonly Dictionary<Hex, Vector2> m_Islands = FindIslands([.. isScenery.Keys]);

    private readonly MapTerraces m_Terraces = new(FindIslands([.. isScenery.Keys]));

    public IReadOnlyDictionary<Hex, bool> IsScenery => isScenery;

    /// <summary>The hexagons of each island.</summary>
    public IEnumerable<IGrouping<Vector2, Hex>> Islands => m_Islands.GroupBy(static hex => hex.Value, static hex => hex.Key);

    public Hex[] Camps => camps;

    /// <summary>A text that changes whenever the shape does.</summary>
    public string Source => string.Concat(isScenery);

    /// <summary>From dry over green to rocky, in patches larger than a hexagon.</summary>
    public static float Climate(float x, float z) => Noise.Clouds(x * .16f + 31, z * .16f + 7, 2);

    /// <summary>Returns which region the nearest hexagon belongs to: 0 around the headquarters, the others in each direction from there.</summary>
    public int FindRegion(float x, float z, int regions)
    {
        var point = new Vector2(x, z);
        Hex near = Hex.Near(point), nearest = near;
        float least = float.MaxValue;
        for (int i = 0; i < 9; i++)
        {
            var cell = new Hex(near.Column + i % 3 - 1, near.Row + i / 3 - 1);
            float distance = cell.Distance(point);
            if (distance < least && CellAt(cell) != null)
                (nearest, least) = (cell, distance);
        }

        if (!m_Islands.TryGetValue(nearest, out Vector2 middle) || middle.Length() < HOME)
            return 0;
        float turn = MathF.Atan2(middle.Y, middle.X) / MathF.Tau + 1;
        return 1 + (int)MathF.Round(turn * (regions - 1)) % (regions - 1);
    }

    /// <summary>Distance to the water line, negative on land.</summary>
    public float Coast(float x, float z) => Measure(x, z).Coast;

    public float Rise(float x, float z) => m_Terraces.GetRise(new Vector2(x, z));

    public float Height(float x, float z)
    {
        (float coast, float plot) = Measure(x, z);
        if (coast > 0)
            return WATER - coast * .75f;
        float hills = Maths.Smooth(-.45f, -1.1f, coast) * Maths.Smooth(.85f, 1.9f, plot) * Noise.At(x * 1.1f + 4, z * 1.1f) * .7f;
        float rise = Rise(x, z), beach = float.Lerp(.55f, .3f, Maths.Clamp01(rise / MapTerraces.STEP));
        return float.Lerp(WATER, LEVEL + rise, 1 - MathF.Pow(1 - Maths.Clamp01(-coast / beach), 2)) + hills;
    }

    /// <returns>The distances to the water line and to the centre of the nearest building.</returns>
    private (float Coast, float Plot) Measure(float x, float z)
    {
        var point = new Vector2(x, z);
        Hex near = Hex.Near(point);
        float border = OPEN_SEA, plot = 9, frame = OPEN_SEA;
        for (int i = 0; i < 9; i++)
        {
            var cell = new Hex(near.Column + i % 3 - 1, near.Row + i / 3 - 1);
            if (CellAt(cell) is not { } isEmpty)
                continue;

            // Overlapping circles, unlike the hexagons themselves, leave no crease where two cells meet.
            float distance = Vector2.Distance(point, cell.Center), outside = cell.Distance(point);
            frame = MathF.Min(frame, outside);
            border = SmoothMin(border, float.Lerp(outside, distance - 1.36f, .5f));
            plot = isEmpty ? plot : MathF.Min(plot, distance);
        }

        if (border >= OPEN_SEA)
            return (OPEN_SEA, plot);
        float ragged = (Noise.Clouds(x * .55f + 3, z * .55f, 3) - .5f) * 1.3f + (Noise.At(x * 1.9f, z * 1.9f) - .5f) * .22f;
        float inland = Maths.Smooth(0, -.3f, border);
        float coast = border + .02f + ragged * (1 - inland) - inland * .3f;
        return (MathF.Min(MathF.Min(coast, frame - BEACH), plot - PLOT), plot);
    }

    private static Dictionary<Hex, Vector2> FindIslands(HashSet<Hex> left)
    {
        var islands = new Dictionary<Hex, Vector2>();
        while (left.Count > 0)
        {
            List<Hex> island = [left.First()];
            left.Remove(island[0]);
            for (int i = 0; i < island.Count; i++)
            {
                Hex[] neighbours = [.. left.Where(other => Vector2.Distance(other.Center, island[i].Center) < Hex.HALF_WIDTH * 2.1f)];
                island.AddRange(neighbours);
                left.ExceptWith(neighbours);
            }

            Vector2 middle = island.Aggregate(Vector2.Zero, static (sum, cell) => sum + cell.Center) / island.Count;
            island.ForEach(cell => islands.Add(cell, middle));
        }

        return islands;
    }

    private bool? CellAt(Hex cell)
    {
        int column = cell.Column - m_First.Column, row = cell.Row - m_First.Row;
        return column >= 0 && column < m_Cells.GetLength(0) && row >= 0 && row < m_Cells.GetLength(1) ? m_Cells[column, row] : null;
    }

    private static bool?[,] ToGrid(IReadOnlyDictionary<Hex, bool> cells)
    {
        int west = cells.Keys.Min(static cell => cell.Column), north = cells.Keys.Min(static cell => cell.Row);
        var grid = new bool?[cells.Keys.Max(static cell => cell.Column) - west + 1, cells.Keys.Max(static cell => cell.Row) - north + 1];
        foreach ((Hex cell, bool isScenery) in cells)
            grid[cell.Column - west, cell.Row - north] = isScenery;
        return grid;
    }

    private static float SmoothMin(float a, float b)
    {
        const float BLEND = 1.5f;
        float overlap = MathF.Max(BLEND - MathF.Abs(a - b), 0) / BLEND;
        return MathF.Min(a, b) - overlap * overlap * BLEND / 4 * Maths.Smooth(1.2f, 0, MathF.Max(a, b));
    }
}
