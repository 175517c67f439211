namespace Ironvale.Game;

/// <summary>The bank of mist over some cells of the map: a painted sheet.</summary>
internal sealed class MistBank : Behaviour
{
    /// <summary>How high it lies, so that it also hides hills, and how far south, so that it seems to lie on the sea.</summary>
    private const float HEIGHT = 1.1f, SOUTHWARDS = 1.02f;
    private const int SORTING_ORDER = 1;

    private Material m_Look = null!;
    private Texture? m_Paint;
    private Mesh? m_Sheet;

    /// <summary>How far it has withdrawn, from 0 to 1.</summary>
    public float Lifted
    {
        set => m_Look.SetFloat("_Lifted", value);
    }

    public void Cover(MistCover cover)
    {
        m_Look = new Material("Brask/Map/Mist");
        m_Look.SetTexture("_MainTex", m_Paint = MistPaint.Paint(cover));
        m_Look.SetVector("_Area", new Vector4(MistCover.PointAt(0), 1 / MistCover.WIDTH, 1 / MistCover.DEPTH));
        Object.Add<MeshFilter>().Shared = m_Sheet = MakeSheet(cover);
        MeshRenderer renderer = Object.Add<MeshRenderer>();
        renderer.SharedMaterial = m_Look;
        renderer.SortingOrder = SORTING_ORDER;
        renderer.CastShadows = false;
    }

    protected override void WhenDestroyed()
    {
        World.DestroyNow(m_Sheet);
        World.DestroyNow(m_Paint);
    }

    private static Mesh MakeSheet(MistCover cover)
    {
        const int COLUMNS = MistCover.COLUMNS;
        Vector2[] points = [.. Enumerable.Range(0, COLUMNS * MistCover.ROWS).Select(MistCover.PointAt)];
        var mesh = new Mesh { Name = "Mist", Vertices = Array.ConvertAll(points, static point => new Vector3(point.X, HEIGHT, point.Y - SOUTHWARDS)), Uv = points };
        var triangles = new List<int>();
        for (int i = 0; i < points.Length - COLUMNS; i++)
        {
            int[] corners = [i, i + COLUMNS, i + COLUMNS + 1, i + 1];
            if (i % COLUMNS < COLUMNS - 1 && corners.Any(cover.Reaches))
                triangles.AddRange([corners[0], corners[1], corners[2], corners[0], corners[2], corners[3]]);
        }

        mesh.SetTriangles([.. triangles]);
        mesh.Upload();
        return mesh;
    }
}
