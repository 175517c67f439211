namespace Ironvale.ContentBuild.Sound;

/// <summary>Retriggers a layer, for ratchets, bursts and falling coins.</summary>
public sealed class Repeat
{
    public int Times = 2;

    /// <summary>Seconds between repeats; an optional second number is the final interval.</summary>
    public float[] Every = [0.1f];

    /// <summary>The fraction of the interval by which a repeat may be early or late.</summary>
    public float Loose;

    /// <summary>Decibels and semitones added with each repeat.</summary>
    public float Fade;
    public float Climb;

    /// <summary>The random pitch variation of each repeat, in semitones.</summary>
    public float Spread;

    public float Pause(int index)
    {
        float share = Times > 2 ? (float)index / (Times - 2) : 0;
        return Every[0] + (Every[^1] - Every[0]) * share;
    }
}
