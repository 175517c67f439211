namespace Ironvale.Game.Core;

/// <summary>Restores the lightmaps that were baked for a template, if it has any.</summary>
/// <remarks>Unused: the ground's light is baked when it is generated, so no scene brings lightmaps.</remarks>
public sealed class LightmapInfoStorage : Behaviour
{
    public Lightmap[] m_Lightmaps = [];

    public void ApplyLightmaps()
    {
        if (m_Lightmaps.Length > 0)
            Lightmaps.List = [.. m_Lightmaps.Select(static lightmap => lightmap.mFar ?? Texture.White)];
    }

    protected override void WhenCreated() => ApplyLightmaps();

    public sealed class Lightmap
    {
        /// <summary>The colour of the baked light.</summary>
        public Texture? mFar;
    }
}
