namespace Ironvale;

/// <summary>Keeps a second process out of a data folder. The system releases the lock when the process ends, however it ends.</summary>
public static class FolderLock
{
    private const int WINDOWS_IN_USE = unchecked((int)0x80070020), LINUX_IN_USE = 11, MAC_IN_USE = 35;

    /// <summary>Creates the folder if it is missing. Returns null if another process holds the lock.</summary>
    public static IDisposable? Take(string folder, string name)
    {
        Directory.CreateDirectory(folder);
        try
        {
            return new FileStream(Path.Combine(folder, name), FileMode.OpenOrCreate, FileAccess.Write, FileShare.None);
        }
        catch (IOException problem) when (problem.HResult is WINDOWS_IN_USE or LINUX_IN_USE or MAC_IN_USE)
        {
            return null;
        }
    }
}
