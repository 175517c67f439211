namespace Ironvale.Engine;

/// <summary>The clocks of the game, in seconds.</summary>
public static class Time
{
    /// <summary>Length of a fixed tick. Replays depend on it.</summary>
    public const float TICK = 1 / 60f;

    /// <summary>Rules that count frames assume this rate.</summary>
    private const float BEATS_PER_SECOND = 30;

    private const float LONGEST_STEP = .1f;

    private static double s_TickRest;
    private static double s_BeatRest;

    /// <summary>The scaled duration of this frame, capped at 0.1 s before scaling.</summary>
    public static float Step { get; private set; }

    public static double Now { get; private set; }

    /// <summary>Unscaled and uncapped.</summary>
    public static float RealStep { get; private set; }

    public static double RealNow { get; private set; }

    /// <summary>Changes take effect in the next frame.</summary>
    public static float Scale { get; set; } = 1;

    /// <summary>Fixed ticks since the start.</summary>
    public static long Tick { get; internal set; }

    /// <summary>How much of the next fixed tick has already passed, from 0 to 1.</summary>
    public static float TickShare => (float)Math.Max(s_TickRest, 0);

    public static long FrameCount { get; private set; }

    /// <summary>This frame's real duration in units of 1/30 s, at most 3.</summary>
    public static float Frames { get; private set; }

    /// <summary>How many whole 1/30 s intervals ended in this frame.</summary>
    public static int Beats { get; private set; }

    /// <summary>The number of fixed ticks in this frame.</summary>
    internal static int DueTicks { get; private set; }

    /// <summary>The phase whose routines are being resumed.</summary>
    internal static FramePhase Phase { get; set; }

    /// <summary>The frame-rate independent form of "move this fraction of the remaining distance per frame".</summary>
    public static float Ease(float share) => 1 - MathF.Pow(1 - share, Frames);

    /// <summary>The same at the pace of the game, for what moves along with its units.</summary>
    public static float EaseInGame(float share) => 1 - MathF.Pow(1 - share, Step * BEATS_PER_SECOND);

    /// <summary>The frame-rate independent form of "multiply by this factor per frame".</summary>
    public static float Decay(float factor) => MathF.Pow(factor, Frames);

    /// <summary>The frame-rate independent form of "add the value, then multiply it by this factor per frame": the share to add.</summary>
    public static float Coast(float factor) => (1 - Decay(factor)) / (1 - factor);

    /// <summary>Lets a tick and a beat start with the next frame, so that what follows doesn't depend on what ran before.</summary>
    public static void AlignTicks() => s_TickRest = s_BeatRest = 0;

    internal static void Begin(double elapsed)
    {
        FrameCount++;
        RealStep = (float)elapsed;
        RealNow += elapsed;
        Step = MathF.Min(RealStep, LONGEST_STEP) * Scale;
        Now += Step;
        Frames = MathF.Min(RealStep * BEATS_PER_SECOND, 3);
        Beats = Whole(ref s_BeatRest, Frames);
        DueTicks = Whole(ref s_TickRest, Step / TICK);
    }

    private static int Whole(ref double rest, double added)
    {
        rest += added;
        int whole = (int)(rest + 1e-4);
        rest -= whole;
        return whole;
    }

    internal static void Reset()
    {
        s_TickRest = s_BeatRest = 0;
        Now = RealNow = 0;
        Step = RealStep = Frames = 0;
        Scale = 1;
        Tick = FrameCount = 0;
        Beats = DueTicks = 0;
    }
}
