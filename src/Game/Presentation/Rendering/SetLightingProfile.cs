/*
 * Remembers the current lighting profile and data index, then sets its own, and on disabling puts
 * the remembered pair back if m_RestoreOnDisable is set.
 */
namespace Ironvale.Game;

/// <summary>Switches the lighting profile while its object is active.</summary>
public sealed class SetLightingProfile : LoadingClientBehaviour
{
    public bool m_RestoreOnDisable;
    public LightingProfile m_LightingProfile;
    public int m_LightingDataIndex;

    private LightingProfile m_CachedLightingProfile;
    private int m_CachedLightingDataIndex;

    protected override void PostLoadStart() => Apply();

    protected override void WhenEnabled()
    {
        // An enabling during loading is left to PostLoadStart; only later ones apply the profile
        // here.
        if (IsDoneLoading)
            Apply();
    }

    protected override void WhenDisabled()
    {
        if (m_RestoreOnDisable && IsDoneLoading && LightingManager2.Get() != null)
            LightingManager2.SetLightingProfile(m_CachedLightingProfile, m_CachedLightingDataIndex);
    }

    private void Apply()
    {
        // Has to be read before the next call replaces it, or WhenDisabled would have nothing to
        // go back to.
        LightingManager2.GetLightingProfile(out m_CachedLightingProfile, out m_CachedLightingDataIndex);
        LightingManager2.SetLightingProfile(m_LightingProfile, m_LightingDataIndex);
    }
}
