using System.Globalization;

namespace Ironvale.Rules;

/// <summary>The numbers that players read: their digits are in groups of three, separated by spaces.</summary>
public static class NumberFormat
{
    /// <summary>For all numbers that players read. The game sets the decimal separator of the player's language.</summary>
    public static NumberFormatInfo Spaced { get; } = new() { NumberGroupSeparator = " " };

    public static string Grouped(long number) => number.ToString("N0", Spaced);

    public static string Grouped(float number, int places) => number.ToString("N" + places, Spaced);

    /// <summary>Reads a number as the player does; tables write theirs otherwise.</summary>
    public static bool TryRead(string text, out float number) =>
        float.TryParse(text, NumberStyles.Float | NumberStyles.AllowThousands, Spaced, out number);

    /// <summary>How many of a thing there are: "x12".</summary>
    public static string Times(long amount) => "x" + Grouped(amount);
}
