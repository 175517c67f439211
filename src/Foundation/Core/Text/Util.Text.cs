/*
 * Turns numbers into text for display: grouped digits, rounded stats, English words and Roman
 * numerals. The words and numerals come from tables that are walked from the largest value down,
 * taking off what has been written until the rest is small enough or zero. NumberToWords calls
 * itself for the count before each power and leaves the last two digits to Below100.
 */
using System.Globalization;
using System.Text;

namespace Ironvale.Game.Core;

/// <summary>Number formatting.</summary>
public static partial class Util
{
    private static readonly string[] s_Units =
    [
        "zero", "one", "two", "three", "four", "five", "six", "seven", "eight", "nine", "ten", "eleven", "twelve", "thirteen",
        "fourteen", "fifteen", "sixteen", "seventeen", "eighteen", "nineteen",
    ];

    /// <summary>
    /// Indexed by the tens digit. The first two entries are blank because numbers below 20 are
    /// taken from s_Units.
    /// </summary>
    private static readonly string[] s_Tens = ["", "", "twenty", "thirty", "forty", "fifty", "sixty", "seventy", "eighty", "ninety"];

    private static readonly (int Value, string Word)[] s_Powers = [(1_000_000, "million"), (1_000, "thousand"), (100, "hundred")];

    /// <summary>
    /// The order matters: values must descend, and pairs such as 900 and 4 must come before the
    /// smaller numerals, or 4 would become "iiii".
    /// </summary>
    private static readonly (int Value, string Numeral)[] s_Romans =
    [
        (1000, "m"), (900, "cm"), (500, "d"), (400, "cd"), (100, "c"), (90, "xc"), (50, "l"), (40, "xl"), (10, "x"), (9, "ix"), (5, "v"), (4, "iv"), (1, "i"),
    ];

    /// <summary>For all numbers that players read.</summary>
    public static NumberFormatInfo SPACE_SEPARATED_NUMBER_FORMAT => NumberFormat.Spaced;

    /// <summary>Groups digits in threes, separated by spaces.</summary>
    public static string FormatNumber(long number) => NumberFormat.Grouped(number);

    public static string FormatNumber(float number, int places) => NumberFormat.Grouped(number, places);

    /// <summary>Rounds a stat as players read it: from 100 on, decimals say nothing.</summary>
    public static float RoundStat(float value) => MathF.Round(value, value < 100 ? 1 : 0);

    /// <summary>
    /// The format drops a zero decimal: 12.04 is rounded to 12 and shown without a decimal part.
    /// </summary>
    public static string FormatStat(float value) => RoundStat(value).ToString("#,0.#", NumberFormat.Spaced);

    /// <summary>Spells a number in English; one that ends in zeros keeps a trailing space.</summary>
    public static string NumberToWords(int number)
    {
        if (number == 0)
            return s_Units[0];
        // The smallest int has no positive counterpart, so it is spelled with the largest int,
        // which is one less in size.
        if (number < 0)
            return "minus " + NumberToWords(number == int.MinValue ? int.MaxValue : -number);
        var words = new StringBuilder();
        foreach ((int value, string word) in s_Powers)
        {
            // For 342, 342 / 100 = 3 gives "three hundred ", and the remainder 42 is added below
            // as "and forty-two".
            if (number >= value)
                words.Append(NumberToWords(number / value)).Append(' ').Append(word).Append(' ');
            number %= value;
        }

        if (number == 0)
            return words.ToString();
        return words.Append(words.Length > 0 ? "and " : "").Append(Below100(number)).ToString();
    }

    /// <summary>In lower case; empty for numbers that have no numeral.</summary>
    public static string NumberToRomanNumerals(int number)
    {
        var text = new StringBuilder();
        foreach ((int value, string numeral) in s_Romans)
        {
            // 1994 takes 1000, 900, 90 and 4 in turn and gives "mcmxciv". Zero and negative
            // numbers never enter the loop.
            for (; number >= value; number -= value)
                text.Append(numeral);
        }

        return text.ToString();
    }

    /// <summary>
    /// Expects 0 to 99. The test for 20 comes first because the teens have words of their own; 40
    /// gives "forty" and 42 gives "forty-two".
    /// </summary>
    private static string Below100(int number) => number switch
    {
        < 20 => s_Units[number],
        _ when number % 10 == 0 => s_Tens[number / 10],
        _ => s_Tens[number / 10] + "-" + s_Units[number % 10],
    };
}
