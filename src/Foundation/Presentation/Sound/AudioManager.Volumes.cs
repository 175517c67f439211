/*
 * Stores the music and effects levels in the preferences and applies them to the mixer. A level is
 * an index into s_Volumes, so 0 is off and TopLevel is fully on. Each setter goes through
 * SetLevel, which saves and then calls ApplyVolumes; LoadSounds also calls that once the sounds
 * are ready.
 */
namespace Ironvale.Game;

public sealed partial class AudioManager
{
    private const string GAME_MUSICVOLUME_KEY = "GameOptions_MusicVolume";
    private const string GAME_SFXVOLUME_KEY = "GameOptions_SFXVolume";
    private const float TEST_VOLUME = -12;

    /// <summary>The volume of each level, in decibels.</summary>
    private static readonly float[] s_Volumes = [-106, 0];

    private static int TopLevel => s_Volumes.Length - 1;

    public void SetMusicVolume(int level) => SetLevel(GAME_MUSICVOLUME_KEY, level);

    public void SetSFXVolume(int level) => SetLevel(GAME_SFXVOLUME_KEY, level);

    public void SetMusicEnabled(bool enabled) => SetMusicVolume(enabled ? TopLevel : 0);

    public void SetSFXEnabled(bool enabled) => SetSFXVolume(enabled ? TopLevel : 0);

    /// <summary>
    /// A preference that was never stored counts as enabled.
    /// </summary>
    public bool IsMusicEnabled() => Prefs.GetInt(GAME_MUSICVOLUME_KEY, TopLevel) > 0;

    public bool IsSFXEnabled() => Prefs.GetInt(GAME_SFXVOLUME_KEY, TopLevel) > 0;

    public string CurrentMusicLevel() => $"Music {NameForVolumeLevel(Prefs.GetInt(GAME_MUSICVOLUME_KEY))}";

    public string CurrentSFXLevel() => $"SFX {NameForVolumeLevel(Prefs.GetInt(GAME_SFXVOLUME_KEY))}";

    private static string NameForVolumeLevel(int level) => level switch
    {
        0 => "Off",
        1 => "On",
        _ => "?",
    };

    private void SetLevel(string key, int level)
    {
        Prefs.SetInt(key, level);
        Prefs.Save();
        ApplyVolumes();
    }

    private void ApplyVolumes()
    {
        // If either key is missing, both are set to the top level.
        if (!Prefs.Has(GAME_MUSICVOLUME_KEY) || !Prefs.Has(GAME_SFXVOLUME_KEY))
        {
            Prefs.SetInt(GAME_MUSICVOLUME_KEY, TopLevel);
            Prefs.SetInt(GAME_SFXVOLUME_KEY, TopLevel);
        }

        int sfx = StoredLevel(GAME_SFXVOLUME_KEY);
        int music = StoredLevel(GAME_MUSICVOLUME_KEY);
        Log.Info("SFX Volume Level: " + sfx);
        Log.Info("Music Volume Level: " + music);
        // Checks the requested state because Enter never stores TEST in m_GameState.
        SoundOut.Set("SfxVolume", m_EnqueuedGameState == GameState.TEST ? TEST_VOLUME : s_Volumes[sfx]);
        SoundOut.Set("MusicVolume", s_Volumes[music]);
    }

    /// <summary>
    /// Keeps the array index valid whatever was stored: a level of 5 is read as 1.
    /// </summary>
    private static int StoredLevel(string key) => Math.Clamp(Prefs.GetInt(key, TopLevel), 0, TopLevel);
}
