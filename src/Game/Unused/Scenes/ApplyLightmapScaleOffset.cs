namespace Ironvale.Game;

/// <summary>Gives any renderer a place in a lightmap.</summary>
/// <remarks>Unused: the ground's light is baked when it is generated, so no scene brings lightmaps.</remarks>
public sealed class ApplyLightmapScaleOffset : Behaviour
{
    public int m_LightmapIndex;
    public Vector4 m_LightmapScaleOffset;
    public Renderer? m_Renderer;

    protected override void WhenEnabled()
    {
        if (m_Renderer.Exists())
            (m_Renderer.LightmapIndex, m_Renderer.LightmapScaleOffset) = (m_LightmapIndex, m_LightmapScaleOffset);
    }
}
