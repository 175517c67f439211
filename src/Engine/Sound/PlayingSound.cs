namespace Ironvale.Engine;

/// <summary>
/// A reusable mixer slot that plays one clip; <see cref="Voice"/> is the safe handle to one use of it. The game starts, moves and fades it
/// while the output thread advances it.
/// </summary>
internal sealed class PlayingSound
{
    private readonly Lock m_Gate = new();
    private SoundClip m_Clip = null!;

    /// <summary>The part that is playing.</summary>
    private (int Index, short[] Samples) m_Part;

    /// <summary>Keeps the next part in memory until it is needed.</summary>
    private Task<short[]>? m_NextPart;
    private double m_Position;
    private double m_Speed;
    private int m_Delay;
    private float m_Fade;
    private float m_FadeStep;
    private Vector2 m_Gain;
    private bool m_Fresh;

    public bool Active { get; private set; }

    /// <summary>The mixer-wide sequence number of its last start; distinguishes uses of this slot and orders sounds by age.</summary>
    public long Use { get; private set; }

    public SoundGroupState Group { get; private set; } = null!;

    public SoundVariation Variation { get; private set; } = null!;

    public bool Ending => m_FadeStep < 0;

    public float Volume { get; set; }

    public SoundPlace Place { get; set; }

    /// <summary>The left and right gain for its position.</summary>
    public Vector2 StereoGains { get; set; }

    public void Start(SoundGroupState group, SoundVariation variation, SoundStart start)
    {
        lock (m_Gate)
        {
            m_Clip = variation.Clip!;
            m_Speed = start.Pitch * m_Clip.Rate / Mixer.RATE;
            m_Position = start.Position * m_Clip.Frames;
            ReleaseSamples();
            m_Delay = (int)(start.Delay * Mixer.RATE);
            m_Fade = start.FadeIn > 0 ? 0 : 1;
            m_FadeStep = start.FadeIn > 0 ? 1 / (start.FadeIn * Mixer.RATE) : 0;
            m_Fresh = true;
            Group = group;
            Variation = variation;
            Volume = 1;
            Place = start.Place;
            StereoGains = start.Sides;
            Use = start.Number;
            Active = true;
        }
    }

    /// <summary>Fades out and ends; a negative time uses the variation's own fade time. A sound that hasn't started yet is dropped.</summary>
    public void FadeOut(float seconds)
    {
        if (seconds < 0)
            seconds = Variation.FadeOut;

        lock (m_Gate)
        {
            if (m_Delay > 0)
                Active = false;
            else
                m_FadeStep = Math.Min(m_FadeStep, -1 / Math.Max(1, seconds * Mixer.RATE));
        }
    }

    /// <summary>Advances by some frames and adds them to <paramref name="mix"/>, unless that is empty.</summary>
    public void Advance(int frames, Span<float> mix)
    {
        lock (m_Gate)
        {
            int wait = Math.Min(m_Delay, frames);
            m_Delay -= wait;
            if (Active && frames > wait)
                Play(frames - wait, mix.IsEmpty ? mix : mix[(2 * wait)..]);
        }
    }

    private void Play(int frames, Span<float> mix)
    {
        if (m_Fresh)
            m_Gain = GainAt(m_Fade);

        m_Fresh = false;
        m_Fade = Math.Clamp(m_Fade + m_FadeStep * frames, 0, 1);
        Vector2 gain = GainAt(m_Fade);
        Walk(frames, mix, (gain - m_Gain) / frames);
        m_Gain = gain;
        if (m_Fade <= 0)
            Active = false;
        else if (m_Fade >= 1)
            m_FadeStep = 0;
        if (!Active)
            ReleaseSamples();
    }

    private Vector2 GainAt(float fade) => StereoGains * (Volume * Group.Volume * fade);

    private void Walk(int frames, Span<float> mix, Vector2 gainStep)
    {
        while (frames > 0)
        {
            int part = (int)m_Position / m_Clip.PartFrames, end = Math.Min(m_Clip.Frames, (part + 1) * m_Clip.PartFrames);
            int run = Math.Min(frames, (int)Math.Ceiling((end - m_Position) / m_Speed));
            if (!mix.IsEmpty)
            {
                Render(mix[..(2 * run)], TakePart(part), m_Position - part * m_Clip.PartFrames, gainStep);
                mix = mix[(2 * run)..];
            }

            m_Position += run * m_Speed;
            frames -= run;
            if (m_Position < m_Clip.Frames)
                continue;

            if (!Variation.Loop)
            {
                Active = false;
                return;
            }

            m_Position %= m_Clip.Frames;
        }
    }

    private short[] TakePart(int part)
    {
        if (m_Part.Index != part)
        {
            m_Part = (part, m_Clip.GetPart(part));
            m_NextPart = m_Clip.Parts > 1 ? ReadAhead(m_Clip, (part + 1) % m_Clip.Parts) : null;
        }

        return m_Part.Samples;
    }

    private static Task<short[]> ReadAhead(SoundClip clip, int part) => Task.Run(() => clip.GetPart(part));

    private void ReleaseSamples()
    {
        m_Part = (-1, []);
        m_NextPart = null;
    }

    /// <param name="mix">Receives the sound.</param>
    /// <param name="samples">The padded samples of a part.</param>
    /// <param name="position">In frames since the beginning of the part.</param>
    /// <param name="gainStep">The change of the gain for each frame.</param>
    private void Render(Span<float> mix, short[] samples, double position, Vector2 gainStep)
    {
        int channels = m_Clip.Channels;
        bool plain = m_Speed == 1 && position == Math.Floor(position);
        position += SoundClip.LEAD;
        Vector2 gain = m_Gain;
        for (int i = 0; i < mix.Length; i += 2)
        {
            int frame = (int)position;
            int at = frame * channels;
            float between = (float)(position - frame);
            float left = plain ? samples[at] : Between(samples, at, channels, between);
            float right = left;
            if (channels != 1)
                right = plain ? samples[at + 1] : Between(samples, at + 1, channels, between);
            gain += gainStep;
            mix[i] += left * gain.X;
            mix[i + 1] += right * gain.Y;
            position += m_Speed;
        }

        m_Gain = gain;
    }

    /// <summary>Cubic interpolation over four neighbouring samples.</summary>
    private static float Between(short[] samples, int at, int channels, float t)
    {
        float before = samples[at - channels];
        float from = samples[at];
        float to = samples[at + channels];
        float after = samples[at + 2 * channels];
        float slope = 0.5f * (to - before);
        float bend = before - 2.5f * from + 2 * to - 0.5f * after;
        float twist = 0.5f * (after - before) + 1.5f * (from - to);
        return ((twist * t + bend) * t + slope) * t + from;
    }
}
