/*
 * Writes a stat value for display in the way a format name selects. Values that need no arithmetic
 * go straight to localization. The other formats parse the value as a culture-invariant number,
 * convert it and write at most two decimals.
 */
using System.Globalization;

namespace Ironvale.Game;

public static partial class BraskUtil
{
    /// <summary>How a figure of a card is written.</summary>
    public enum StatFormat
    {
        None,
        AsPercentage,
        AsNumber,
        NumberToPercentage,
        PercentageToNumber,
        NumberToInvertedPercentage,
        InvertedPercentage,
    }

    public static string FormatStats(string value, string format)
    {
        // A failed parse leaves None, so an unknown or empty name shows the value unconverted.
        _ = Enum.TryParse(format, out StatFormat way);
        if (way is StatFormat.None or StatFormat.AsNumber)
            return LocUtil.LocalizeGeneric(value);
        if (way == StatFormat.AsPercentage)
            return LocUtil.LocalizeGeneric(value) + " %";
        if (!float.TryParse(value, NumberStyles.Float, CultureInfo.InvariantCulture, out float number))
        {
            Log.Warning($"Could not properly format stat value: {value}");
            return LocUtil.LocalizeGeneric(value);
        }

        // With 0.25, NumberToPercentage gives "25 %" and NumberToInvertedPercentage "75 %"; with
        // 25, PercentageToNumber gives "0.25" and the last arm "75 %".
        return way switch
        {
            StatFormat.NumberToPercentage => Write(number * 100) + " %",
            StatFormat.PercentageToNumber => Write(number / 100),
            StatFormat.NumberToInvertedPercentage => Write((1 - number) * 100) + " %",
            _ => Write(100 - number) + " %",
        };
    }

    private static string Write(float number) => number.ToString("0.##", CultureInfo.InvariantCulture);
}
