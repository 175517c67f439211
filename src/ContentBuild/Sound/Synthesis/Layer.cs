namespace Ironvale.ContentBuild.Sound;

/// <summary>
/// One component of a sound: a wave, its filters and its envelope. Times are in seconds, levels in decibels, pitches in hertz or semitones.
/// </summary>
public sealed class Layer
{
    public Wave Wave;

    /// <summary>Seconds after the note's start.</summary>
    public float At;
    public float Level;
    public float Pan;

    /// <summary>Fixed pitch; without it the layer follows the note.</summary>
    public Glide? Hz;

    /// <summary>The pitch as a multiple of the note's.</summary>
    public float Ratio = 1;

    /// <summary>Semitones added over time.</summary>
    public Glide? Bend;

    /// <summary>Rate in hertz, depth in semitones.</summary>
    public float[]? Vibrato;

    /// <summary>Detunes the left and right channel by this many cents; noise is just widened.</summary>
    public float Wide;

    /// <summary>The duty cycle of a pulse wave.</summary>
    public float Width = 0.5f;

    /// <summary>Frequency modulation for sines: the modulator's ratio, its depth and its decay time.</summary>
    public float[]? Ring;

    /// <summary>For struck sounds: [ratio, level, seconds to silence] of each partial.</summary>
    public float[][]? Partials;

    /// <summary>For plucked strings: from 0, dull and short, to 1.</summary>
    public float Bright = 0.5f;

    public float Attack = 0.002f;
    public float Hold;

    /// <summary>Seconds to fall to the sustain level.</summary>
    public float Decay = 0.2f;

    /// <summary>The fraction of the peak that is held while the note lasts.</summary>
    public float Sustain;
    public float Release = 0.05f;

    /// <summary>Plays evenly and seamlessly throughout a loop.</summary>
    public bool Steady;

    /// <summary>The low-pass cutoff; <see cref="High"/> and <see cref="Band"/> set the high-pass and the band-pass.</summary>
    public Glide? Low;
    public Glide? High;
    public Glide? Band;

    /// <summary>The filter's resonance.</summary>
    public float Focus = 0.7f;

    /// <summary>Slow random drift: seconds between changes, semitones of filter shift, decibels.</summary>
    public float[]? Wander;

    /// <summary>The vowels, spread evenly over the note: a, e, i, o, u, m (closed) and x (neutral).</summary>
    public string Vowels = "";

    /// <summary>The size of the vocal tract; 1 is an adult man's.</summary>
    public float Head = 1;

    /// <summary>Saturation: 0 clean, 1 warm, 4 rough.</summary>
    public float Drive;

    public Repeat? Repeat;
}
