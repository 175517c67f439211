/*
 * Gives m_Renderer the stored lightmap index and scale offset whenever this behaviour is enabled,
 * and does nothing if there is no renderer.
 */
namespace Ironvale.Game;

/// <summary>Gives any renderer a place in a lightmap.</summary>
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
