namespace Ironvale.Engine;

/// <summary>The loaded scenes. New root objects go into the active one.</summary>
public static class Scenes
{
    private static readonly List<Scene> s_Loaded = [];

    /// <summary>Holds the objects that outlive scene changes.</summary>
    public static Scene Persistent { get; private set; } = new("Persistent");

    public static Scene Active { get; private set; } = Persistent;

    /// <summary>In load order, without the persistent one.</summary>
    public static IReadOnlyList<Scene> All => s_Loaded;

    /// <summary>Raised once a scene's objects have been created.</summary>
    public static event Action<Scene>? Loaded;

    /// <summary>True while the objects of a scene are being destroyed with it.</summary>
    public static bool IsUnloading { get; private set; }

    /// <summary>
    /// Loads a scene from a bundle. An additive scene appears as soon as it is ready; otherwise it replaces all scenes at the end of a
    /// frame, and earlier additive loads are cancelled.
    /// </summary>
    public static SceneLoad Load(string name, bool additive = false) => SceneLoads.Begin(name, additive);

    /// <summary>Creates an empty scene; the first one becomes active.</summary>
    public static Scene Create(string name)
    {
        var scene = new Scene(name);
        s_Loaded.Add(scene);
        if (Active == Persistent)
            Active = scene;
        return scene;
    }

    public static void SetActive(Scene scene) => Active = scene;

    public static void Unload(Scene scene)
    {
        IsUnloading = true;
        scene.Destroy();
        IsUnloading = false;
        s_Loaded.Remove(scene);
        if (Active == scene)
            Active = s_Loaded.Count > 0 ? s_Loaded[0] : Persistent;
    }

    internal static void RaiseLoaded(Scene scene) => Loaded?.Invoke(scene);

    internal static int RootIndex(Transform root) => root.RootScene?.Roots.IndexOf(root.Object) ?? 0;

    /// <summary>Persistent objects first, then scene by scene.</summary>
    internal static IEnumerable<SceneObject> Roots() => s_Loaded.Prepend(Persistent).SelectMany(scene => scene.Roots);

    internal static void Reset()
    {
        SceneLoads.Reset();
        while (s_Loaded.Count > 0)
            Unload(s_Loaded[^1]);
        Persistent.Destroy();
        Persistent = new Scene("Persistent");
        Active = Persistent;
        Loaded = null;
    }

    private static int IndexOf(this IReadOnlyList<SceneObject> roots, SceneObject root)
    {
        for (int i = 0; i < roots.Count; i++)
        {
            if (roots[i] == root)
                return i;
        }

        return -1;
    }
}
