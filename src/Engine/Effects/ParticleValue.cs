namespace Ironvale.Engine;

/// <summary>A number that differs between particles or changes over time: a constant, a curve, or anything between two of them.</summary>
public sealed class ParticleValue
{
    public float Low = 1, High = 1;

    /// <summary>Multiply the two numbers when they are set.</summary>
    public Curve? LowCurve, HighCurve;

    public ParticleValue()
    {
    }

    public ParticleValue(float low, float high) => (Low, High) = (low, high);

    public static implicit operator ParticleValue(float value) => new(value, value);

    public static implicit operator ParticleValue((float Low, float High) range) => new(range.Low, range.High);

    public static implicit operator ParticleValue(Curve curve) => new() { LowCurve = curve, HighCurve = curve };

    /// <param name="time">0 to 1 of the system's duration or of the particle's life.</param>
    /// <param name="chance">0 to 1: where between the two.</param>
    public float At(float time, float chance) =>
        float.Lerp(Low * (LowCurve?.Evaluate(time) ?? 1), High * ((HighCurve ?? LowCurve)?.Evaluate(time) ?? 1), chance);
}
