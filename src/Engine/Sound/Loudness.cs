namespace Ironvale.Engine;

/// <summary>Converts between decibels and the factor samples are multiplied by.</summary>
public static class Loudness
{
    private const float SILENCE = -100;

    public static float Factor(float decibels) => decibels <= SILENCE ? 0 : MathF.Pow(10, decibels / 20);

    public static float Decibels(float factor) => factor <= 0 ? SILENCE : 20 * MathF.Log10(factor);
}
