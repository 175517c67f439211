/*
 * Offers integer helpers and conversions that share the 30 frames per second and the factor of
 * 1000 defined with the tolerances.
 */
namespace Ironvale.Game.Core;

/// <summary>Integers, frames and fixed point.</summary>
public static partial class Util
{
    /// <summary>The remainder with the sign of the divisor.</summary>
    public static float Mod(float a, float n) => a - (int)MathF.Floor(a / n) * n;

    /// <summary>
    /// Rounds the quotient down, not towards zero: Mod(-1, 5) is 4, where the % operator gives -1.
    /// </summary>
    public static int Mod(int a, int n) => a - n * (int)MathF.Floor((float)a / n);

    public static bool IsEven(int i) => (i & 1) == 0;

    /// <summary>
    /// Testing the lowest bit also works for negative numbers, whose remainder by 2 would be -1.
    /// </summary>
    public static bool IsOdd(int i) => (i & 1) != 0;

    public static long MaxLong(long a, long b) => Math.Max(a, b);

    public static long MinLong(long a, long b) => Math.Min(a, b);

    public static long ClampLong(long value, long min, long max) =>
        value < min ? min
        : value > max ? max
        : value;

    /// <summary>The comparison is signed, so bit 31 never matches.</summary>
    public static bool IsEnumInMask(int test, int mask) => (mask & 1 << test) > 0;

    public static float FramesToSeconds(int frames) => frames / FPS30;

    /// <summary>
    /// Rounds to whole frames, so 1.5 seconds are 45 frames.
    /// </summary>
    public static int SecondsToFrames(float seconds) => Maths.Round(FPS30 * seconds);

    /// <summary>Fixed point with three decimals.</summary>
    public static int FloatToInt(float value) => Maths.Round(DECIMAL_PLACES * value);

    /// <summary>
    /// Reverses FloatToInt, up to the decimals lost there: 1500 becomes 1.5.
    /// </summary>
    public static float IntToFloat(int value) => value / DECIMAL_PLACES;

    public static float PctToFloat(float percent) => percent / 100;

    /// <summary>
    /// Negative numbers count as false, like zero.
    /// </summary>
    public static bool IntToBool(int value) => value > 0;

    public static int BoolToInt(bool value) => value ? 1 : 0;
}
