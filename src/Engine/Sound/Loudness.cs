namespace Ironvale.Engine;

/// <summary>Converts decibels to a linear gain.</summary>
public static class Loudness
{
    private const float SILENCE = -100;

    public static float Factor(float decibels) => decibels <= SILENCE ? 0 : MathF.Pow(10, decibels / 20);
}
