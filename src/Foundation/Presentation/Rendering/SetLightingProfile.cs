namespace Ironvale.Game;

/// <summary>Switches the lighting profile while its object is active.</summary>
public sealed class SetLightingProfile : LoadingClientBehaviour
{
    /// <summary>Those that will restore the light, newest last: the room of a crate may be in front of another one, which closes first.</summary>
    private static readonly List<SetLightingProfile> s_Restoring = [];

    public bool m_RestoreOnDisable;
    public LightingProfile m_LightingProfile;
    public int m_LightingDataIndex;

    private LightingProfile m_CachedLightingProfile;
    private int m_CachedLightingDataIndex;

    static SetLightingProfile() => Host.OnReset(s_Restoring.Clear);

    protected override void PostLoadStart() => Apply();

    protected override void WhenEnabled()
    {
        if (IsDoneLoading)
            Apply();
    }

    protected override void WhenDisabled()
    {
        int place = s_Restoring.IndexOf(this);
        if (place < 0)
            return;
        s_Restoring.RemoveAt(place);
        if (place < s_Restoring.Count)
            s_Restoring[place].Cache(m_CachedLightingProfile, m_CachedLightingDataIndex);
        else if (LightingManager2.Get() != null)
            LightingManager2.SetLightingProfile(m_CachedLightingProfile, m_CachedLightingDataIndex);
    }

    private void Apply()
    {
        LightingManager2.GetLightingProfile(out LightingProfile profile, out int index);
        Cache(profile, index);
        if (m_RestoreOnDisable)
            s_Restoring.Add(this);
        LightingManager2.SetLightingProfile(m_LightingProfile, m_LightingDataIndex);
    }

    private void Cache(LightingProfile profile, int index) => (m_CachedLightingProfile, m_CachedLightingDataIndex) = (profile, index);
}
