using Raylib_cs;

namespace Ironvale.Engine;

/// <summary>The index buffer of one view into the mesh pool. It is uploaded only when the indices differ from the previous frame's.</summary>
internal sealed unsafe class GpuIndices
{
    private int[] m_Sent = [];
    private int m_Count = -1;
    private int m_WindowGeneration;
    private uint m_Id;

    /// <summary>Binds the buffer and uploads the indices if they changed; the pool's vertices must be bound.</summary>
    public void Use(ReadOnlySpan<int> indices)
    {
        if (m_WindowGeneration != Window.Generation || indices.Length > m_Sent.Length)
            Make(indices.Length);
        else
            Rlgl.EnableVertexBufferElement(m_Id);
        if (m_Count == indices.Length && indices.SequenceEqual(m_Sent.AsSpan(0, m_Count)))
            return;
        indices.CopyTo(m_Sent);
        m_Count = indices.Length;
        fixed (int* first = indices)
            Rlgl.UpdateVertexBufferElements(m_Id, first, indices.Length * sizeof(int), 0);
    }

    private void Make(int count)
    {
        if (m_WindowGeneration == Window.Generation)
            Rlgl.UnloadVertexBuffer(m_Id);
        m_WindowGeneration = Window.Generation;
        m_Count = -1;
        m_Sent = new int[count * 3 / 2 + 1];
        m_Id = Rlgl.LoadVertexBufferElement(null, m_Sent.Length * sizeof(int), true);
    }
}
