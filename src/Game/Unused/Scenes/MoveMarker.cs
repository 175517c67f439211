namespace Ironvale.Game;

/// <summary>Tints the two meshes of a marker.</summary>
/// <remarks>Unused: without a caller; the marker of a moved building has one colour.</remarks>
public sealed class MoveMarker : Behaviour
{
    private static readonly int s_TintColor = Shader.Property("_TintColor");

    [Authored] private SceneObject? m_SubMesh;
    [Authored] private MeshRenderer? m_Mesh1;

    private Material? m_PrimaryMaterial, m_SecondaryMaterial;

    public void SetColor(Color color)
    {
        m_PrimaryMaterial?.SetColor(s_TintColor, color);
        m_SecondaryMaterial?.SetColor(s_TintColor, color);
    }

    protected override void WhenCreated()
    {
        m_PrimaryMaterial = m_Mesh1?.Material;
        m_SecondaryMaterial = m_SubMesh?.Get<MeshRenderer>()?.Material;
    }
}
