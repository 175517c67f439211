namespace Ironvale.Game.Core;

/// <summary>A request for slow or fast motion.</summary>
internal sealed class TimeEvent
{
    public required int Handle { get; init; }

    /// <summary>The requested time scale.</summary>
    public required float Scale { get; init; }

    public bool AffectsAudio { get; init; }

    /// <summary>Total length in seconds; null lasts until it is ended.</summary>
    public float? Duration { get; init; }

    /// <summary>The timer counts game time instead of real time.</summary>
    public bool IsTimerScaled { get; init; }

    /// <summary>The scale eases back to 1 while the timer runs out.</summary>
    public bool FadesOut { get; init; }

    public float Remaining { get; set; }

    public float GetScale()
    {
        if (!FadesOut || Duration is not { } duration)
            return Scale;
        float gone = duration > 0 ? 1 - Maths.Clamp01(Remaining / duration) : 1;
        return 1 + (Scale - 1) * (1 - gone * gone);
    }
}
