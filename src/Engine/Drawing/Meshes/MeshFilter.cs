namespace Ironvale.Engine;

/// <summary>Holds the mesh that the <see cref="MeshRenderer"/> on the same object shows.</summary>
public sealed class MeshFilter : Component
{
    private Mesh? m_Own;

    [Authored]
    public Mesh? Shared { get; set; }

    /// <summary>This object's own mesh, empty until somebody fills it.</summary>
    public Mesh Own
    {
        get => m_Own ??= new Mesh { Name = Name };
        set => m_Own = value;
    }

    /// <summary>What is shown: the own one if there is one.</summary>
    public Mesh? ActiveMesh => m_Own ?? Shared;
}
