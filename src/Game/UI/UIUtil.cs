using System.Globalization;

namespace Ironvale.Game;

/// <summary>How sizes of downloads are written.</summary>
public static class UIUtil
{
    private const float KILOBYTE = 1024;
    private const float MEGABYTE = KILOBYTE * KILOBYTE;

    /// <summary>Kilobytes below half a megabyte, else megabytes with one decimal.</summary>
    public static string BytesToString(ulong bytes) => bytes < MEGABYTE / 2
        ? (bytes / KILOBYTE).ToString("0", CultureInfo.InvariantCulture) + "KB"
        : BytesToMB(bytes) + "MB";

    public static string BytesToMB(ulong bytes) => (bytes / MEGABYTE).ToString("0.0", CultureInfo.InvariantCulture);
}
