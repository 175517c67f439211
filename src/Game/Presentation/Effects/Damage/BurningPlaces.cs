namespace Ironvale.Game;

/// <summary>
/// Finds where a building can burn: places that the player sees, with more of the building around them, so that no flame hangs in the air. Flags,
/// awnings, masts and barrels have air below them and don't burn, and neither does the bare floor.
/// </summary>
internal sealed class BurningPlaces
{
    private const int GRID = SeenSurface.GRID;

    /// <summary>How far the building has to reach beyond a place on the screen, in cells: as far as its flames.</summary>
    private const int ASIDE = 4, BELOW = 1, ABOVE = 3;

    /// <summary>How far fires are from each other, as a share of the width of the building.</summary>
    private const float APART = .38f;

    /// <summary>The share of its height below which there is only its floor.</summary>
    private const float LOW = .2f;

    /// <summary>Parts closer than this rest on each other, in metres.</summary>
    private const float GAP = .35f;

    private readonly Mesh m_Mesh;
    private readonly ModelPieces m_Pieces;
    private readonly SeenSurface m_Seen;
    private readonly bool[,] m_IsFirm = new bool[GRID, GRID];
    private readonly Bounds[] m_All;

    public BurningPlaces(Mesh mesh, ModelPieces pieces)
    {
        (m_Mesh, m_Pieces) = (mesh, pieces);
        m_All = [.. Enumerable.Range(0, mesh.Vertices.Length).Select(pieces.Of).Distinct().Select(pieces.BoundsOf)];
        m_Seen = new SeenSurface(mesh);
        for (int i = 0; i < GRID * GRID; i++)
            m_IsFirm[i % GRID, i / GRID] = m_Seen[i % GRID, i / GRID] is { } point && IsFirm(point);
    }

    /// <summary>Returns the place that is furthest to a side, of those with the most of the building around them.</summary>
    /// <param name="others">Places from which it should keep away.</param>
    public SurfacePoint Find(Vector3 side, IReadOnlyList<SurfacePoint> others)
    {
        Vector3 center = m_Mesh.Bounds.Center, size = Vector3.Max(m_Mesh.Bounds.Size, new Vector3(.1f));
        return Enumerable.Range(0, GRID * GRID).Select(static i => (X: i % GRID, Y: i / GRID)).Where(cell => m_Seen[cell.X, cell.Y] != null)
            .OrderBy(cell => !m_IsFirm[cell.X, cell.Y])
            .ThenBy(cell => others.Any(other => Vector3.Distance(other.On(m_Mesh), m_Seen[cell.X, cell.Y]!.Value.On(m_Mesh)) < size.X * APART))
            .ThenByDescending(cell => CountAround(cell.X, cell.Y))
            .ThenByDescending(cell => Vector3.Dot((m_Seen[cell.X, cell.Y]!.Value.On(m_Mesh) - center) / size, side))
            .Select(cell => m_Seen[cell.X, cell.Y]!.Value).FirstOrDefault();
    }

    /// <summary>Whether parts of the building lie on each other from the ground up to a place.</summary>
    private bool IsFirm(SurfacePoint point)
    {
        Vector3 place = point.On(m_Mesh);
        if (place.Y < m_Mesh.Bounds.Min.Y + m_Mesh.Bounds.Size.Y * LOW)
            return false;
        float foot = m_Pieces.BoundsOf(m_Pieces.Of(point.A)).Min.Y, ground = m_Mesh.Bounds.Min.Y + GAP;
        while (foot > ground)
        {
            float lower = m_All.Where(piece => piece.Max.Y > foot - GAP && piece.Contains(place with { Y = piece.Center.Y }))
                .Select(static piece => piece.Min.Y).DefaultIfEmpty(foot).Min();
            if (lower >= foot)
                return false;
            foot = lower;
        }

        return true;
    }

    private int CountAround(int x, int y)
    {
        int count = 0;
        for (int row = Math.Max(y - BELOW, 0); row <= Math.Min(y + ABOVE, GRID - 1); row++)
        {
            for (int column = Math.Max(x - ASIDE, 0); column <= Math.Min(x + ASIDE, GRID - 1); column++)
                count += m_IsFirm[column, row] ? 1 : 0;
        }

        return count;
    }
}
