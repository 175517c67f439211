namespace Ironvale;

/// <summary>Keeps a second game out of a data folder: its login would end the first game's session.</summary>
internal static class DataFolderLock
{
    /// <summary>Returns null if another game holds the lock. The system releases it when the process ends, however it ends.</summary>
    public static IDisposable? Take(string folder)
    {
        Directory.CreateDirectory(folder);
        try
        {
            return new FileStream(Path.Combine(folder, "game.lock"), FileMode.OpenOrCreate, FileAccess.Write, FileShare.None);
        }
        catch (IOException)
        {
            return null;
        }
    }
}
