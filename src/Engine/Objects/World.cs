namespace Ironvale.Engine;

/// <summary>Creates, finds and destroys objects.</summary>
public static class World
{
    private static readonly List<(EngineObject Thing, double Due)> s_PendingDestroy = [];

    /// <summary>Creates an empty object below a parent, or as a root of the active scene.</summary>
    public static SceneObject Create(string name, Transform? parent = null) => Place(new SceneObject(name), parent);

    /// <summary>Creates an empty UI object with a <see cref="RectTransform"/>.</summary>
    public static SceneObject CreateRect(string name, Transform? parent = null) =>
        Place(new SceneObject(name, new RectTransform()), parent);

    /// <summary>Adds a finished tree to the world and initializes it.</summary>
    internal static SceneObject Place(SceneObject root, Transform? parent)
    {
        if (parent == null)
        {
            Scenes.Active.Adopt(root);
            root.Lifecycle.RefreshTree();
        }
        else
        {
            root.Transform.SetParent(parent, keepWorld: false);
        }

        return root;
    }

    /// <summary>Instantiates a template with its own local transform, below a parent or as a root.</summary>
    public static SceneObject Copy(Template template, Transform? parent = null) => Copy(template.Root, parent);

    /// <summary>Instantiates a template at a world position.</summary>
    public static SceneObject Copy(Template template, Vector3 position, Quaternion rotation, Transform? parent = null) =>
        Copy(template.Root, position, rotation, parent);

    /// <summary>
    /// Copies an object with its descendants, a component with its object, or an asset. Authored values are copied; references inside the
    /// copied tree are remapped to the copy, all others are shared.
    /// </summary>
    /// <returns>The counterpart of the original.</returns>
    public static T Copy<T>(T original, Transform? parent = null) where T : EngineObject
    {
        if (TreeOf(original) is not { } tree)
            return CopyContext.Asset(original);
        (SceneObject root, T thing) = CopyContext.Tree(tree, original);
        Place(root, parent);
        return thing;
    }

    /// <summary>Like <see cref="Copy{T}(T, Transform)"/>, at a world position.</summary>
    public static T Copy<T>(T original, Vector3 position, Quaternion rotation, Transform? parent = null) where T : EngineObject
    {
        (SceneObject root, T thing) = CopyContext.Tree(
            TreeOf(original) ?? throw new ArgumentException($"{original} is not part of a scene hierarchy"), original);
        root.Transform.LocalPosition = parent?.ToLocal(position) ?? position;
        root.Transform.LocalRotation = parent == null ? rotation : Quaternion.Inverse(parent.Rotation) * rotation;
        Place(root, parent);
        return thing;
    }

    private static SceneObject? TreeOf(EngineObject thing) => thing as SceneObject ?? (thing as Component)?.Object;

    /// <summary>Destroys an object with its descendants, a component or an asset copy at the end of the frame.</summary>
    /// <param name="thing">Ignored if null or already destroyed.</param>
    /// <param name="seconds">A delay in game time.</param>
    public static void Destroy(EngineObject? thing, float seconds = 0)
    {
        if (thing.Exists())
            s_PendingDestroy.Add((thing, Time.Now + seconds));
    }

    /// <summary>Destroys immediately, for rejected duplicates and objects that must be gone before the next statement.</summary>
    public static void DestroyNow(EngineObject? thing)
    {
        if (!thing.Exists())
            return;
        switch (thing)
        {
            case Transform transform:
                DestroyNow(transform.Object);
                break;
            case SceneObject root:
                root.Lifecycle.Destroy();
                root.Transform.Unlink();
                break;
            case Component component:
                Lifecycle.DestroyComponent(component);
                component.Object.Detach(component);
                break;
            default:
                thing.MarkDestroyed();
                break;
        }
    }

    /// <summary>The first component of a class or interface, scene by scene, parents before children.</summary>
    public static T? First<T>(bool inactive = false) where T : class
    {
        foreach (SceneObject root in Scenes.Roots())
        {
            if (root.GetBelow<T>(inactive) is { } found)
                return found;
        }

        return null;
    }

    public static List<T> All<T>(bool inactive = false) where T : class
    {
        var found = new List<T>();
        foreach (SceneObject root in Scenes.Roots())
            root.CollectBelow(found, inactive);
        return found;
    }

    /// <summary>Finds the first active object that matches a path of names; intermediate objects may be omitted.</summary>
    public static SceneObject? Find(string path) => FindAll(path).FirstOrDefault();

    /// <summary>Like <see cref="Find(string)"/>, but returns all matches in hierarchy order.</summary>
    public static IEnumerable<SceneObject> FindAll(string path)
    {
        string[] names = path.Split('/', StringSplitOptions.RemoveEmptyEntries);
        return names.Length == 0 ? [] : Scenes.Roots().SelectMany(root => FindAll(root, names, 0));
    }

    private static IEnumerable<SceneObject> FindAll(SceneObject place, string[] names, int next)
    {
        if (!place.ActiveInTree)
            yield break;
        if (IsNamed(place, names[next]) && ++next == names.Length)
        {
            yield return place;
            next--;
        }

        for (int i = 0; i < place.Transform.ChildCount; i++)
        {
            foreach (SceneObject found in FindAll(place.Transform.Child(i).Object, names, next))
                yield return found;
        }
    }

    /// <summary>A trailing "*" matches any suffix, such as a number.</summary>
    private static bool IsNamed(SceneObject thing, string name) =>
        name.EndsWith('*') ? thing.Name.AsSpan().StartsWith(name.AsSpan(..^1)) : thing.Name == name;

    internal static void DestroyPending()
    {
        // Hooks may schedule more objects; these are destroyed now too, unless their delay is still running.
        for (int i = 0; i < s_PendingDestroy.Count; i++)
        {
            if (s_PendingDestroy[i].Due > Time.Now)
                continue;
            EngineObject thing = s_PendingDestroy[i].Thing;
            s_PendingDestroy.RemoveAt(i--);
            DestroyNow(thing);
        }
    }

    internal static void Reset() => s_PendingDestroy.Clear();
}
