namespace Ironvale.Engine;

/// <summary>How one use of a recording begins.</summary>
/// <param name="Number">Higher than that of every sound before.</param>
/// <param name="Pitch">Speed, 1 as recorded.</param>
/// <param name="Position">Share of the recording that is skipped.</param>
/// <param name="Delay">Seconds of silence before it.</param>
/// <param name="FadeIn">Seconds from silence to full loudness.</param>
internal readonly record struct SoundStart(
    long Number, double Pitch, double Position, float Delay, float FadeIn, SoundPlace Place, Vector2 Sides);
