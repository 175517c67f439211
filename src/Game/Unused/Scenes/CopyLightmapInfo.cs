namespace Ironvale.Game;

/// <summary>Gives the mesh renderer on its object a place in a lightmap.</summary>
/// <remarks>Unused: the ground's light is baked when it is generated, so no scene brings lightmaps.</remarks>
public sealed class CopyLightmapInfo : Behaviour
{
    public int m_LightmapIndex = -1;
    public Vector4 m_LightmapScaleOffset;

    public void Apply()
    {
        if (Get<MeshRenderer>() is { } renderer)
            (renderer.LightmapIndex, renderer.LightmapScaleOffset) = (m_LightmapIndex, m_LightmapScaleOffset);
    }

    protected override void WhenEnabled() => Apply();
}
