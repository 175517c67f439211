namespace Ironvale.ContentBuild.Data;

/// <summary>The growth curves and rounding rules of the design numbers.</summary>
public static class Growth
{
    /// <summary>From this level on prices and production grow more slowly.</summary>
    private const int SLOWER_AFTER = 10;

    /// <summary>Rounds to the nearest integer, halves up.</summary>
    public static int Round(double value) => (int)Math.Floor(value + 0.5 + 1e-9);

    public static double Round(double value, int decimals)
    {
        double scale = Math.Pow(10, decimals);
        return Math.Floor(value * scale + 0.5 + 1e-9) / scale;
    }

    /// <summary>Rounds to two significant digits, halves up, so that prices are easy to remember.</summary>
    public static int RoundPrice(double value)
    {
        if (value < 100)
            return Round(value);
        double unit = Math.Pow(10, Math.Floor(Math.Log10(value)) - 1);
        return (int)(Math.Floor(value / unit + 0.5 + 1e-9) * unit);
    }

    public static double Steady(double factor, int level) => Math.Pow(factor, level - 1);

    /// <summary>Fast growth for the first ten levels, slow growth above.</summary>
    public static double TwoSpeeds(double early, double late, int level) =>
        Math.Pow(early, Math.Min(level, SLOWER_AFTER) - 1) * Math.Pow(late, Math.Max(level - SLOWER_AFTER, 0));
}
