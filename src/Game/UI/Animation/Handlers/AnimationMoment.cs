namespace Ironvale.Game;

/// <summary>A point on a handler's way at which something happens, once in each play.</summary>
public abstract class AnimationMoment
{
    [Authored]
    public string Name { get; set; } = "";

    /// <summary>Happens at the latest when the handler ends, however it ends.</summary>
    [Authored]
    public bool Guaranteed { get; set; }

    /// <summary>Counts from the end of the start delay.</summary>
    [Authored]
    public bool AfterStartDelay { get; set; }

    /// <summary>Seconds; −1 is the handler's end.</summary>
    [Authored]
    public float Timing { get; set; } = UIBaseAnimationHandler.DIFFER_DURATION;

    internal bool Played { get; private set; }

    private protected float Rank => Core.Util.Approximately(Timing, UIBaseAnimationHandler.DIFFER_DURATION) ? float.PositiveInfinity : Timing;

    /// <summary>Makes it ready for another play.</summary>
    /// <param name="isDelayed">The start delay is still to come.</param>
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
