namespace Ironvale.Game;

/// <summary>
/// Finds where a building can burn: places that the player sees, with more of the building around them, so that no flame hangs in the air. Flags,
/// awnings, masts and barrels have air below them and don't burn.
/// </summary>
internal sealed class BurningPlaces
{
    /// <summary>The building is looked at through a grid of this many cells in each direction.</summary>
    private const int GRID = 40;

    /// <summary>How far the building has to reach beyond a place on the screen, in cells: as far as its flames.</summary>
    private const int ASIDE = 4, BELOW = 1, ABOVE = 3;

    /// <summary>Parts closer than this rest on each other, in metres.</summary>
    private const float GAP = .35f;

    private static readonly Vector3 s_Right = Vector3.Normalize(Vector3.Cross(GameView.TowardsCamera, Vector3.UnitY)),
        s_Up = Vector3.Cross(s_Right, GameView.TowardsCamera);

    private readonly Mesh m_Mesh;
    private readonly ModelPieces m_Pieces;
    private readonly Vector2 m_Corner, m_Cell;
    private readonly SurfacePoint?[,] m_Seen = new SurfacePoint?[GRID, GRID];
    private readonly float[,] m_Nearness = new float[GRID, GRID];
    private readonly bool[,] m_IsFirm = new bool[GRID, GRID];
    private readonly Bounds[] m_All;

    public BurningPlaces(Mesh mesh, ModelPieces pieces)
    {
        (m_Mesh, m_Pieces) = (mesh, pieces);
        m_All = [.. Enumerable.Range(0, mesh.Vertices.Length).Select(pieces.Of).Distinct().Select(pieces.BoundsOf)];
        Vector2[] shown = [.. mesh.Vertices.Select(Project)];
        m_Corner = shown.Aggregate(Vector2.Min);
        m_Cell = Vector2.Max((shown.Aggregate(Vector2.Max) - m_Corner) / GRID, new Vector2(.001f));
        foreach (int[] face in mesh.Triangles().Chunk(3))
            Draw(face, shown[face[0]], shown[face[1]], shown[face[2]]);
        for (int i = 0; i < GRID * GRID; i++)
            m_IsFirm[i % GRID, i / GRID] = m_Seen[i % GRID, i / GRID] is { } point && IsFirm(point);
    }

    /// <summary>Returns the place that is furthest to a side, of those with the most of the building around them.</summary>
    public SurfacePoint Find(Vector3 side)
    {
        Vector3 center = m_Mesh.Bounds.Center, size = Vector3.Max(m_Mesh.Bounds.Size, new Vector3(.1f));
        return Enumerable.Range(0, GRID * GRID).Select(static i => (X: i % GRID, Y: i / GRID)).Where(cell => m_Seen[cell.X, cell.Y] != null)
            .OrderByDescending(cell => CountAround(cell.X, cell.Y))
            .ThenByDescending(cell => Vector3.Dot((m_Seen[cell.X, cell.Y]!.Value.On(m_Mesh) - center) / size, side))
            .Select(cell => m_Seen[cell.X, cell.Y]!.Value).FirstOrDefault();
    }

    private static Vector2 Project(Vector3 place) => new(Vector3.Dot(place, s_Right), Vector3.Dot(place, s_Up));

    private static float Cross(Vector2 a, Vector2 b) => a.X * b.Y - a.Y * b.X;

    private void Draw(int[] face, Vector2 a, Vector2 b, Vector2 c)
    {
        float area = Cross(b - a, c - a);
        if (MathF.Abs(area) < 1e-6f)
            return;
        Vector2 from = (Vector2.Min(a, Vector2.Min(b, c)) - m_Corner) / m_Cell, to = (Vector2.Max(a, Vector2.Max(b, c)) - m_Corner) / m_Cell;
        for (int y = (int)from.Y; y <= to.Y && y < GRID; y++)
        {
            for (int x = (int)from.X; x <= to.X && x < GRID; x++)
            {
                Vector2 at = m_Corner + new Vector2(x + .5f, y + .5f) * m_Cell;
                var weights = new Vector3(Cross(b - at, c - at), Cross(c - at, a - at), Cross(a - at, b - at));
                weights /= area;
                if (MathF.Min(weights.X, MathF.Min(weights.Y, weights.Z)) >= 0)
                    See(x, y, new SurfacePoint(face[0], face[1], face[2], weights));
            }
        }
    }

    private void See(int x, int y, SurfacePoint point)
    {
        float nearness = Vector3.Dot(point.On(m_Mesh), GameView.TowardsCamera);
        if (m_Seen[x, y] != null && nearness <= m_Nearness[x, y])
            return;
        m_Seen[x, y] = point;
        m_Nearness[x, y] = nearness;
    }

    /// <summary>Whether parts of the building lie on each other from the ground up to a place.</summary>
    private bool IsFirm(SurfacePoint point)
    {
        Vector3 place = point.On(m_Mesh);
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
