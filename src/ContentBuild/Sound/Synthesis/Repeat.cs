namespace Ironvale.ContentBuild.Sound;

/// <summary>How a layer is struck again and again: ratchets, bursts, falling coins.</summary>
public sealed class Repeat
{
    public int Times = 2;

    /// <summary>Seconds from one to the next; the second number is the last pause when they change.</summary>
    public float[] Every = [0.1f];

    /// <summary>Share of the pause by which each one may come early or late.</summary>
    public float Loose;

    /// <summary>Decibels and semitones added with each one.</summary>
    public float Fade;
    public float Climb;

    /// <summary>Semitones by which each one may differ at random.</summary>
    public float Spread;

    public float Pause(int index)
    {
        float share = Times > 2 ? (float)index / (Times - 2) : 0;
        return Every[0] + (Every[^1] - Every[0]) * share;
    }
}
