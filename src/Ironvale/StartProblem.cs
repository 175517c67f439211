using System.Globalization;
using Ironvale.Game;
using Ironvale.Server;
using Microsoft.Data.Sqlite;

namespace Ironvale;

/// <summary>Explains to the player, in their language, what keeps the game from starting or saving, or was lost.</summary>
internal static class StartProblem
{
    private const int WINDOWS_FULL = unchecked((int)0x80070070), UNIX_FULL = 28;

    /// <summary>The database reports a full disk in several ways, and needs more than a few bytes.</summary>
    private const long LEAST_SPACE = 1_000_000;

    /// <summary>For an installation without readable texts.</summary>
    private const string NO_TEXTS = "The files of the game can't be read. Install the game anew.";

    /// <param name="problem">What was thrown.</param>
    /// <param name="folder">The data folder that was in use.</param>
    public static string Explain(Exception problem, string folder) => problem switch
    {
        _ when !LocUtil.KeyExists("Text_ERROR_InstallationMessage") => NO_TEXTS,
        InvalidDataException or FileNotFoundException => LocUtil.Localize("Text_ERROR_InstallationMessage"),
        IOException or UnauthorizedAccessException or SqliteException =>
            problem.HResult is WINDOWS_FULL or UNIX_FULL || IsDiskFull(folder)
                ? DescribeFullDisk(folder)
                : LocUtil.Localize("Text_ERROR_DataFolder", folder, problem.Message),
        _ => LocUtil.Localize("Text_ERROR_Crash", problem.Message),
    };

    public static string Explain(LostWorld lost) => lost.CopyTime is { } time
        ? LocUtil.Localize("Text_ERROR_LostCopy", time.ToLocalTime().ToString("yyyy-MM-dd HH:mm", CultureInfo.InvariantCulture), lost.DamagedFile)
        : LocUtil.Localize("Text_ERROR_LostAll", lost.DamagedFile);

    /// <returns>Null if there is room.</returns>
    public static string? ExplainFullDisk(string folder) => IsDiskFull(folder) ? DescribeFullDisk(folder) : null;

    private static string DescribeFullDisk(string folder) => LocUtil.Localize("Text_ERROR_DiskFull", folder);

    private static bool IsDiskFull(string folder)
    {
        try
        {
            return new DriveInfo(Path.GetFullPath(folder)).AvailableFreeSpace < LEAST_SPACE;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or ArgumentException)
        {
            // Network folders have no drive.
            return false;
        }
    }
}
