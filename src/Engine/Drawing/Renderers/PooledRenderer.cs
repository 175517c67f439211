namespace Ironvale.Engine;

/// <summary>Draws a mesh from the <see cref="MeshPool"/>.</summary>
public abstract class PooledRenderer : Renderer
{
    private PooledMesh? m_Pooled;

    /// <summary>
    /// Draws all faces at any distance. Simpler versions lack those below arms and weapons, which show when these are raised overhead.
    /// </summary>
    public bool IsWhole { get; set; }

    private protected abstract Mesh? Mesh { get; }

    private protected abstract int JointCount { get; }

    /// <summary>How many indices of the first sub-mesh are drawn by a camera that sees trimmed models.</summary>
    private protected virtual int TrimmedCount => int.MaxValue;

    /// <summary>Whether the mesh is only ever moved by its joints, so that each face has one side from which it is seen.</summary>
    private protected virtual bool IsSolid => false;

    /// <summary>Writes changed joint matrices to the pool, or all of them if the mesh was just added.</summary>
    private protected abstract void Place(PooledMesh pooled, bool fresh);

    protected internal override void WhenDisabled()
    {
        base.WhenDisabled();
        Leave();
    }

    internal sealed override void Collect(DrawList list)
    {
        if (Mesh is not { Version: > 0 } mesh || mesh.Vertices.Length == 0)
            return;
        bool fresh = m_Pooled?.Shows(mesh) != true;
        if (fresh)
        {
            Leave();
            m_Pooled = new PooledMesh(mesh, JointCount);
        }

        Place(m_Pooled!, fresh);
        if (LightmapIndex >= 0)
            Lightmaps.Light(this);

        // What is drawn larger than life should be seen, not examined.
        MeshLevel? level = mesh.FindLevel(IsWhole ? float.PositiveInfinity : list.ResolutionAt(Bounds.Center) * MathF.Sqrt(m_Pooled!.Scale));
        Material[] materials = ActiveMaterials;
        for (int i = 0; i < materials.Length; i++)
        {
            int part = Math.Min(i, m_Pooled!.SubMeshes - 1);
            if (part == i)
                m_Pooled.ApplyMaterial(materials[i], part);

            // Additional materials may need the trimmed faces: an outline is made of back faces.
            MeshLevel? shown = part == 0 ? level : null;
            int count = shown != null ? shown.Triangles.Length
                : i == 0 && list.SeesTrimmed ? Math.Min(TrimmedCount, m_Pooled.CountIndices(0)) : m_Pooled.CountIndices(part);
            shown ??= part == 0 && IsSolid ? mesh.Finest : null;
            list.Add(this, materials[i], m_Pooled, part, count, shown);
        }
    }

    private void Leave()
    {
        m_Pooled?.Free();
        m_Pooled = null;
    }
}
