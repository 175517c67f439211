/*
 * Matches mixer snapshots, music and ambience to the game state. SetGameState records each
 * request, then either calls Enter at once or, while loading, starts a countdown that EndLoading
 * runs down. Enter makes the one-off changes, while KeepMusicPlaying and UpdateAmbience carry on
 * from there in each frame. Before the sound bank is ready a request is only recorded, and
 * LoadSounds enters it afterwards.
 */
namespace Ironvale.Game;

public sealed partial class AudioManager
{
    private const float BASE_MUSIC_MIN_DELAY = 240;
    private const float SNAPSHOT_TIME = 0.5f;
    private const float AMBIENCE_FADE_TIME = 1;

    /// <summary>Number of 1/30 s ticks between the end of loading and the next state; long frames don't count.</summary>
    private const int SWITCH_DELAY = 3;
    private const float LONG_FRAME = 1;

    /// <summary>The camera x at which both ambience buses are equally loud, and the width of the blend.</summary>
    private const float WAVES_THRESHOLD = -35;
    private const float WAVES_WIDTH = 20;

    /// <summary>Fraction of the distance to their target that ambience values move per 1/30 s.</summary>
    private const float AMBIENCE_EASE = 0.04f;

    private static readonly string[] s_WorldBuses = ["buildings", "units", "unitsinv", "spells", "projectiles", "explosions", "ui"];

    /// <summary>
    /// Layer 0 holds the main loop of a state; layer 1 holds only the waves, so states without
    /// waves stop it.
    /// </summary>
    private readonly Voice[] m_AmbienceLayers = new Voice[2];
    private GameState m_GameState;
    private GameState m_GameStateBeforeLoading;
    private GameState m_EnqueuedGameState;
    private int m_GameStateSwitchCountdown;
    private bool m_IsMenuOpen;
    private float m_AmbienceCutoff = 22000;
    private float m_AmbienceAttenuation;
    private Voice m_Music;
    private string m_MusicId = "";
    /// <summary>
    /// Starts far enough back that base music need not wait the first time: at time 0 the
    /// difference is already 1000, above the 240 seconds required.
    /// </summary>
    private double m_LastBaseMusicTriggerTime = -1000;

    /// <summary>While a menu is open the ambience is muffled.</summary>
    public void SetMenuOpenState(bool isMenuOpen) => m_IsMenuOpen = isMenuOpen;

    public bool GetMenuOpenState() => m_IsMenuOpen;

    /// <summary>A state requested during loading is deferred until loading ends, unless it is forced.</summary>
    public void SetGameState(GameState state, bool isForcedTransition = false)
    {
        // Stored before the early return, so that LoadSounds finds the latest request; asking for
        // LOADING again during loading likewise replaces a deferred state.
        m_EnqueuedGameState = state;
        if (!m_IsInitialized || state == m_GameState)
            return;
        if (m_GameState == GameState.LOADING && !isForcedTransition)
            m_GameStateSwitchCountdown = SWITCH_DELAY;
        else
            Enter(state);
    }

    private void Enter(GameState state)
    {
        // Overwrites whatever SetMenuOpenState last set: the three battle results count as an open
        // menu, and all other states as a closed one.
        m_IsMenuOpen = state is GameState.BATTLE_WON or GameState.BATTLE_LOST or GameState.BATTLE_FLEE;
        // Has to be read before m_GameState is replaced at the end.
        bool isLoaded = m_GameState == GameState.LOADING;
        switch (state)
        {
            case GameState.STOP or GameState.LOADING:
                SoundOut.Snapshot("Loading", SNAPSHOT_TIME);
                StopAmbience(0, 0.25f);
                StopAmbience(1, 0.25f);
                m_GameStateBeforeLoading = m_GameState;
                break;
            case GameState.TEST:
                SoundOut.Snapshot("Battle", SNAPSHOT_TIME);
                return;
            // BATTLE sets up the island only straight after loading; coming from BATTLE_PREP it
            // matches no case, so music and ambience continue unbroken.
            case GameState.BATTLE_PREP:
            case GameState.BATTLE when isLoaded:
                StopMusic(1);
                SetUpIsland("Battle");
                break;
            case GameState.BATTLE_WON or GameState.BATTLE_LOST:
                StopAllObjectLifecycleSounds();
                ChangeMusic(SoundNames.MS_BATTLE_VICTORY, 0, 0.5f);
                break;
            case GameState.BATTLE_FLEE:
                StopAllObjectLifecycleSounds();
                m_Music.FadeOut(1);
                break;
            case GameState.BASE:
                if (isLoaded)
                    Array.ForEach(s_WorldBuses, SoundOut.StopBus);
                // Leaves m_MusicId alone, so if that is still the battle loop, KeepMusicPlaying
                // starts the base music without the minimum delay.
                if (isLoaded && m_GameStateBeforeLoading == GameState.BATTLE)
                    m_Music.FadeOut(1);
                SetUpIsland("Base");
                break;
            case GameState.BASE_SQUAD:
                SoundOut.Snapshot("BaseSquad", SNAPSHOT_TIME);
                ChangeAmbience(0, SoundNames.AM_ENGINEROOM_LOOP, 1);
                StopAmbience(1, AMBIENCE_FADE_TIME);
                break;
            case GameState.MAP:
                if (isLoaded && m_GameStateBeforeLoading is GameState.BATTLE_PREP or GameState.BATTLE)
                    StopMusic(1);
                SoundOut.Snapshot("Map", SNAPSHOT_TIME);
                ChangeAmbience(0, SoundNames.AM_MAP_LOOP, 1);
                StopAmbience(1, AMBIENCE_FADE_TIME);
                break;
        }

        m_GameState = state;
    }

    /// <summary>Wind and waves start silent and fade in according to the camera's position.</summary>
    private void SetUpIsland(string snapshot)
    {
        SoundOut.Snapshot(snapshot, SNAPSHOT_TIME);
        ChangeAmbience(0, SoundNames.AM_BASE_LOOP, 0);
        ChangeAmbience(1, SoundNames.AM_BASE_WAVES_LOOP, 0);
        SoundOut.SetBusVolume("ambience1", 0);
        SoundOut.SetBusVolume("ambience2", 0);
    }

    /// <summary>Enters the deferred state a few ticks after loading has finished.</summary>
    private void EndLoading()
    {
        if (m_GameState != GameState.LOADING || m_EnqueuedGameState == GameState.LOADING || !LoadingManager.Get().IsPostLoad)
            return;

        for (int i = 0; i < Time.Beats; i++)
        {
            if (m_GameStateSwitchCountdown < 1)
            {
                // Forced, because an ordinary request made during loading would only restart the
                // countdown.
                SetGameState(m_EnqueuedGameState, isForcedTransition: true);
                return;
            }

            if (Time.RealStep < LONG_FRAME)
                m_GameStateSwitchCountdown--;
        }
    }

    private void KeepMusicPlaying()
    {
        switch (m_GameState)
        {
            case GameState.BASE or GameState.BASE_SQUAD or GameState.MAP:
                // A looping piece never ends by itself, so it counts as over and only the delay
                // holds back its replacement.
                bool isOver = !m_Music.Playing || m_Music.Loops;
                // Base music starts again once the last piece is over and more than 240 seconds
                // have passed since its start: started at 100 and finished at 220, it returns
                // after 340. The battle loop is replaced at once.
                if (m_MusicId != SoundNames.MS_BATTLE_LOOP && (!isOver || Time.RealNow - m_LastBaseMusicTriggerTime <= BASE_MUSIC_MIN_DELAY))
                    break;
                ChangeMusic(SoundNames.MS_BASE, 0, 0.1f);
                m_LastBaseMusicTriggerTime = Time.RealNow;
                break;
            // Waits until the music faded out by Enter no longer plays, so the battle loop doesn't
            // overlap it.
            case GameState.BATTLE_PREP or GameState.BATTLE when !m_Music.Playing:
                ChangeMusic(SoundNames.MS_BATTLE_LOOP, 1, 0.5f);
                break;
        }
    }

    private void ChangeMusic(string name, float fadeIn, float fadeOut)
    {
        m_Music.FadeOut(fadeOut);
        m_Music = PlaySound(name, fadeIn);
        m_MusicId = name;
    }

    private void StopMusic(float fadeOut)
    {
        m_Music.FadeOut(fadeOut);
        m_MusicId = "";
    }

    private void ChangeAmbience(int layer, string name, float fadeIn)
    {
        // Moving between states that share a loop keeps it running instead of restarting it.
        if (m_AmbienceLayers[layer].Group == name)
            return;

        m_AmbienceLayers[layer].FadeOut(AMBIENCE_FADE_TIME);
        m_AmbienceLayers[layer] = PlaySound(name, fadeIn);
    }

    private void StopAmbience(int layer, float fadeOut)
    {
        m_AmbienceLayers[layer].FadeOut(fadeOut);
        // Emptying the slot lets ChangeAmbience start the same loop again later.
        m_AmbienceLayers[layer] = default;
    }

    private void UpdateAmbience()
    {
        float share = Time.Ease(AMBIENCE_EASE);
        // With a share of 0.04, opening a menu moves the cutoff from 22000 to 21260 in the first
        // step, then by ever smaller amounts towards 3500.
        m_AmbienceCutoff += ((m_IsMenuOpen ? 3500 : 22000) - m_AmbienceCutoff) * share;
        m_AmbienceAttenuation += ((m_IsMenuOpen ? -6 : 0) - m_AmbienceAttenuation) * share;
        SoundOut.Set("AmbienceCutoff", m_AmbienceCutoff);
        SoundOut.Set("AmbienceVolume", m_AmbienceAttenuation);
        // Relies on the order of GameState: only BATTLE_PREP to BASE, inclusive, blend island and
        // waves, so reordering the enum changes which states do.
        if (m_GameState is < GameState.BATTLE_PREP or > GameState.BASE)
            return;

        (float land, float waves) = AmbienceTargets();
        Approach("ambience1", land, share);
        Approach("ambience2", waves, share);
    }

    /// <summary>The nearer the camera is to the open sea, the more waves and the less island.</summary>
    private (float Land, float Waves) AmbienceTargets()
    {
        if (Camera.Main is { } camera)
        {
            // At x = -35 both get 0.5; at -30 land gets 0.75 and waves 0.25. The clamp keeps at
            // least 0.1 of each audible.
            float land = Math.Clamp((camera.Transform.Position.X - WAVES_THRESHOLD) / WAVES_WIDTH + 0.5f, 0.1f, 0.9f);
            return (land, 1 - land);
        }

        float both = m_GameState is GameState.BATTLE_WON or GameState.BATTLE_LOST or GameState.BATTLE_FLEE ? 0.5f : 0;
        return (both, both);
    }

    private static void Approach(string bus, float target, float share) =>
        SoundOut.SetBusVolume(bus, SoundOut.BusVolume(bus) + (target - SoundOut.BusVolume(bus)) * share);
}
