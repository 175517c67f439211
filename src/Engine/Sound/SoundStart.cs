namespace Ironvale.Engine;

/// <summary>The start parameters of a sound.</summary>
/// <param name="Number">Higher than that of every earlier sound.</param>
/// <param name="Pitch">Playback speed; 1 is as recorded.</param>
/// <param name="Position">Fraction of the clip to skip.</param>
/// <param name="Delay">In seconds.</param>
/// <param name="FadeIn">In seconds.</param>
internal readonly record struct SoundStart(
    long Number, double Pitch, double Position, float Delay, float FadeIn, SoundPlace Place, Vector2 Sides);
