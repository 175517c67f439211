namespace Ironvale.Game;

/// <summary>How deep each point of the map lies within the bank of mist over hidden cells, measured on a grid.</summary>
internal sealed class MistCover
{
    public const float WIDTH = 56, DEPTH = 42, STEP = .5f;
    public const int COLUMNS = (int)(WIDTH / STEP) + 1, ROWS = (int)(DEPTH / STEP) + 1;

    /// <summary>The limits of what is measured, in metres.</summary>
    private const float OUTERMOST = -2.4f, INNERMOST = 2.6f;

    /// <summary>How far the bank reaches beyond hidden land over the sea, and over land in view, and how much faster it ends there.</summary>
    private const float BEACH = .55f, OVERLAP = .1f, LAND_EDGE = 4;

    /// <summary>The sea between so many hidden cells is hidden as well.</summary>
    private const int ENCLOSING = 3;

    private static readonly Vector2 s_Corner = new(-WIDTH / 2, -DEPTH / 2);

    private readonly HashSet<Hex> m_Land;
    private readonly float[] m_Depths = new float[COLUMNS * ROWS];

    /// <param name="covered">The hidden cells of the <paramref name="land"/>.</param>
    public MistCover(HashSet<Hex> covered, HashSet<Hex> land)
    {
        m_Land = land;
        HashSet<Hex> closed = [.. covered, .. covered.SelectMany(Around).Distinct().Where(IsEnclosed)];
        Parallel.For(0, m_Depths.Length, i => m_Depths[i] = Measure(PointAt(i), closed, land));

        bool IsEnclosed(Hex cell) =>
            !land.Contains(cell) && Around(cell).Count(covered.Contains) >= ENCLOSING && !Around(cell).Any(other => land.Contains(other) && !covered.Contains(other));
    }

    public static Vector2 PointAt(int index) => s_Corner + new Vector2(index % COLUMNS, index / COLUMNS) * STEP;

    /// <summary>Whether there may be mist at a point of the grid.</summary>
    public bool Reaches(int index) => m_Depths[index] > OUTERMOST;

    /// <summary>Returns the distance of a point from the rim of the bank in metres, negative outside.</summary>
    public float At(Vector2 point)
    {
        Vector2 place = Vector2.Clamp((point - s_Corner) / STEP, Vector2.Zero, new Vector2(COLUMNS - 1.01f, ROWS - 1.01f));
        int corner = (int)place.Y * COLUMNS + (int)place.X;
        float aside = place.X - (int)place.X;
        return float.Lerp(
            float.Lerp(m_Depths[corner], m_Depths[corner + 1], aside),
            float.Lerp(m_Depths[corner + COLUMNS], m_Depths[corner + COLUMNS + 1], aside), place.Y - (int)place.Y);
    }

    public bool IsSea(Vector2 point) => !m_Land.Contains(Hex.Near(point));

    private static IEnumerable<Hex> Around(Hex cell) => Enumerable.Range(0, 9)
        .Select(i => new Hex(cell.Column + i % 3 - 1, cell.Row + i / 3 - 1))
        .Where(other => other != cell && Vector2.Distance(other.Center, cell.Center) < Hex.HALF_WIDTH * 2.1f);

    private static float Measure(Vector2 point, HashSet<Hex> closed, HashSet<Hex> land)
    {
        const int ACROSS = 5;
        Hex near = Hex.Near(point);
        float toClosed = BEACH - OUTERMOST, toSea = INNERMOST, toOpen = INNERMOST - OVERLAP;
        for (int i = 0; i < ACROSS * ACROSS; i++)
        {
            var cell = new Hex(near.Column + i % ACROSS - ACROSS / 2, near.Row + i / ACROSS - ACROSS / 2);
            float distance = cell.Distance(point);
            if (closed.Contains(cell))
                toClosed = MathF.Min(toClosed, distance);
            else if (land.Contains(cell))
                toOpen = MathF.Min(toOpen, distance);
            else
                toSea = MathF.Min(toSea, distance);
        }

        float depth = MathF.Min((toClosed < 0 ? toSea : -toClosed) + BEACH, MathF.Min(toOpen, toOpen * LAND_EDGE) + OVERLAP);
        return Math.Clamp(depth, OUTERMOST, INNERMOST);
    }
}
