namespace Ironvale.ContentBuild.Packing;

/// <summary>Repacks the content whenever it changes, until the parent program exits.</summary>
internal static class ContentWatcher
{
    private const int SETTLE = 200;

    public static void Run(string content, Action build)
    {
        using var changed = new AutoResetEvent(false);
        using var watcher = new FileSystemWatcher(content) { IncludeSubdirectories = true, EnableRaisingEvents = true };
        watcher.Changed += (_, _) => changed.Set();
        watcher.Created += (_, _) => changed.Set();
        watcher.Deleted += (_, _) => changed.Set();
        watcher.Renamed += (_, _) => changed.Set();
        while (changed.WaitOne())
        {
            // Editors write in several steps.
            while (changed.WaitOne(SETTLE))
            {
            }

            build();
        }
    }
}
