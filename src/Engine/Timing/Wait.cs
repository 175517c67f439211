namespace Ironvale.Engine;

/// <summary>What a routine may wait for beside the next frame (null), another routine or a load.</summary>
public abstract class Wait
{
    /// <summary>The next fixed tick.</summary>
    public static Wait Tick { get; } = new Marker();

    /// <summary>The end of this frame; from there, of the next.</summary>
    public static Wait FrameEnd { get; } = new Marker();

    /// <summary>Game time.</summary>
    public static Wait Seconds(float seconds) => new UntilTime(Time.Now + seconds, real: false);

    public static Wait RealSeconds(float seconds) => new UntilTime(Time.RealNow + seconds, real: true);

    /// <summary>Tested at once, then once a frame.</summary>
    public static Wait Until(Func<bool> test) => new Condition(test);

    internal abstract bool IsOver { get; }

    /// <summary>Whether the routine may go on inside the call in which it began to wait.</summary>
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
