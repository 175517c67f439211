namespace Ironvale.Engine;

/// <summary>
/// Triangle geometry as plain data. After changing the arrays, call <see cref="Upload"/>: renderers compare <see cref="Version"/> and send
/// the mesh to the GPU again. Missing colours default to white, missing second UVs to zero.
/// </summary>
public sealed class Mesh : EngineObject
{
    /// <summary>Indices are 16 bits on the GPU.</summary>
    public const int MAX_VERTICES = ushort.MaxValue;

    /// <summary>How much larger than intended a simpler version may be shown.</summary>
    private const float TOLERANCE = 1.7f;

    private int[][] m_Triangles = [[]];
    private MeshLevel? m_Finest;

    public Vector3[] Vertices { get; set; } = [];

    public Vector3[] Normals { get; set; } = [];

    /// <summary>w is the handedness, 1 or −1.</summary>
    public Vector4[] Tangents { get; set; } = [];

    /// <summary>On models, alpha is the fraction of the sky visible from the vertex.</summary>
    public Color[] Colors { get; set; } = [];

    /// <summary>On models, x is the glow and y the wind sway.</summary>
    public Vector2[] Uv { get; set; } = [];

    /// <summary>On models, x is the index of the vertex's joint and y the livery (see <see cref="Corner.Livery"/>).</summary>
    public Vector2[] Uv2 { get; set; } = [];

    /// <summary>Simpler versions of the first sub-mesh, the coarsest last.</summary>
    public IReadOnlyList<MeshLevel> Levels { get; set; } = [];

    /// <summary>The bounding box as of the last <see cref="Upload"/>.</summary>
    public Bounds Bounds { get; private set; }

    /// <summary>The number of sub-meshes, each drawn with its own material.</summary>
    public int SubMeshes
    {
        get => m_Triangles.Length;
        set
        {
            int before = m_Triangles.Length;
            Array.Resize(ref m_Triangles, value);
            for (int i = before; i < value; i++)
                m_Triangles[i] = [];
        }
    }

    /// <summary>If false, the arrays may be released once they are on the GPU.</summary>
    public bool Readable { get; private set; } = true;

    /// <summary>Incremented by each <see cref="Upload"/>; 0 means not ready to draw.</summary>
    public int Version { get; private set; }

    /// <summary>Three indices per triangle; the outward normal is cross(b − a, c − a).</summary>
    public int[] Triangles(int subMesh = 0) => m_Triangles[subMesh];

    public void SetTriangles(int[] triangles, int subMesh = 0) => m_Triangles[subMesh] = triangles;

    /// <summary>Whether it has simpler versions, as figures do.</summary>
    internal bool HasLevels => Levels.Count > 0;

    /// <summary>All faces of the first sub-mesh. Never ask for it if they may change.</summary>
    internal MeshLevel Finest => m_Finest ??= new MeshLevel(float.PositiveInfinity, Triangles());

    /// <summary>Returns the simplest version that looks like the mesh itself; null if there is only one.</summary>
    /// <param name="resolution">In pixels per metre.</param>
    internal MeshLevel? FindLevel(float resolution)
    {
        if (!HasLevels)
            return null;
        MeshLevel found = Finest;
        for (int i = 0; i < Levels.Count && resolution <= Levels[i].Resolution * TOLERANCE; i++)
            found = Levels[i];
        return found;
    }

    public void Upload(bool keepReadable = true)
    {
        Bounds box = Bounds.Empty;
        foreach (Vector3 vertex in Vertices)
            box = box.With(vertex);
        Bounds = box;
        Readable = keepReadable;
        Version++;
    }
}
