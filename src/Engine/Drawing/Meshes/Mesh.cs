namespace Ironvale.Engine;

/// <summary>
/// A shape as plain data. Change the arrays, then call <see cref="Upload"/>: whoever draws it compares the
/// <see cref="Version"/> and sends it to the graphics card again. Missing colours read as white, missing second UVs as zero.
/// </summary>
public sealed class Mesh : EngineObject
{
    /// <summary>Indices have 16 bits on the graphics card.</summary>
    public const int MAX_VERTICES = ushort.MaxValue;

    private int[][] m_Triangles = [[]];

    public Vector3[] Vertices { get; set; } = [];

    public Vector3[] Normals { get; set; } = [];

    /// <summary>w is the handedness, 1 or −1.</summary>
    public Vector4[] Tangents { get; set; } = [];

    /// <summary>On models alpha is the share of the sky a corner sees.</summary>
    public Color[] Colors { get; set; } = [];

    /// <summary>On models x is the glow, y how far the wind moves the corner.</summary>
    public Vector2[] Uv { get; set; } = [];

    /// <summary>On models x is the index of the joint that carries the corner.</summary>
    public Vector2[] Uv2 { get; set; } = [];

    /// <summary>The box around all vertices, measured by the last <see cref="Upload"/>.</summary>
    public Bounds Bounds { get; private set; }

    /// <summary>How many parts with a material of their own the triangles are split into.</summary>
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

    /// <summary>When false, the arrays may be dropped as soon as the graphics card has them.</summary>
    public bool Readable { get; private set; } = true;

    /// <summary>Rises with each <see cref="Upload"/>; 0 = not ready to be drawn.</summary>
    public int Version { get; private set; }

    /// <summary>Three indices a triangle; its outward normal is cross(b − a, c − a).</summary>
    public int[] Triangles(int subMesh = 0) => m_Triangles[subMesh];

    public void SetTriangles(int[] triangles, int subMesh = 0) => m_Triangles[subMesh] = triangles;

    public void Upload(bool keepReadable = true)
    {
        Bounds = Vertices.Aggregate(Bounds.Empty, (box, vertex) => box.With(vertex));
        Readable = keepReadable;
        Version++;
    }
}
