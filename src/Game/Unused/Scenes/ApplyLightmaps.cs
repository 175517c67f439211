namespace Ironvale.Game;

/// <summary>Replaces the scene's lightmaps whenever it is enabled, even with none.</summary>
/// <remarks>Unused: the ground's light is baked when it is generated, so no scene brings lightmaps.</remarks>
public sealed class ApplyLightmaps : Behaviour
{
    public Texture[] m_Lightmaps = [];

    public void Apply() => Lightmaps.List = m_Lightmaps;

    protected override void WhenEnabled() => Apply();
}
