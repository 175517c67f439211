namespace Ironvale.Engine;

/// <summary>Assets that come with the program and are always there, by folders and name ("Screens/Store").</summary>
public static class Resources
{
    private const string BUNDLE = "resources";

    private static AssetBundle? s_Bundle;

    /// <summary>The read-only content that lies beside the program.</summary>
    public static string Folder { get; set; } = Path.Combine(AppContext.BaseDirectory, "content");

    /// <summary>None, without a word, when there is nothing at this path.</summary>
    public static T? Load<T>(string path) where T : EngineObject => Open()?.LoadPath<T>(path);

    /// <summary>Begins to read what will be loaded soon, on other threads.</summary>
    public static void Prepare(string path) => Open()?.Prepare(path);

    /// <summary>As <see cref="Load"/>, with the reading done on another thread; none when there is nothing of this name.</summary>
    public static AssetLoad<T>? LoadAsync<T>(string name) where T : EngineObject => Open()?.LoadAsync<T>(name);

    /// <summary>An asset of any loaded bundle by its name.</summary>
    public static T? Find<T>(string name) where T : EngineObject => LoadedContent.Find(name, typeof(T))?.Get(typeof(T)) as T;

    /// <summary>Names of all assets of a class in the loaded bundles, in the order of the alphabet.</summary>
    public static IReadOnlyList<string> NamesOf<T>() where T : EngineObject => LoadedContent.NamesOf(typeof(T));

    /// <summary>Gives memory back; routines can wait for the end of it.</summary>
    public static IPending UnloadUnused()
    {
        var work = new AssetLoad<EngineObject>();
        BackgroundWork.Track(Task.Run(static () => GC.Collect(2, GCCollectionMode.Optimized, blocking: false)), () => work.Finish(null));
        return work;
    }

    /// <summary>Opens the program's own content, so that templates can refer to it and scenes are found.</summary>
    internal static AssetBundle? Open()
    {
        string file = Path.Combine(Folder, BUNDLE);
        return s_Bundle.Exists() || !File.Exists(file) ? s_Bundle : s_Bundle = AssetBundle.Open(file);
    }
}
