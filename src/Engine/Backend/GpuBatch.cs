/*
 * Draws geometry that changes from call to call by copying it into GPU buffers of fixed size. Draw
 * takes the next of the buffer sets in turn, sets the render state, uploads vertices and indices
 * to the start of the buffers and issues one draw call per pass. Make creates all sets anew
 * whenever the window's generation differs from the one they were made for, because buffer ids
 * belong to one window.
 */
using Raylib_cs;

namespace Ironvale.Engine;

/// <summary>
/// Streaming buffers for dynamic geometry. Several are used in rotation, because the GPU may still be reading the previous one.
/// </summary>
internal static unsafe class GpuBatch
{
    private const int BUFFERS = 4;
    /// <summary>
    /// Room per set: 1,048,576 bytes of vertices and 196,608 bytes of indices, which is 98,304
    /// indices or 32,768 triangles. The buffers don't grow, so a single call must fit in both.
    /// </summary>
    private const int VERTEX_BYTES = 1 << 20, INDEX_BYTES = 3 << 16;
    private const int FLOAT = 0x1406, BYTE = 0x1401;

    private static readonly (uint Array, uint Corners, uint Indices)[] s_Buffers = new (uint, uint, uint)[BUFFERS];
    private static int s_WindowGeneration;
    private static int s_Next;

    public static void Draw(ReadOnlySpan<BatchVertex> corners, ReadOnlySpan<ushort> indices, Material material, int? only, Rect? scissor, bool isTilted)
    {
        if (s_WindowGeneration != Window.Generation)
            Make();
        (uint array, uint cornerBuffer, uint indexBuffer) = s_Buffers[s_Next];
        s_Next = (s_Next + 1) % BUFFERS;
        GpuState.Clip(scissor);
        // Comes before the vertex array and program are bound: a change of blend mode makes Raylib
        // flush its batch, which unbinds both.
        GpuState.Apply(material.Shader);
        fixed (BatchVertex* first = corners)
            Rlgl.UpdateVertexBuffer(cornerBuffer, first, corners.Length * sizeof(BatchVertex), 0);
        fixed (ushort* first = indices)
        {
            // The index buffer binding is stored in the vertex array, so the array must be bound
            // before indices are uploaded.
            Rlgl.EnableVertexArray(array);
            Rlgl.UpdateVertexBufferElements(indexBuffer, first, indices.Length * sizeof(ushort), 0);
        }

        VertexMode mode = isTilted && material.Shader.HasTilted ? VertexMode.Tilted : VertexMode.World;
        // With only = 2 this runs just pass 2 (from 2 to below 3); with null it runs from 0
        // through all passes.
        for (int pass = only ?? 0; pass < (only + 1 ?? material.Shader.Passes); pass++)
        {
            GpuPrograms.Get(material.Shader, pass, mode).Use(material);
            Rlgl.DrawVertexArrayElements(0, indices.Length, null);
            Graphics.Count(indices.Length / 3);
        }

        Rlgl.DisableVertexArray();
        GpuState.Clip(null);
    }

    private static void Make()
    {
        s_WindowGeneration = Window.Generation;
        for (int i = 0; i < BUFFERS; i++)
        {
            uint array = Rlgl.LoadVertexArray();
            Rlgl.EnableVertexArray(array);
            uint corners = Rlgl.LoadVertexBuffer(null, VERTEX_BYTES, true);
            // Place, count, type and byte offset must match the fields of BatchVertex. Bytes are
            // normalized, so 255 reaches the shader as 1.
            Attribute(0, 3, FLOAT, 0);
            Attribute(1, 2, FLOAT, 12);
            Attribute(3, 4, BYTE, 20);
            Attribute(5, 2, FLOAT, 24);
            s_Buffers[i] = (array, corners, Rlgl.LoadVertexBufferElement(null, INDEX_BYTES, true));
            Rlgl.DisableVertexArray();
        }
    }

    private static void Attribute(uint place, int numbers, int type, int offset)
    {
        Rlgl.SetVertexAttribute(place, numbers, type, type == BYTE, sizeof(BatchVertex), offset);
        Rlgl.EnableVertexAttribute(place);
    }
}
