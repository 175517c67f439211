/*
 * Keeps one lighting profile and one setup index as the current light and pushes them to the
 * shaders. The static methods reach the scene's instance through Get, and fall back to defaults
 * when there is none. A switch stores the profile or index first and then calls ApplySettings,
 * which lets the LightingSettings of that profile set the global shader values and rebuild its
 * master texture. Enabling the object applies the stored choice in the same way.
 */
namespace Ironvale.Game;

/// <summary>Switches the scene's lighting between named profiles and provides the highlight colours.</summary>
public sealed class LightingManager2 : Behaviour
{
    private static LightingManager2? s_Singleton;

    /// <summary>By <see cref="LightingProfile"/>.</summary>
    [Authored] private LightingSettings[] m_LightingSettings = [];
    [Authored] private ShaderFXColors m_ShaderColors = new();

    private LightingProfile m_LightingProfile;
    private int m_LightingIndex;

    /// <summary>The lighting of the current profile; null if the scene has none for it.</summary>
    public LightingData? Current => GetCurrentLightingSettings()?.m_LightingData.ElementAtOrDefault(m_LightingIndex);

    public static LightingManager2? Get() => s_Singleton.Exists() ? s_Singleton : null;

    /// <summary>
    /// Without a manager this yields the default profile and index 0, so a caller can cache the
    /// result and hand it back to SetLightingProfile later.
    /// </summary>
    public static void GetLightingProfile(out LightingProfile lightingProfile, out int lightingDataIndex)
    {
        LightingManager2? manager = Get();
        lightingProfile = manager?.m_LightingProfile ?? default;
        lightingDataIndex = manager?.m_LightingIndex ?? 0;
    }

    /// <summary>
    /// Neither value is checked here. A profile without settings is still stored, but ApplySettings
    /// then returns early and the shaders keep what they had.
    /// </summary>
    public static void SetLightingProfile(LightingProfile lightingProfile, int lightingDataIndex)
    {
        if (Get() is not { } manager)
        {
            Log.Warning($"LightingManager.SetLightingProfile() LightingManager is null, setting {lightingProfile} {lightingDataIndex} failed");
            return;
        }

        manager.m_LightingProfile = lightingProfile;
        manager.m_LightingIndex = lightingDataIndex;
        manager.ApplySettings();
    }

    public static Color GetFlashColor(FlashColor flashColor) => Get()?.m_ShaderColors.m_VertexFlashColors[(int)flashColor] ?? Color.White;

    /// <summary>Returns a dark highlight for undefined colours.</summary>
    public static HighlightData GetHighlight(ShaderHighlightColor color) =>
        Get()?.m_ShaderColors.m_HighlightColors.ElementAtOrDefault((int)color) ?? new HighlightData();

    public static Sun? GetSun() => Sun.Current;

    public LightingProfile GetCurrentProfile() => m_LightingProfile;

    public int GetCurrentIndex() => m_LightingIndex;

    public LightingSettings? GetCurrentLightingSettings() => m_LightingSettings.ElementAtOrDefault((int)m_LightingProfile);

    /// <summary>
    /// The names come in the order of the setups, so a position in this array is an index for
    /// SetLighting.
    /// </summary>
    public string[] GetSettingNames() => [.. GetCurrentLightingSettings()?.m_LightingData.Select(static light => light.m_Name) ?? []];

    /// <summary>Switches to another setup of the current profile.</summary>
    public void SetLighting(int index)
    {
        // The same index does nothing, so after changing the data of the current setup call
        // ApplySettings instead.
        if (index == m_LightingIndex)
            return;
        m_LightingIndex = index;
        ApplySettings();
    }

    /// <summary>Sets the default profile to the lighting of the scene's island.</summary>
    public void SetOutdoors(LightingData light)
    {
        // This replaces all setups of the default profile with one, so only index 0 finds it. The
        // profile and index stay as they are: if another profile is current, the new light shows
        // once the default one is chosen.
        m_LightingSettings[(int)LightingProfile.Default].m_LightingData = [light];
        ApplySettings();
    }

    public void ApplySettings()
    {
        if (GetCurrentLightingSettings() is not { } settings)
            return;
        Log.Info($"LightingManager.ApplySetting() {settings.m_Name} {m_LightingIndex}");
        settings.ApplyData(m_LightingIndex);
    }

    protected override void WhenCreated()
    {
        // The first instance stays registered; a later one destroys its own object.
        if (s_Singleton.Exists())
            World.DestroyNow(Object);
        else
            s_Singleton = this;
    }

    protected override void WhenEnabled() => ApplySettings();

    /// <summary>Names the lighting of a scene.</summary>
    public sealed class SceneProfile
    {
        public string m_SceneName = "";
        public LightingProfile m_LightingProfile;
        public int m_LightingIndex;
    }
}
