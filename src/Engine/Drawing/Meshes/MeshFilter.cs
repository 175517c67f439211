namespace Ironvale.Engine;

/// <summary>Holds the mesh drawn by the <see cref="MeshRenderer"/> on the same object.</summary>
public sealed class MeshFilter : Component
{
    private Mesh? m_Own;

    [Authored]
    public Mesh? Shared { get; set; }

    /// <summary>This object's own mesh, initially empty.</summary>
    public Mesh Own
    {
        get => m_Own ??= new Mesh { Name = Name };
        set => m_Own = value;
    }

    /// <summary>The mesh that is drawn: the own one if it exists, otherwise the shared one.</summary>
    public Mesh? ActiveMesh => m_Own ?? Shared;
}
