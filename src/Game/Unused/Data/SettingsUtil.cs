namespace Ironvale.Game;

/// <summary>An older set of stored settings. The game itself uses <see cref="PlayerPreferences"/> and the audio manager's.</summary>
/// <remarks>Unused: retired; settings are read through PlayerPreferences.</remarks>
public static class SettingsUtil
{
    private const string PLAYERPREFPREFIX = "GAMESETTINGS_";

    public static bool SFXOn
    {
        get => Prefs.GetInt(PLAYERPREFPREFIX + "SFX", 1) != 0;
        set => Prefs.SetInt(PLAYERPREFPREFIX + "SFX", value ? 1 : 0);
    }

    public static bool MusicOn
    {
        get => Prefs.GetInt(PLAYERPREFPREFIX + "Music", 1) != 0;
        set => Prefs.SetInt(PLAYERPREFPREFIX + "Music", value ? 1 : 0);
    }

    public static string Language
    {
        get => Prefs.GetText(PLAYERPREFPREFIX + "Language", LocUtil.ENGLISH);
        set => Prefs.SetText(PLAYERPREFPREFIX + "Language", value);
    }

    public static int QualitySetting
    {
        get => Prefs.GetInt(PLAYERPREFPREFIX + "Quality", 2);
        set => Prefs.SetInt(PLAYERPREFPREFIX + "Quality", value);
    }
}
