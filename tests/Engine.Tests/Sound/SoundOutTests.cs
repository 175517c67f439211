/*
 * Plays sounds through a headless host that records its mix to a WAV file, then measures the
 * recording. The constructor starts the host and adds a bank with a 0.4 s tone, the same as a
 * loop, and an empty group, all on the bus \"sea\". Tests call SoundOut, run frames of 1/30 s to
 * let sound time pass, and finally call Heard, which shuts the host down to complete the file.
 * Peak then gives the loudest sample between two moments in seconds.
 */
namespace Ironvale.Engine.Tests;

/// <summary>Tests the recorded output of the mixer.</summary>
public sealed class SoundOutTests : EngineTest
{
    private const int RATE = 48000;

    private readonly string m_File = Path.GetTempFileName();

    public SoundOutTests()
    {
        Host.Start(new HostOptions { Headless = true, SoundTo = m_File });
        SoundOut.Add(new SoundBank
        {
            Buses = [new SoundBus { Name = "sea", Volumes = ["SeaVolume"] }],
            Snapshots = [new SoundSnapshot { Name = "Night", Levels = { ["sea"] = -20 } }],
            Groups = [Group("tone", loop: false), Group("hum", loop: true), new SoundGroup { Name = "mute" }],
        });
    }

    [Fact]
    public void A_sound_starts_after_its_delay_and_reports_its_end()
    {
        Voice voice = SoundOut.Play("tone", delay: .1f);
        // 12 frames are .4 s, while the sound lasts from .1 to .5 s; 6 more bring the time to .6
        // s, past its end.
        Frames(12);
        Assert.True(voice.Playing);
        Frames(6);
        Assert.False(voice.Playing);
        Assert.Equal("", voice.Group);
        short[] heard = Heard();
        Assert.Equal(0, Peak(heard, 0, .0999));
        // The gaps around .1 and .5 s keep the edges of the tone out of the measurement.
        Assert.Equal(8192, Peak(heard, .11, .49), 40.0);
        Assert.Equal(0, Peak(heard, .501, .6));
    }

    [Fact]
    public void Parameters_snapshots_and_buses_set_the_loudness()
    {
        SoundOut.Play("hum");
        SoundOut.Snapshot("Night", .5f);
        Frames(20);
        SoundOut.Set("SeaVolume", -106);
        Frames(5);
        short[] heard = Heard();
        // Halfway through the change the level is -10 dB, a factor of 10^(-10/20) = .316, so the
        // snapshot fades evenly in decibels and not in amplitude. At its end, -20 dB leave a
        // tenth, 819.
        Assert.Equal(8192 * .316, Peak(heard, .24, .26), 250.0);
        Assert.Equal(819, Peak(heard, .55, .6), 10.0);
        // The parameter is set at .667 s. At -106 dB a peak of 8192 falls to about .04, which
        // rounds to 0.
        Assert.Equal(0, Peak(heard, .68, .8));
    }

    [Fact]
    public void A_loop_has_no_seam_and_a_fade_no_click()
    {
        Voice voice = SoundOut.Play("hum");
        Frames(30);
        voice.FadeOut(.2f);
        Frames(15);
        Assert.False(voice.Playing);
        short[] heard = Heard();
        int jump = 0;
        // Samples of the two channels alternate, so the previous one of the same channel is two
        // back. A 250 Hz sine of this height moves by at most 8192 · 2π · 250 / 48000 ≈ 268
        // between samples; a click would exceed 500.
        for (int i = 2; i < heard.Length; i++)
            jump = Math.Max(jump, Math.Abs(heard[i] - heard[i - 2]));
        Assert.InRange(jump, 1, 500);
    }

    [Fact]
    public void Distant_sounds_are_silent_and_panning_follows_the_screen()
    {
        // 20 m up and looking straight down; screen right is +x.
        SoundOut.Listen(new Vector3(0, 20, 0), Maths.Euler(90, 0, 0));
        SoundOut.Play("hum", SoundPlace.At(new Vector3(5, 0, 0)));
        SoundOut.Play("hum", SoundPlace.At(new Vector3(100, 0, 0)));
        Frames(5);
        short[] heard = Heard();
        int left = heard.Where((_, i) => i % 2 == 0).Max();
        int right = heard.Where((_, i) => i % 2 == 1).Max();
        Assert.InRange(left, 1, right / 1.5);
        // A single hum peaks at 8192, so the upper limit leaves little room for the one 100 m
        // away.
        Assert.InRange(right, 1000, 9000);
    }

    [Fact]
    public void A_listener_in_a_room_below_the_ground_hears_what_is_in_front_of_it()
    {
        SoundOut.Listen(new Vector3(0, -597, 595), Maths.Euler(24, 0, 0));
        SoundOut.Play("tone", SoundPlace.At(Vector3.Zero));
        // The tone at the origin is over 800 m away and must be silent. These .667 s outlast it,
        // so only the hum is left to be measured after .7 s.
        Frames(20);
        SoundOut.Play("hum", SoundPlace.At(new Vector3(0, -600, 600)));
        Frames(5);
        short[] heard = Heard();
        Assert.Equal(0, Peak(heard, 0, .6));
        Assert.InRange(Peak(heard, .7, .8), 7500, 8300);
    }

    [Fact]
    public void A_follower_stays_where_its_object_was_destroyed()
    {
        SceneObject boat = World.Create("Boat");
        boat.Transform.Position = new Vector3(3, 0, 0);
        Voice voice = SoundOut.Play("hum", SoundPlace.Follow(boat.Transform));
        boat.Transform.Position = new Vector3(4, 0, 0);
        // The voice has to see the boat at its new place before the boat is destroyed.
        Frames(1);
        World.DestroyNow(boat);
        Frames(1);
        Assert.Equal(new Vector3(4, 0, 0), voice.Position);
        Assert.True(voice.Playing);
    }

    [Fact]
    public void The_oldest_sound_is_replaced_and_a_stale_voice_has_no_effect()
    {
        // A group has 3 voices, so the fourth hum takes the place of the first.
        Voice[] voices = [.. Enumerable.Range(0, 4).Select(_ => SoundOut.Play("hum"))];
        Frames(2);
        Assert.Equal([false, true, true, true], voices.Select(voice => voice.Playing));

        Voice next = SoundOut.Play("tone");
        // The handle of the replaced hum is out of date and must not reach a sound that plays now,
        // the new tone included.
        voices[0].Volume = 0;
        voices[0].FadeOut(0);
        Frames(2);
        Assert.True(next.Playing);
        Assert.Equal(1, next.Volume);
    }

    [Fact]
    public void Unknown_and_empty_groups_play_nothing()
    {
        Assert.False(SoundOut.Play("nobody").Exists);
        Assert.False(SoundOut.Play("mute").Exists);
        // A voice that was never started can be used like any other and does nothing, so callers
        // needn't check the result of Play.
        default(Voice).FadeOut();
        Assert.False(default(Voice).Playing);
    }

    [Fact]
    public void The_mix_never_clips_or_allocates()
    {
        // Three hums at four times their volume add up to 98304, three times full scale. The mix
        // is held at nine tenths of it, .9 · 32767 ≈ 29490.
        for (int i = 0; i < 3; i++)
            SoundOut.Play("hum").Volume = 4;
        Frames(5);
        long before = GC.GetAllocatedBytesForCurrentThread();
        Frames(1);
        Assert.Equal(before, GC.GetAllocatedBytesForCurrentThread());
        Assert.Equal(29490, Peak(Heard(), .05, .13), 300.0);
    }

    /// <summary>The sweep is longer than the parts in which samples are read from the disk.</summary>
    [Fact]
    public void A_sound_in_a_bank_file_plays_like_one_in_memory()
    {
        string path = Path.GetTempFileName();
        short[] sweep = [.. Enumerable.Range(0, 150000).Select(static i => (short)(8192 * MathF.Sin(i * i * 1e-6f)))];
        using (FileStream file = File.Create(path))
            SoundBankFile.Write(Bank(sweep), file);

        short[] Play(SoundBank bank)
        {
            Host.Start(new HostOptions { Headless = true, SoundTo = m_File });
            SoundOut.Add(bank);
            SoundOut.Play("sweep");
            // At a pitch of 1.37, the 150000 samples last about 2.3 s, so these 6 s pass the seam
            // of the loop twice.
            Frames(180);
            return Heard();
        }

        short[] original = Play(Bank(sweep));
        Assert.True(Peak(original, 5, 5.5) > 8000);
        SoundBank opened = SoundBankFile.Open(path);
        short[] played = Play(opened);
        // Compared with the unpacked samples played from memory, reading in parts must change
        // nothing at all. Only the packing itself may cause a difference, which the next line
        // limits to 160.
        Assert.Equal(Play(Bank(opened.Groups[0].Variations[0].Clip!.GetSamples())), played);
        Assert.All(original.Zip(played), static pair => Assert.InRange(Math.Abs(pair.First - pair.Second), 0, 160));
        File.Delete(path);

        static SoundBank Bank(short[] samples)
        {
            var variation = new SoundVariation { Clip = SoundClip.Of(samples, 1, RATE), Loop = true, Pitch = new Vector2(1.37f) };
            return new SoundBank { Groups = [new SoundGroup { Name = "sweep", Bus = "sea", Variations = [variation] }] };
        }
    }

    /// <summary>0.4 s of a 250 Hz tone at a quarter of full scale; whole periods, so that it loops.</summary>
    private static SoundGroup Group(string name, bool loop)
    {
        // A period is 48000 / 250 = 192 samples, so the 19200 samples hold exactly 100.
        short[] samples = [.. Enumerable.Range(0, RATE * 2 / 5).Select(i => (short)(8192 * MathF.Sin(i * MathF.Tau * 250 / RATE)))];
        var tone = new SoundVariation { Clip = SoundClip.Of(samples, 1, RATE), Loop = loop };
        return new SoundGroup { Name = name, Bus = "sea", Voices = 3, Variations = [tone] };
    }

    /// <summary>
    /// Seconds become frames first and are doubled afterwards, so a range starts at a left sample.
    /// The end is cut to the recording, but the start must lie within it, as an empty range has no
    /// maximum. Samples are widened to int because Math.Abs throws for the lowest short.
    /// </summary>
    private static double Peak(short[] heard, double from, double to) =>
        heard[(2 * (int)(from * RATE))..Math.Min(heard.Length, 2 * (int)(to * RATE))].Max(sample => Math.Abs((int)sample));

    private short[] Heard()
    {
        // Disposing the host completes the file, so no frames can follow without a new start.
        Host.Dispose();
        SoundClip clip = WavFile.Read(File.ReadAllBytes(m_File));
        File.Delete(m_File);
        return clip.GetSamples();
    }
}
