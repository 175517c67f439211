namespace Ironvale.Engine;

/// <summary>
/// A 2D figure: plays keyframed animations on the UI elements below it, and dresses them in a skin. On a world canvas it is part of the
/// scene. Animations run on numbered tracks; where two key the same value, the higher track wins.
/// </summary>
public sealed class SpriteFigure : Behaviour
{
    private readonly Dictionary<string, FigureJoint> m_Joints = [];
    private readonly List<FigureTrack> m_Tracks = [];
    private readonly List<string> m_Ended = [];

    /// <summary>Raised with the name of an animation that has played to its end. A loop ends only when another is queued after it.</summary>
    public event Action<string>? Ended;

    [Authored] public FigureSkin[] Skins { get; set; } = [];

    [Authored] public FigureAnimation[] Animations { get; set; } = [];

    /// <summary>Takes effect with <see cref="Reinitialise"/>, like the two below.</summary>
    [Authored] public string InitialSkin { get; set; } = "";

    [Authored] public string StartAnimation { get; set; } = "";

    [Authored] public bool StartLoop { get; set; }

    [Authored] public float TimeScale { get; set; } = 1;

    /// <summary>The order of the canvas that it is drawn on.</summary>
    public int SortingOrder
    {
        get => Object.GetAbove<Canvas>()?.SortingOrder ?? 0;
        set => Object.GetAbove<Canvas>()?.SortingOrder = value;
    }

    /// <summary>Stops all tracks, applies the initial skin and plays the start animation on track 0.</summary>
    public void Reinitialise()
    {
        m_Tracks.Clear();
        foreach (FigureJoint joint in m_Joints.Values)
            joint.Dress(null);
        foreach (FigureSkinPart part in Array.Find(Skins, skin => skin.Name == InitialSkin)?.Parts ?? [])
            Joint(part.Joint).Dress(part);
        if (StartAnimation.Length > 0)
            Set(0, StartAnimation, StartLoop);
        else
            Pose();
    }

    /// <summary>Replaces what the track plays and has queued; the replaced animation raises no <see cref="Ended"/>.</summary>
    public void Set(int track, string name, bool loop = false)
    {
        Track(track).Clear();
        Queue(track, name, loop);
    }

    /// <summary>Plays an animation as soon as the one before it has ended.</summary>
    /// <returns>Its length in seconds.</returns>
    public float Queue(int track, string name, bool loop = false)
    {
        // An empty stand-in still ends, so callers that wait for the end go on.
        FigureAnimation? animation = Array.Find(Animations, known => known.Name == name);
        if (animation == null)
            Log.Error($"[SpriteFigure] {Object.Path} has no animation \"{name}\"");
        animation ??= new FigureAnimation { Name = name };
        Track(track).Add(animation, loop);
        Pose();
        return animation.Duration;
    }

    /// <summary>An animation that has ended stays current and holds its last pose.</summary>
    public FigureAnimation? Current(int track) => m_Tracks.ElementAtOrDefault(track)?.Current;

    protected internal override void WhenCreated()
    {
        if (m_Tracks.Count == 0)
            Reinitialise();
    }

    protected internal override void AfterFrame()
    {
        foreach (FigureTrack track in m_Tracks)
            track.Advance(Time.Step * TimeScale, m_Ended);
        Pose();
        if (m_Ended.Count == 0)
            return;

        string[] ended = [.. m_Ended];
        m_Ended.Clear();
        foreach (string name in ended)
            Ended?.Invoke(name);
    }

    private FigureTrack Track(int index)
    {
        while (m_Tracks.Count <= index)
            m_Tracks.Add(new FigureTrack());
        return m_Tracks[index];
    }

    private FigureJoint Joint(string name)
    {
        if (m_Joints.TryGetValue(name, out FigureJoint? joint))
            return joint;
        var rect = Transform.FindDeep(name) as RectTransform;
        return m_Joints[name] = new FigureJoint(rect ?? throw new InvalidDataException($"The figure {Object.Path} has no joint \"{name}\""));
    }

    private void Pose()
    {
        foreach (FigureJoint joint in m_Joints.Values)
            joint.ResetPose();
        foreach (FigureTrack track in m_Tracks)
        {
            foreach (FigureKeys keys in track.Current?.Joints ?? [])
                Joint(keys.Joint).Sample(keys, track.Time);
        }

        foreach (FigureJoint joint in m_Joints.Values)
            joint.Apply();
    }
}
