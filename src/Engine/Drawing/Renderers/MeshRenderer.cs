/*
 * Draws a mesh that follows its object as a whole, through a single joint whose matrix is
 * rewritten only when needed.
 */
namespace Ironvale.Engine;

/// <summary>Draws the mesh of the <see cref="MeshFilter"/> on the same object.</summary>
public sealed class MeshRenderer : PooledRenderer
{
    private MeshFilter? m_Filter;
    private int m_Version;

    public override Bounds Bounds => Mesh?.Bounds.Transform(Transform.Matrix) ?? new Bounds(Transform.Position, Transform.Position);

    private protected override Mesh? Mesh
    {
        get
        {
            // Looked up again as long as no filter is found.
            if (!m_Filter.Exists())
                m_Filter = Get<MeshFilter>();
            return m_Filter?.ActiveMesh;
        }
    }

    private protected override int JointCount => 1;

    private protected override void Place(PooledMesh pooled, bool fresh)
    {
        // A fresh mesh has a new palette range, which needs the matrix even if the transform
        // hasn't changed.
        if (!fresh && m_Version == Transform.Version)
            return;
        m_Version = Transform.Version;
        pooled.Place(0, Transform.Matrix);
    }
}
