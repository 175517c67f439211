namespace Ironvale.Engine;

/// <summary>What a routine can yield besides null (the next frame), another routine or a load.</summary>
public abstract class Wait
{
    /// <summary>The next fixed tick.</summary>
    public static Wait Tick { get; } = new Marker();

    /// <summary>The end of this frame, or of the next if yielded at the end of a frame.</summary>
    public static Wait FrameEnd { get; } = new Marker();

    /// <summary>In game time.</summary>
    public static Wait Seconds(float seconds) => new UntilTime(Time.Now + seconds, real: false);

    public static Wait RealSeconds(float seconds) => new UntilTime(Time.RealNow + seconds, real: true);

    /// <summary>Tested immediately, then once per frame.</summary>
    public static Wait Until(Func<bool> test) => new Condition(test);

    /// <summary>Starts something and waits until it calls back, which it may do at once.</summary>
    public static Wait ForCallback(Action<Action> start)
    {
        bool isDone = false;
        start(() => isDone = true);
        return Until(() => isDone);
    }

    internal abstract bool IsOver { get; }

    /// <summary>Whether the routine may continue within the call in which it started waiting.</summary>
    internal virtual bool MayEndAtOnce => false;

    private sealed class Marker : Wait
    {
        internal override bool IsOver => true;
    }

    private sealed class UntilTime(double due, bool real) : Wait
    {
        internal override bool IsOver => (real ? Time.RealNow : Time.Now) >= due - 1e-5;
    }

    private sealed class Condition(Func<bool> test) : Wait
    {
        internal override bool IsOver => test();

        internal override bool MayEndAtOnce => true;
    }
}
