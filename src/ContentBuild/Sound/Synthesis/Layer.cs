namespace Ironvale.ContentBuild.Sound;

/// <summary>
/// One ingredient of a sound: a wave, its way through filters, and its loudness over time. Times are seconds,
/// levels decibels, pitches hertz or semitones.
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

    /// <summary>Pitch compared with the note's.</summary>
    public float Ratio = 1;

    /// <summary>Semitones added over time.</summary>
    public Glide? Bend;

    /// <summary>Waves a second, semitones.</summary>
    public float[]? Vibrato;

    /// <summary>Cents between the left and the right one of two equal layers; noise just becomes wide.</summary>
    public float Wide;

    /// <summary>Share of a pulse wave's period that is up.</summary>
    public float Width = 0.5f;

    /// <summary>For sines: ratio of a second sine that bends this one, how far, and in which time that fades.</summary>
    public float[]? Ring;

    /// <summary>For struck things: [ratio, level, seconds to silence] of each partial.</summary>
    public float[][]? Partials;

    /// <summary>For plucked strings: from 0, dull and short, to 1.</summary>
    public float Bright = 0.5f;

    public float Attack = 0.002f;
    public float Hold;

    /// <summary>Seconds until the sound has fallen to what is sustained.</summary>
    public float Decay = 0.2f;

    /// <summary>Share that stays as long as the note lasts.</summary>
    public float Sustain;
    public float Release = 0.05f;

    /// <summary>Sounds evenly through a loop, without a seam.</summary>
    public bool Steady;

    /// <summary>Only what lies below, above or around this pitch passes.</summary>
    public Glide? Low;
    public Glide? High;
    public Glide? Band;

    /// <summary>How much the filter stresses its own pitch.</summary>
    public float Focus = 0.7f;

    /// <summary>
    /// Slow, aimless change: seconds from one turn to the next, semitones of the filters, decibels.
    /// </summary>
    public float[]? Wander;

    /// <summary>What the mouth does: a, e, i, o, u, m (closed) and x (a neutral one), evenly over the note.</summary>
    public string Vowels = "";

    /// <summary>Size of the head; 1 is a grown man's, less is smaller.</summary>
    public float Head = 1;

    /// <summary>Presses the wave against a soft ceiling: 0 clean, 1 warm, 4 rough.</summary>
    public float Drive;

    public Repeat? Repeat;
}
