namespace Ironvale.Engine;

/// <summary>
/// Draws geometry that changes every frame: UI, particles, trails. Triangles are drawn in submission order, in a single call as long as
/// texture, material and scissor stay the same. Does nothing when headless.
/// </summary>
public static class Batch
{
    /// <summary>Larger shapes are not drawn. The longest text, a page of help, has 18,000 vertices.</summary>
    private const int MAX_VERTICES = 32768;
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

    /// <summary>In pixels from the target's lower left corner; null disables clipping.</summary>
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

    /// <summary>Whether what is added next may lie askew on the screen, where sprites need smoothing.</summary>
    public static bool IsTilted
    {
        get;
        set
        {
            if (field == value)
                return;
            Flush();
            field = value;
        }
    }

    /// <summary>Switches to pixel coordinates of the window or of a render texture.</summary>
    public static void UseScreen(RenderTexture? target = null)
    {
        float width = target?.Width ?? Display.Width, height = target?.Height ?? Display.Height;
        Use(Matrix4x4.CreateOrthographicOffCenterLeftHanded(0, width, 0, height, -1, 1));
    }

    /// <summary>Switches to a view-projection matrix.</summary>
    public static void Use(Matrix4x4 viewProjection)
    {
        Flush();
        Shader.Globals.Set(s_View, viewProjection);
    }

    /// <summary>Adds triangles; the indices are relative to the first of these vertices.</summary>
    /// <param name="texture">Bound as _MainTex; null means white.</param>
    /// <param name="material">Null draws texture × colour with alpha blending.</param>
    public static void Add(ReadOnlySpan<BatchVertex> vertices, ReadOnlySpan<ushort> indices, Texture? texture, Material? material = null)
    {
        if (!Window.IsOpen || vertices.Length > MAX_VERTICES || indices.Length > MAX_INDICES || material == null && IsInvisible(vertices))
            return;
        if (texture != s_Texture || material != s_Material || s_VertexCount + vertices.Length > MAX_VERTICES || s_IndexCount + indices.Length > MAX_INDICES)
            Flush();
        s_Texture = texture;
        s_Material = material;
        vertices.CopyTo(s_Vertices.AsSpan(s_VertexCount));
        foreach (ushort index in indices)
            s_Indices[s_IndexCount++] = (ushort)(s_VertexCount + index);
        s_VertexCount += vertices.Length;
    }

    /// <summary>Adds an axis-aligned textured rectangle; uv (0, 0) is the lower left corner.</summary>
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

    /// <summary>Draws the pending triangles. Call it before drawing by other means.</summary>
    public static void Flush() => Flush(null);

    /// <summary>Controls that only take clicks are often fully transparent; blending them would still cost time for each pixel.</summary>
    private static bool IsInvisible(ReadOnlySpan<BatchVertex> vertices)
    {
        foreach (ref readonly BatchVertex vertex in vertices)
        {
            if (vertex.Color >> 24 != 0)
                return false;
        }

        return true;
    }

    /// <summary>Draws with one pass of the material, or with all if null.</summary>
    internal static void Flush(int? pass)
    {
        if (s_IndexCount == 0)
            return;
        Material material = s_Material ?? (s_Plain ??= new Material("UI/Default"));
        Texture? own = material.GetTexture(s_MainTexture);
        if (s_Texture != null)
            material.SetTexture(s_MainTexture, s_Texture);
        GpuBatch.Draw(s_Vertices.AsSpan(0, s_VertexCount), s_Indices.AsSpan(0, s_IndexCount), material, pass, s_Scissor, IsTilted);
        material.SetTexture(s_MainTexture, own);
        s_VertexCount = s_IndexCount = 0;
    }
}
