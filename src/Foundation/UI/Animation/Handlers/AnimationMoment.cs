namespace Ironvale.Game;

/// <summary>A point in a handler's timeline that triggers once per play.</summary>
public abstract class AnimationMoment
{
    [Authored]
    public string Name { get; set; } = "";

    /// <summary>Triggers at the latest when the handler ends, even if it is interrupted.</summary>
    [Authored]
    public bool Guaranteed { get; set; }

    /// <summary>Measured from the end of the start delay.</summary>
    [Authored]
    public bool AfterStartDelay { get; set; }

    /// <summary>In seconds; -1 means the handler's end.</summary>
    [Authored]
    public float Timing { get; set; } = UIBaseAnimationHandler.DIFFER_DURATION;

    internal bool Played { get; private set; }

    private protected float Rank => Core.Util.Approximately(Timing, UIBaseAnimationHandler.DIFFER_DURATION) ? float.PositiveInfinity : Timing;

    /// <summary>Resets it for another play.</summary>
    /// <param name="isDelayed">True if the start delay has not elapsed yet.</param>
    internal void Rearm(bool isDelayed)
    {
        Played = false;
        if (!(AfterStartDelay && isDelayed) && Core.Util.Approximately(Timing, 0))
            Play();
    }

    internal void Play()
    {
        if (Played)
            return;
        Played = true;
        Act();
    }

    private protected abstract void Act();
}
