/*
 * Converts between byte counts and binary units, where a megabyte is 1,048,576 bytes; 524,288
 * bytes is the first size written in megabytes, as 0.5.
 */
namespace Ironvale.Game;

/// <summary>Formats download sizes.</summary>
public static class UIUtil
{
    private const double KILOBYTE = 1024;
    private const double MEGABYTE = KILOBYTE * KILOBYTE;

    /// <summary>Kilobytes below half a megabyte, else megabytes with one decimal.</summary>
    public static string BytesToString(ulong bytes) => bytes < MEGABYTE / 2
        ? Write(Math.Round(bytes / KILOBYTE, MidpointRounding.ToEven), "0") + "KB"
        : Write(bytes / MEGABYTE, "0.0") + "MB";

    public static string BytesToMB(ulong bytes) => Write(bytes / MEGABYTE, "0.00");

    /// <summary>
    /// The cast drops any fraction of a byte; 1.5 gives 1,572,864.
    /// </summary>
    public static long MbToBytes(float mb) => (long)(mb * MEGABYTE);

    private static string Write(double number, string form) => number.ToString(form, NumberFormat.Spaced);
}
