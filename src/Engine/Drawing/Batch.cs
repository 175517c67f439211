namespace Ironvale.Engine;

/// <summary>
/// Draws triangles that change with every picture: the interface, particles, trails. They are collected and drawn in the
/// order given, in one call as long as texture, material and clipping stay the same. Without a window nothing happens.
/// </summary>
public static class Batch
{
    private const int MAX_VERTICES = 16384;
    private const int MAX_INDICES = MAX_VERTICES * 3;

    private static readonly BatchVertex[] s_Vertices = new BatchVertex[MAX_VERTICES];
    private static readonly ushort[] s_Indices = new ushort[MAX_INDICES];
    private static readonly int s_MainTexture = Shader.Property("_MainTex");
    private static readonly int s_View = Shader.Property("_ViewProjection");
    private static int s_VertexCount;
    private static int s_IndexCount;
    private static Texture? s_Texture;
    private static Material? s_Material;
    private static Material? s_Plain;
    private static Rect? s_Scissor;

    /// <summary>Pixels from the lower left corner of the picture that is drawn into; none clips nothing.</summary>
    public static Rect? Scissor
    {
        get => s_Scissor;
        set
        {
            if (s_Scissor == value)
                return;
            Flush();
            s_Scissor = value;
        }
    }

    /// <summary>What follows is measured in pixels of the window, or of the texture that is drawn into.</summary>
    public static void UseScreen(RenderTexture? target = null)
    {
        float width = target?.Width ?? Display.Width, height = target?.Height ?? Display.Height;
        Use(Matrix4x4.CreateOrthographicOffCenterLeftHanded(0, width, 0, height, -1, 1));
    }

    /// <summary>What follows is seen through this matrix.</summary>
    public static void Use(Matrix4x4 viewProjection)
    {
        Flush();
        Shader.Globals.Set(s_View, viewProjection);
    }

    /// <summary>Adds triangles; the indices count from the first of these corners.</summary>
    /// <param name="texture">Read as _MainTex; none is white.</param>
    /// <param name="material">None draws texture × colour by its opacity.</param>
    public static void Add(ReadOnlySpan<BatchVertex> vertices, ReadOnlySpan<ushort> indices, Texture? texture, Material? material = null)
    {
        if (!Window.IsOpen || vertices.Length > MAX_VERTICES || indices.Length > MAX_INDICES)
            return;
        if (texture != s_Texture || material != s_Material || s_VertexCount + vertices.Length > MAX_VERTICES || s_IndexCount + indices.Length > MAX_INDICES)
            Flush();
        (s_Texture, s_Material) = (texture, material);
        vertices.CopyTo(s_Vertices.AsSpan(s_VertexCount));
        foreach (ushort index in indices)
            s_Indices[s_IndexCount++] = (ushort)(s_VertexCount + index);
        s_VertexCount += vertices.Length;
    }

    /// <summary>Adds an upright rectangle with a part of a texture; uv (0, 0) is the lower left corner.</summary>
    public static void Add(Rect place, Rect uv, Color color, Texture? texture = null, Material? material = null)
    {
        uint packed = color.Packed;
        Add(
            [
                new BatchVertex(new Vector3(place.X, place.Y, 0), new Vector2(uv.X, uv.Y), packed, Vector2.Zero),
                new BatchVertex(new Vector3(place.X, place.Top, 0), new Vector2(uv.X, uv.Top), packed, Vector2.UnitY),
                new BatchVertex(new Vector3(place.Right, place.Top, 0), new Vector2(uv.Right, uv.Top), packed, Vector2.One),
                new BatchVertex(new Vector3(place.Right, place.Y, 0), new Vector2(uv.Right, uv.Y), packed, Vector2.UnitX),
            ],
            [0, 1, 2, 0, 2, 3],
            texture,
            material);
    }

    /// <summary>Draws what was collected. Needed before anything else draws.</summary>
    public static void Flush() => Flush(null);

    /// <summary>Draws with one pass of the material only, or with all.</summary>
    internal static void Flush(int? pass)
    {
        if (s_IndexCount == 0)
            return;
        Material material = s_Material ?? (s_Plain ??= new Material("UI/Default"));
        Texture? own = material.GetTexture(s_MainTexture);
        if (s_Texture != null)
            material.SetTexture(s_MainTexture, s_Texture);
        GpuBatch.Draw(s_Vertices.AsSpan(0, s_VertexCount), s_Indices.AsSpan(0, s_IndexCount), material, pass, s_Scissor);
        material.SetTexture(s_MainTexture, own);
        s_VertexCount = s_IndexCount = 0;
    }
}
