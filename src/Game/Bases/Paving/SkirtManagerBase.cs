namespace Ironvale.Game;

/// <summary>Keeps a ground state for each one-metre cell in a strip of the land, and chooses a tile for it from its neighbours.</summary>
public abstract partial class SkirtManagerBase : Behaviour
{
    public const int TOTAL_GRID_LENGTH = 51, TOTAL_GRID_WIDTH = 30;

    /// <summary>Cells around a building that count as its ground; no squad lands on them.</summary>
    public const int DIRT_WIDTH = 8;

    /// <summary>The rows of the strip, without <see cref="m_ZEnd"/>.</summary>
    protected internal int m_ZStart, m_ZEnd = TOTAL_GRID_LENGTH;
    protected readonly GroundState[,] m_GroundStates = new GroundState[TOTAL_GRID_WIDTH, TOTAL_GRID_LENGTH];

    /// <summary>The chance that a plain cell gets the first tile of its list.</summary>
    [Authored] private int m_UseFirstTilePercent = 85;
    [Authored] private int m_RandomSeed = 100;

    /// <summary>Both may stay empty where the ground is painted.</summary>
    [Authored] private Model[] m_GrassPrefab = [];
    [Authored] private TileSet m_Dirt = new();

    public enum GroundState
    {
        Empty,
        Grass,
        Dirt,
        DirtEdge,
        Concrete,
        ConcreteEdge,
    }

    /// <summary>The centre of cell (0, 0).</summary>
    public static Vector3 GRID_OFFSET { get; } = new(-11.5f, 0, -21.5f);

    protected static IEnumerable<(int I, int J)> Cells =>
        from i in Enumerable.Range(0, TOTAL_GRID_WIDTH) from j in Enumerable.Range(0, TOTAL_GRID_LENGTH) select (i, j);

    public static Vector3 GetGridOffset() => GRID_OFFSET;

    /// <summary>Beyond the strip everything reads as dirt.</summary>
    public GroundState Ground(int i, int j) => Contains(i, j) ? m_GroundStates[i, j] : GroundState.Dirt;

    /// <summary>Rebuilds the ground. Without <paramref name="forceBatch"/>, changed blocks stay unmerged, which suits a drag.</summary>
    public virtual void CreateSkirts(bool forceBatch)
    {
        ClearGroundStates();
        CalculateTiles();
        InstantiateAllTiles();
        MergeBlocks(forceBatch);
    }

    /// <summary>Grass, with a rim of dirt on all sides but the north.</summary>
    public void ClearGroundStates()
    {
        foreach ((int i, int j) in Cells)
        {
            m_GroundStates[i, j] = !Contains(i, j) ? GroundState.Empty
                : IsOuterColumn(i) || j == m_ZStart ? GroundState.DirtEdge
                : GroundState.Grass;
        }
    }

    public virtual Model? GetTile(int i, int j) => m_GroundStates[i, j] switch
    {
        GroundState.Grass => InstantiateTile(m_GrassPrefab, i, j),
        GroundState.Dirt => InstantiateTile(m_Dirt.m_Full, i, j),
        GroundState.DirtEdge => Pick(m_Dirt, GetShape(i, j, GroundState.Dirt, GroundState.Grass), i, j),
        _ => null,
    };

    /// <summary>Picks a plain tile; a cell always gets the same one. The last of the list is never picked.</summary>
    public Model? InstantiateTile(Model[] templates, int x, int y)
    {
        if (templates.Length == 0)
            return null;
        var random = new Rng(unchecked(x * m_RandomSeed * 100000000 + y));
        return templates[random.Int(1, 100) < m_UseFirstTilePercent ? 0 : random.Int(0, templates.Length - 1)];
    }

    /// <summary>Like <see cref="InstantiateTile"/>, but with equal chances.</summary>
    public Model? InstantiateEdgeTile(Model[] templates, int x, int y) =>
        templates.Length == 0 ? null : templates[new Rng(y + x * 1000 + m_RandomSeed).Int(0, templates.Length - 1)];

    protected static bool IsOuterColumn(int i) => i is 0 or TOTAL_GRID_WIDTH - 1;

    protected bool IsOuterRow(int j) => j == m_ZStart || j == m_ZEnd - 1;

    protected bool Contains(int i, int j) => i is >= 0 and < TOTAL_GRID_WIDTH && j >= m_ZStart && j < m_ZEnd;

    /// <summary>Marks the cells that are not plain grass.</summary>
    protected virtual void CalculateTiles()
    {
    }

    protected Model? Pick(TileSet tiles, TileShape shape, int i, int j) =>
        shape == TileShape.Full ? InstantiateTile(tiles.m_Full, i, j) : InstantiateEdgeTile(tiles.GetRim(shape), i, j);

    /// <summary>The shape of a cell on the rim between two surfaces. The first matching rule wins.</summary>
    protected TileShape GetShape(int i, int j, GroundState inner, GroundState outer)
    {
        bool n = Out(0, 1), e = Out(1, 0), s = Out(0, -1), w = Out(-1, 0), ne = Out(1, 1), se = Out(1, -1), sw = Out(-1, -1), nw = Out(-1, 1);
        if (s)
            return Choose(e || ne, TileShape.Corner25NW, w || nw, TileShape.Corner25NE, TileShape.EdgeN);
        if (n)
            return Choose(w || sw, TileShape.Corner25SE, e || se, TileShape.Corner25SW, TileShape.EdgeS);
        if (w)
            return Choose(ne, TileShape.Corner25SE, se, TileShape.Corner25NE, TileShape.EdgeE);
        if (e)
            return Choose(sw, TileShape.Corner25NW, nw, TileShape.Corner25SW, TileShape.EdgeW);
        if (se && nw && In(1, 1) && In(-1, -1))
            return TileShape.CornersNE_SW;
        if (ne && sw && In(1, -1) && In(-1, 1))
            return TileShape.CornersNW_SE;
        return sw ? TileShape.Corner75NE
            : se ? TileShape.Corner75NW
            : nw ? TileShape.Corner75SE
            : ne ? TileShape.Corner75SW
            : TileShape.Full;

        static TileShape Choose(bool isFirst, TileShape first, bool isSecond, TileShape second, TileShape other) =>
            isFirst ? first
            : isSecond ? second
            : other;

        bool Out(int east, int north) => Ground(i + east, j + north) == outer;
        bool In(int east, int north) => Ground(i + east, j + north) == inner;
    }
}
