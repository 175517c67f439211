using System.Collections;

namespace Ironvale.Game;

/// <summary>
/// The game's audio entry point: plays sound groups by name, stops the sounds of destroyed objects, and matches music and ambience to the
/// game state.
/// </summary>
public sealed partial class AudioManager : Singleton<AudioManager>
{
    private const string BANK = "Sounds.bank";

    /// <summary>The number of icons in a full currency burst.</summary>
    private const int BURST_SIZE = 20;

    private readonly List<(SceneObject Owner, Voice Sound)> m_ObjectLifecycleSounds = [];
    private readonly List<SoundCluster> m_SoundClusters = [];
    private readonly Dictionary<string, bool> m_AudioParameters = [];
    private bool m_IsInitialized;
    private long m_LastButtonSound = -1;

    /// <summary>Plays a group once, without a position. A fade-in time of 0 or more is stored on the group.</summary>
    public Voice PlaySound(string name, float fadeInTime = -1) => Play(name, fadeInTime, SoundPlace.Everywhere);

    public Voice PlaySoundAtTransform(Transform transform, string name, float fadeInTime = -1) =>
        Play(name, fadeInTime, SoundPlace.Follow(transform));

    public Voice PlaySoundAtTransformNoFollow(Transform transform, string name, float fadeInTime = -1) =>
        Play(name, fadeInTime, SoundPlace.At(transform.Position));

    public void PlaySoundAndForget(string name, float delay = 0)
    {
        if (m_IsInitialized)
            SoundOut.Play(name, SoundPlace.Everywhere, delay);
    }

    public void PlaySoundAtTransformAndForget(Transform transform, string name) => PlaySoundAt(transform.Position, name);

    /// <summary>Plays at most one sound per press; a screen's choice takes precedence over the button's own.</summary>
    public void PlayButtonSound(ButtonType buttonType)
    {
        if (m_LastButtonSound == Time.FrameCount)
            return;
        m_LastButtonSound = Time.FrameCount;
        PlaySoundAndForget(SoundOf(buttonType));
    }

    private void PlayAnyButton() => PlayButtonSound(ButtonType.GENERIC);

    private static string SoundOf(ButtonType buttonType) => buttonType switch
    {
        ButtonType.GENERIC => SoundNames.UI_BTN_GENERIC,
        ButtonType.TABSWITCH or ButtonType.TOGGLE or ButtonType.TOOLTIP => SoundNames.UI_BTN_TAB,
        ButtonType.CHOOSE_BUILDING => SoundNames.UI_BTN_CHOOSE_BUILDING,
        ButtonType.START_CONSTRUCTION => SoundNames.UI_BTN_START_CONSTRUCTION,
        ButtonType.DRAG_START => SoundNames.UI_BTN_DRAG_START,
        ButtonType.DRAG_END => SoundNames.UI_BTN_DRAG_END,
        ButtonType.START_BATTLE => SoundNames.UI_BTN_START_BATTLE,
        ButtonType.PLACE_UNIT => SoundNames.UI_BTN_PLACE_UNIT,
        ButtonType.TARGETING_SHORT => SoundNames.UI_BTN_TARGETING_SHORT,
        ButtonType.TARGETING_LONG => SoundNames.UI_BTN_TARGETING_LONG,
        ButtonType.CHOOSE_UNIT or ButtonType.SPEEDUP => SoundNames.UI_BTN_CHOOSE_UNIT,
        ButtonType.COLLECT => SoundNames.UI_COLLECT_RESOURCES,
        _ => "",
    };

    public void PlayResourceCollectionSound(CurrencyType currencyType, int splosionCount)
    {
        if (splosionCount < BURST_SIZE || currencyType is < CurrencyType.HardCurrency or > CurrencyType.EventCurrency05)
            return;

        PlaySoundAndForget(currencyType switch
        {
            CurrencyType.HardCurrency or CurrencyType.Metal => SoundNames.UI_RESOURCES_MINERALS_BUY,
            CurrencyType.Oil => SoundNames.UI_RESOURCES_OIL_BUY,
            _ => SoundNames.UI_RESOURCES_CREDITS_BUY,
        });
    }

    /// <summary>Fades a sound out; a negative time uses the sound's own.</summary>
    public void StopSound(Voice playSoundResult, float fadeOutTime = -1) => playSoundResult.FadeOut(fadeOutTime);

    /// <summary>Stops all sounds of a group; immediately if the time is negative.</summary>
    public void StopSound(string name, float fadeOutTime = -1)
    {
        if (m_IsInitialized)
            SoundOut.StopGroup(name, Math.Max(0, fadeOutTime));
    }

    /// <summary>Stops the sound on the first frame after its owner is destroyed.</summary>
    public void StopSoundOnObjectDestruction(SceneObject owner, Voice playSoundResult) =>
        m_ObjectLifecycleSounds.Add((owner, playSoundResult));

    public void StopAllObjectLifecycleSounds(SceneObject owner) => StopObjectSounds(sound => sound.Owner == owner);

    public void StopAllObjectLifecycleSounds() => StopObjectSounds(static _ => true);

    /// <summary>Joins a nearby instance of the same loop, or starts one.</summary>
    /// <param name="name">The looping group.</param>
    /// <param name="nameOnStop">Played when the last owner stops; may be empty.</param>
    public void StartClusteredSound(SceneObject owner, string name, string nameOnStop)
    {
        if (!m_IsInitialized || name.Length == 0 || m_SoundClusters.Exists(cluster => cluster.TryJoin(owner, name)))
            return;

        m_SoundClusters.Add(new SoundCluster(owner, name, nameOnStop, PlaySoundAtTransformNoFollow(owner.Transform, name)));
    }

    public void StopClusteredSound(SceneObject owner, string name)
    {
        foreach (SoundCluster cluster in m_SoundClusters)
            cluster.Leave(owner, name);
    }

    public void SetParameterBool(string id, bool value) => m_AudioParameters[id] = value;

    public bool GetParameterBool(string id) => m_AudioParameters.GetValueOrDefault(id);

    /// <summary>Selects the variants of sounds that differ between the factions.</summary>
    public void SetFaction(Faction faction) => SoundOut.Style = faction.ToString();

    protected override void WhenCreated()
    {
        Object.KeepAcrossScenes();
        Run(LoadSounds());
    }

    protected override void WhenEnabled() => Button.AnyClicked += PlayAnyButton;

    protected override void WhenDisabled() => Button.AnyClicked -= PlayAnyButton;

    /// <summary>There are many sounds, so their list is read in the background; the game is silent until then.</summary>
    private IEnumerator LoadSounds()
    {
        string path = Path.Combine(Resources.Folder, BANK);
        if (File.Exists(path))
        {
            Task<SoundBank> opening = Host.RunInBackground(() => SoundBankFile.Open(path));
            yield return Wait.Until(() => opening.IsCompleted);
            SoundOut.Add(opening.Result);
        }

        m_IsInitialized = SoundOut.HasSounds;
        if (!m_IsInitialized)
        {
            Log.Error("[AudioManager] The sounds are missing; the game stays silent.");
            yield break;
        }

        ApplyVolumes();
        if (m_EnqueuedGameState != m_GameState)
            Enter(m_EnqueuedGameState);
    }

    protected override void EachFrame()
    {
        if (!m_IsInitialized)
            return;

        EndLoading();
        KeepMusicPlaying();
        if (TopDownCameraManager.GetMainCamera() is { } camera)
            SoundOut.Listen(camera.Transform.Position, camera.Transform.Rotation);

        StopObjectSounds(static sound => !sound.Owner.Exists() || !sound.Sound.Playing);
        for (int i = m_SoundClusters.Count - 1; i >= 0; i--)
        {
            if (!m_SoundClusters[i].Update(this))
                m_SoundClusters.RemoveAt(i);
        }

        bool isHushed = m_GameState == GameState.BASE_SQUAD && !GetParameterBool("UnitViewerVisible");
        SoundOut.Set("UnitSfxVolume", isHushed ? -10 : 0);
        UpdateAmbience();
    }

    internal void PlaySoundAt(Vector3 position, string name) => Play(name, -1, SoundPlace.At(position));

    private Voice Play(string name, float fadeInTime, SoundPlace place)
    {
        if (!m_IsInitialized || name.Length == 0)
            return default;

        if (fadeInTime >= 0)
        {
            if (!SoundOut.Has(name))
                Log.Warning($"[NullException] NullException has occurred in this code: vars is null / Make sure that {name} is valid ");
            SoundOut.UseFadeIn(name, fadeInTime);
        }

        return SoundOut.Play(name, place);
    }

    private void StopObjectSounds(Predicate<(SceneObject Owner, Voice Sound)> wanted) => m_ObjectLifecycleSounds.RemoveAll(sound =>
    {
        if (!wanted(sound))
            return false;

        sound.Sound.FadeOut();
        return true;
    });
}
