/*
 * Holds the mesh pool's vertices in one growing buffer and its palette in a float texture, and
 * draws ranges of triangles from them. Write and RefreshPalette bring the GPU copy up to date; Use
 * then attaches a view's indices to the shared vertex array, and the draw methods read from those
 * until the next Use. When the window's generation changes, FollowWindow starts a new vertex array
 * and sets both sizes to zero, so that the next uploads allocate again.
 */
using Raylib_cs;

namespace Ironvale.Engine;

/// <summary>The GPU copy of the <see cref="MeshPool"/> and the draw calls that use it.</summary>
internal static unsafe class GpuPool
{
    private const int FLOAT = 0x1406, BYTE = 0x1401, SIGNED_BYTE = 0x1400, SHORT = 0x1403;

    /// <summary>Vertices for most scenes; making more room copies all.</summary>
    private const int USUAL_CAPACITY = 1 << 19;

    private static int s_WindowGeneration;
    private static uint s_Array, s_Corners, s_Palette;
    /// <summary>
    /// Sizes of what exists in the current window, in vertices and palette rows. Zero means that
    /// nothing is allocated, whatever ids the fields above still hold.
    /// </summary>
    private static int s_CornerCapacity, s_PaletteRows;

    /// <summary>The texture unit of the palette.</summary>
    public const int PALETTE_UNIT = 15;

    /// <summary>Uploads vertices to their place in the pool.</summary>
    public static void Write(int from, ReadOnlySpan<PoolVertex> vertices)
    {
        FollowWindow();
        // Growing at least doubles the room, so that copies stay rare. From 0 it becomes 524,288
        // vertices; if 600,000 are then used, it becomes 1,048,576.
        if (MeshPool.UsedVertices > s_CornerCapacity)
            MakeRoom(Math.Max(MeshPool.UsedVertices, Math.Max(s_CornerCapacity * 2, USUAL_CAPACITY)));
        fixed (PoolVertex* first = vertices)
            Rlgl.UpdateVertexBuffer(s_Corners, first, vertices.Length * sizeof(PoolVertex), from * sizeof(PoolVertex));
    }

    /// <summary>Uploads the part of the palette that has changed since the last call.</summary>
    public static void RefreshPalette()
    {
        FollowWindow();
        (int from, int to) = MeshPool.TakeChangedPalette();
        int rows = MeshPool.Palette.Length / MeshPool.PALETTE_WIDTH;
        fixed (Vector4* first = MeshPool.Palette)
        {
            if (rows > s_PaletteRows)
            {
                // Zero rows means that the id is unset or from an earlier window, so there is
                // nothing to unload.
                if (s_PaletteRows > 0)
                    Rlgl.UnloadTexture(s_Palette);
                s_PaletteRows = rows;
                s_Palette = Rlgl.LoadTexture(first, MeshPool.PALETTE_WIDTH, rows, PixelFormat.UncompressedR32G32B32A32, 1);
                // The new texture was filled with the whole palette, which covers the changed
                // range taken above.
                return;
            }

            if (to <= from)
                return;
            // Whole rows are sent, from the one with the first changed entry to the one with the
            // last; "to" is exclusive. A change of the last entry of row 0 and the first of row 1
            // gives row = 0 and count = 2.
            int row = from / MeshPool.PALETTE_WIDTH, count = (to - 1) / MeshPool.PALETTE_WIDTH + 1 - row;
            Rlgl.UpdateTexture(s_Palette, 0, row, MeshPool.PALETTE_WIDTH, count, PixelFormat.UncompressedR32G32B32A32, first + row * MeshPool.PALETTE_WIDTH);
        }
    }

    /// <summary>Selects the indices for the following calls to <see cref="Draw"/>.</summary>
    public static void Use(GpuIndices buffer, ReadOnlySpan<int> indices)
    {
        // The vertex array remembers the index buffer bound while it is active, so drawing later
        // only needs to bind the array.
        Rlgl.EnableVertexArray(s_Array);
        buffer.Use(indices);
        Rlgl.DisableVertexArray();
    }

    /// <summary>
    /// The shader is separate from the material, so a material's values can be drawn with the
    /// passes and state of another shader. The count is in indices, three per triangle.
    /// </summary>
    public static void Draw(Material material, Shader shader, VertexMode mode, int from, int count)
    {
        GpuState.Apply(shader);
        DrawPasses(material, shader, mode, from, count);
    }

    private static void DrawPasses(Material material, Shader shader, VertexMode mode, int from, int count)
    {
        GpuTexture.Bind(s_Palette, PALETTE_UNIT);
        Rlgl.EnableVertexArray(s_Array);
        for (int pass = 0; pass < shader.Passes; pass++)
        {
            GpuPrograms.Get(shader, pass, mode).Use(material);
            OpenGl.DrawTriangles(from, count);
            Graphics.Count(count / 3);
        }

        Rlgl.DisableVertexArray();
    }

    /// <summary>Draws what is left of a model in the holes of <see cref="Cutaways"/>.</summary>
    public static void DrawGhost(Material material, VertexMode mode, int from, int count)
    {
        // The order matters: the first round writes only depth, the second only colour where that
        // depth lets it through. The second call also turns colour writing back on for later
        // draws.
        GpuState.ApplyGhost(isSeen: false);
        DrawPasses(material, material.Shader, mode, from, count);
        GpuState.ApplyGhost(isSeen: true);
        DrawPasses(material, material.Shader, mode, from, count);
    }

    private static void FollowWindow()
    {
        if (s_WindowGeneration == Window.Generation)
            return;
        s_WindowGeneration = Window.Generation;
        s_Array = Rlgl.LoadVertexArray();
        // With the capacity at zero, MakeRoom neither copies from nor unloads a buffer of the
        // earlier window.
        s_CornerCapacity = s_PaletteRows = 0;
    }

    /// <summary>
    /// Replaces the vertex buffer by a larger one and keeps its content. Each attribute remembers
    /// the buffer that was bound when it was defined, so all are defined again after the new buffer
    /// is loaded.
    /// </summary>
    private static void MakeRoom(int capacity)
    {
        uint before = s_Corners;
        Rlgl.EnableVertexArray(s_Array);
        s_Corners = Rlgl.LoadVertexBuffer(null, capacity * sizeof(PoolVertex), true);
        // The layout must match PoolVertex. The three signed bytes at 20 end at 23, and the next
        // attribute starts at 24. Bytes are normalized to fractions, while the two shorts arrive
        // as whole numbers.
        Attribute(0, 3, FLOAT, false, 0);
        Attribute(1, 2, FLOAT, false, 12);
        Attribute(2, 3, SIGNED_BYTE, true, 20);
        Attribute(3, 4, BYTE, true, 24);
        Attribute(5, 2, FLOAT, false, 28);
        Attribute(6, 2, SHORT, false, 36);
        Rlgl.DisableVertexArray();
        if (s_CornerCapacity > 0)
        {
            OpenGl.CopyBuffer(before, s_Corners, s_CornerCapacity * sizeof(PoolVertex));
            Rlgl.UnloadVertexBuffer(before);
        }

        // Set last, because the copy above needs the old capacity.
        s_CornerCapacity = capacity;
    }

    private static void Attribute(uint place, int numbers, int type, bool share, int offset)
    {
        Rlgl.SetVertexAttribute(place, numbers, type, share, sizeof(PoolVertex), offset);
        Rlgl.EnableVertexAttribute(place);
    }
}
