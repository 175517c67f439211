/*
 * Checks what can be heard after changes of the game's state, and how neighbouring objects share a
 * sound. The constructor registers a bank of silent clips under the names that the audio manager
 * plays, so SoundOut can be asked about them by name. A test then requests states or sounds, lets
 * some frames pass and looks at what is playing. States requested during loading wait until
 * RequestPostLoadStart, unless the transition is forced.
 */
using State = Ironvale.Game.AudioManager.GameState;

namespace Ironvale.Game.Tests;

public sealed class AudioManagerTests : GameTest
{
    /// <summary>
    /// The number of frames that the tests count as one second.
    /// </summary>
    private const int SECOND = 30;

    private readonly AudioManager m_Audio;

    public AudioManagerTests()
    {
        // The first list repeats until it is stopped; the sounds of the second are over after one
        // second.
        string[] loops = ["ms_battle_loop", "am_base_loop", "am_base_waves_loop", "am_engineroom_loop", "am_map_loop", "hum"];
        string[] others = ["ms_base", "ms_battle_victory", "off"];
        SoundOut.Add(new SoundBank
        {
            Snapshots = [.. new[] { "Loading", "Battle", "Base", "BaseSquad", "Map" }.Select(name => new SoundSnapshot { Name = name })],
            Groups = [.. loops.Select(name => Group(name, true)), .. others.Select(name => Group(name, false))],
        });
        m_Audio = AudioManager.Instance!;
    }

    [Fact]
    public void A_state_requested_during_loading_starts_some_frames_after_it()
    {
        m_Audio.SetGameState(State.LOADING);
        m_Audio.SetGameState(State.BATTLE_PREP);
        // Of the states requested during loading, the last one counts.
        m_Audio.SetGameState(State.BASE);
        Frames(10);
        Assert.False(SoundOut.IsPlaying("am_base_loop"));
        LoadingManager.Get().RequestPostLoadStart();
        Frames(4);
        Assert.False(SoundOut.IsPlaying("am_base_loop"));
        // Four frames after the end of loading it is still quiet, and after six the state has
        // begun.
        Frames(2);
        Assert.True(SoundOut.IsPlaying("am_base_loop"));
        Assert.True(SoundOut.IsPlaying("ms_base"));
    }

    /// <summary>As when the connection is lost while the base loads.</summary>
    [Fact]
    public void Another_loading_drops_the_state_that_the_first_was_to_end_in()
    {
        m_Audio.SetGameState(State.LOADING);
        m_Audio.SetGameState(State.BASE);
        m_Audio.SetGameState(State.LOADING);
        LoadingManager.Get().RequestPostLoadStart();
        // Ten frames are more than the six after which a waiting state would have started.
        Frames(10);
        Assert.False(SoundOut.IsPlaying("am_base_loop"));
    }

    [Fact]
    public void Base_music_restarts_after_four_minutes_and_battle_music_always()
    {
        m_Audio.SetGameState(State.BASE);
        Frames(3 * SECOND);
        Assert.False(SoundOut.IsPlaying("ms_base"));
        // The music lasts a second and is long over after three. At 233 s it is still quiet, at
        // 241 s it plays again, so the pause ends around 240 s.
        Frames(230 * SECOND);
        Assert.False(SoundOut.IsPlaying("ms_base"));
        Frames(8 * SECOND);
        Assert.True(SoundOut.IsPlaying("ms_base"));
        m_Audio.SetGameState(State.BATTLE_PREP);
        Frames(2 * SECOND);
        Assert.True(SoundOut.IsPlaying("ms_battle_loop"));
        m_Audio.SetGameState(State.BATTLE_LOST);
        Frames(1);
        // A lost battle plays this piece too, in spite of its name.
        Assert.True(SoundOut.IsPlaying("ms_battle_victory"));
    }

    [Fact]
    public void Looking_at_cards_after_a_battle_does_not_interrupt_the_music()
    {
        // Forced, because MAP would otherwise wait for the end of the loading before it.
        foreach (State state in new[] { State.BATTLE, State.LOADING, State.MAP })
            m_Audio.SetGameState(state, isForcedTransition: true);
        Frames(2);
        Assert.True(SoundOut.IsPlaying("ms_base"));
        m_Audio.SetGameState(State.BASE_SQUAD);
        m_Audio.SetGameState(State.MAP);
        // Just four frames pass in all, far fewer than the music lasts, so silence here would mean
        // that the change of state had stopped it.
        Frames(2);
        Assert.True(SoundOut.IsPlaying("ms_base"));
        Assert.True(SoundOut.IsPlaying("am_map_loop"));
    }

    [Fact]
    public void Neighbours_share_one_loop_until_the_last_one_stops()
    {
        SceneObject first = At(0), near = At(9), far = At(21);
        foreach (SceneObject owner in new[] { first, near, far })
            m_Audio.StartClusteredSound(owner, "hum", "off");

        // The second owner is 9 from the first and joins its loop. The third is 21 from the first
        // and 12 from the second, so it starts a loop of its own.
        Assert.Equal(2, SoundOut.Playing("hum"));
        World.Destroy(first);
        World.Destroy(far);
        Frames(5);
        // The shared loop goes on for the second owner although the one that started it is gone.
        // The third was alone, so its loop ends with the closing sound.
        Assert.Equal(1, SoundOut.Playing("hum"));
        Assert.True(SoundOut.IsPlaying("off"));
        m_Audio.StopClusteredSound(near, "hum");
        Frames(5);
        Assert.Equal(0, SoundOut.Playing("hum"));
    }

    private static SceneObject At(float x)
    {
        SceneObject owner = World.Create("Owner");
        owner.Transform.Position = new Vector3(x, 0, 0);
        return owner;
    }

    /// <summary>
    /// A clip has 48,000 samples at 48,000 a second, which makes one second of silence.
    /// </summary>
    private static SoundGroup Group(string name, bool loop) => new()
    {
        Name = name,
        Bus = "bus",
        Variations = [new SoundVariation { Clip = SoundClip.Of(new short[48000], 1, 48000), Loop = loop }],
    };
}
