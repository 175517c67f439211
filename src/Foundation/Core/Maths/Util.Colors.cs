namespace Ironvale.Game.Core;

/// <summary>Colour arithmetic.</summary>
public static partial class Util
{
    public static Color NewColor(Color color, float alpha) => color.WithAlpha(alpha);

    /// <summary>Divides c1 by c2 per channel, clamped to 0..1.</summary>
    public static Color DivideColors(Color c1, Color c2) =>
        new(Share(c1.R, c2.R), Share(c1.G, c2.G), Share(c1.B, c2.B), Share(c1.A, c2.A));

    private static float Share(float part, float whole) => whole > EPSILON ? Maths.Clamp01(part / whole) : 0;
}
