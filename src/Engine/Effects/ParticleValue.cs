namespace Ironvale.Engine;

/// <summary>A value that varies per particle or over time: a constant, a curve, or a random value between two of either.</summary>
public sealed class ParticleValue
{
    public float Low = 1, High = 1;

    /// <summary>If set, they multiply the two constants.</summary>
    public Curve? LowCurve, HighCurve;

    public ParticleValue()
    {
    }

    public ParticleValue(float low, float high)
    {
        Low = low;
        High = high;
    }

    public static implicit operator ParticleValue(float value) => new(value, value);

    public static implicit operator ParticleValue((float Low, float High) range) => new(range.Low, range.High);

    public static implicit operator ParticleValue(Curve curve) => new() { LowCurve = curve, HighCurve = curve };

    /// <param name="time">Fraction of the system's duration or the particle's lifetime.</param>
    /// <param name="chance">Interpolates between the low and the high value, 0 to 1.</param>
    public float At(float time, float chance) =>
        float.Lerp(Low * (LowCurve?.Evaluate(time) ?? 1), High * ((HighCurve ?? LowCurve)?.Evaluate(time) ?? 1), chance);
}
