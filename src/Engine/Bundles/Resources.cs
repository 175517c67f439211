namespace Ironvale.Engine;

/// <summary>Assets that ship with the program and are always available, addressed by path ("Screens/Store").</summary>
public static class Resources
{
    private const string BUNDLE = "resources";

    private static readonly Lock s_Opening = new();
    private static AssetBundle? s_Bundle;

    /// <summary>The read-only content folder next to the program.</summary>
    public static string Folder { get; set; } = Path.Combine(AppContext.BaseDirectory, "content");

    /// <summary>Returns null, without logging, if there is no asset at this path.</summary>
    public static T? Load<T>(string path) where T : EngineObject => Open()?.LoadPath<T>(path);

    /// <summary>Starts decoding an asset in the background ahead of its use.</summary>
    public static void Prepare(string path) => Open()?.Prepare(path);

    /// <summary>Finds an asset by name in any loaded bundle.</summary>
    public static T? Find<T>(string name) where T : EngineObject => LoadedContent.Find(name, typeof(T))?.Get(typeof(T)) as T;

    /// <summary>Returns the sorted names of all assets of a type in the loaded bundles.</summary>
    public static IReadOnlyList<string> NamesOf<T>() where T : EngineObject => LoadedContent.NamesOf(typeof(T));

    /// <summary>Frees unused memory; routines can wait for the result. Headless programs end soon or load again at once.</summary>
    public static IPending UnloadUnused()
    {
        var work = new AssetLoad<EngineObject>();
        BackgroundWork.Track(Task.Run(Collect), () => work.Finish(null));
        return work;

        static void Collect()
        {
            if (Host.Options.Headless)
                return;
            GC.Collect(2, GCCollectionMode.Optimized, blocking: false);
            NativeHeap.Trim();
        }
    }

    /// <summary>Opens the built-in bundle, so that its assets and scenes can be found.</summary>
    internal static AssetBundle? Open()
    {
        string file = Path.Combine(Folder, BUNDLE);

        // The interface is read in the background while the window opens, and whatever prevents a start is told meanwhile.
        lock (s_Opening)
        {
            if (!s_Bundle.Exists() && File.Exists(file))
                s_Bundle = AssetBundle.Open(file);
            return s_Bundle;
        }
    }
}
