namespace Ironvale.Engine;

/// <summary>Plays the sounds of all loaded banks by group name.</summary>
public static class SoundOut
{
    private const float REPLACED = 0.02f;

    private static readonly Dictionary<string, SoundGroupState> s_Groups = [];
    private static readonly Random s_Random = new();
    private static Mixer s_Mixer = new();
    private static MixerControls s_Desk = new();
    private static ISoundOutput s_Output = new SilentOutput(s_Mixer);
    private static SoundListener s_Listener;
    private static double s_Now;
    private static long s_Started;

    /// <summary>Selects between variations in groups that have different ones per world; empty for the default ones.</summary>
    public static string Style { get; set; } = "";

    /// <summary>Whether any bank is loaded.</summary>
    public static bool HasSounds => s_Groups.Count > 0;

    /// <summary>Whether a loaded bank has that group.</summary>
    public static bool Has(string group) => s_Groups.ContainsKey(group);

    public static bool IsPlaying(string group) => Playing(group) > 0;

    /// <summary>Counts the group's sounds that are playing and not fading out.</summary>
    public static int Playing(string group)
    {
        int count = 0;
        foreach (PlayingSound sound in s_Mixer.Sounds)
            count += sound.Active && !sound.Ending && sound.Group.Name == group ? 1 : 0;

        return count;
    }

    /// <summary>Starts a sound. Returns an empty voice if the group is unknown, played too recently or no slot is free.</summary>
    public static Voice Play(string group, SoundPlace place = default, float delay = 0)
    {
        if (!s_Groups.TryGetValue(group, out SoundGroupState? state) || state.PickVariation(s_Random, Style) is not { } variation)
            return default;

        if (FreeSound() is not { } sound || !state.TryStart(s_Now + delay))
            return default;

        MakeRoom(state);
        double pitch = variation.Pitch.X + (variation.Pitch.Y - variation.Pitch.X) * s_Random.NextDouble();
        double position = state.StartsAnywhere(variation) ? s_Random.NextDouble() : 0;
        sound.Start(state, variation, new SoundStart(
            ++s_Started, pitch, position, delay, state.FadeIn(variation), place, s_Listener.GainsAt(place)));
        return new Voice(sound);
    }

    /// <summary>Makes all later sounds of the group start at the beginning and fade in over this time.</summary>
    public static void UseFadeIn(string group, float seconds)
    {
        if (s_Groups.TryGetValue(group, out SoundGroupState? state))
            state.UseFadeIn(seconds);
    }

    /// <summary>Fades out all sounds of the group; immediately by default.</summary>
    public static void StopGroup(string group, float seconds = 0)
    {
        foreach (PlayingSound sound in s_Mixer.Sounds)
        {
            if (sound.Active && sound.Group.Name == group)
                sound.FadeOut(seconds);
        }
    }

    public static void StopBus(string bus)
    {
        foreach (PlayingSound sound in s_Mixer.Sounds)
        {
            if (sound.Active && sound.Group.Bus.Bus.Name == bus)
                sound.FadeOut(0);
        }
    }

    public static float BusVolume(string bus) => s_Mixer.Bus(bus).Volume;

    public static void SetBusVolume(string bus, float volume) => s_Mixer.Bus(bus).Volume = volume;

    /// <summary>Cross-fades all buses to the named snapshot.</summary>
    public static void Snapshot(string name, float seconds)
    {
        if (!s_Desk.Blend(name, seconds, s_Mixer.Buses))
            Log.Warning($"No sound bank has a snapshot named {name}.");
    }

    public static void Set(string parameter, float value) => s_Desk.Set(parameter, value);

    /// <summary>Positions the listener; sounds are loudest at the point it looks at.</summary>
    public static void Listen(Vector3 position, Quaternion rotation) => s_Listener = new SoundListener(
        position, Vector3.Transform(Vector3.UnitZ, rotation), Vector3.Transform(Vector3.UnitX, rotation));

    /// <summary>Registers the sounds of a bank.</summary>
    public static void Add(SoundBank bank)
    {
        foreach (SoundBus bus in bank.Buses)
            s_Mixer.Add(bus);

        foreach (SoundSnapshot snapshot in bank.Snapshots)
            s_Desk.Add(snapshot);

        foreach (SoundGroup group in bank.Groups)
        {
            if (!s_Groups.TryAdd(group.Name, new SoundGroupState(group, s_Mixer.Bus(group.Bus))))
                Log.Error($"The sound group {group.Name} is in two banks.");
        }
    }

    /// <summary>Selects the output: a file, silence or the audio device.</summary>
    internal static void Start(HostOptions options)
    {
        s_Output.Dispose();
        s_Output = options.SoundTo is { } file ? new RecordingOutput(s_Mixer, file)
            : options.Headless ? new SilentOutput(s_Mixer)
            : new DeviceOutput(s_Mixer, new RaylibSoundDevice());
    }

    /// <summary>Updates sound positions, snapshot fades and the output.</summary>
    internal static void Advance(float seconds, bool away)
    {
        s_Now += seconds;
        s_Desk.Advance(seconds, s_Mixer.Buses);
        foreach (PlayingSound sound in s_Mixer.Sounds)
        {
            if (!sound.Active || !sound.Place.InWorld)
                continue;

            sound.Place = sound.Place.Moved();
            sound.StereoGains = s_Listener.GainsAt(sound.Place);
        }

        s_Output.Advance(seconds, away);
    }

    internal static void Reset()
    {
        s_Output.Dispose();
        s_Groups.Clear();
        s_Mixer = new Mixer();
        s_Output = new SilentOutput(s_Mixer);
        s_Desk = new MixerControls();
        s_Listener = default;
        s_Now = 0;
        Style = "";
    }

    private static PlayingSound? FreeSound()
    {
        foreach (PlayingSound sound in s_Mixer.Sounds)
        {
            if (!sound.Active)
                return sound;
        }

        return null;
    }

    /// <summary>Stops the group's oldest sound if it is at its voice limit.</summary>
    private static void MakeRoom(SoundGroupState group)
    {
        int count = 0;
        PlayingSound? oldest = null;
        foreach (PlayingSound sound in s_Mixer.Sounds)
        {
            if (!sound.Active || sound.Ending || sound.Group != group)
                continue;

            count++;
            if (oldest == null || sound.Use < oldest.Use)
                oldest = sound;
        }

        if (count >= group.Voices)
            oldest!.FadeOut(REPLACED);
    }
}
