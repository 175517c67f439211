namespace Ironvale.Engine;

/// <summary>Makes, finds and destroys objects.</summary>
public static class World
{
    private static readonly List<(EngineObject Thing, double Due)> s_PendingDestroy = [];

    /// <summary>An empty object at the top of the active scene, or below a parent.</summary>
    public static SceneObject Create(string name, Transform? parent = null) => Place(new SceneObject(name), parent);

    /// <summary>An empty object with a rectangle, for things on a canvas.</summary>
    public static SceneObject CreateRect(string name, Transform? parent = null) =>
        Place(new SceneObject(name, new RectTransform()), parent);

    /// <summary>Puts a finished tree into the world and wakes it.</summary>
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

    /// <summary>A living object from a template, below a parent with the template's own place, or as a root.</summary>
    public static SceneObject Copy(Template template, Transform? parent = null) => Copy(template.Root, parent);

    /// <summary>A living object from a template, at a place in the world.</summary>
    public static SceneObject Copy(Template template, Vector3 position, Quaternion rotation, Transform? parent = null) =>
        Copy(template.Root, position, rotation, parent);

    /// <summary>
    /// Copies an object with everything below it, a component together with its object, or an asset. Authored values go
    /// along; references inside the copied tree point into the copy, all others are shared.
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

    /// <summary>As <see cref="Copy{T}(T, Transform)"/>, at a place in the world.</summary>
    public static T Copy<T>(T original, Vector3 position, Quaternion rotation, Transform? parent = null) where T : EngineObject
    {
        (SceneObject root, T thing) = CopyContext.Tree(
            TreeOf(original) ?? throw new ArgumentException($"{original} has no place in the world"), original);
        root.Transform.LocalPosition = parent?.ToLocal(position) ?? position;
        root.Transform.LocalRotation = parent == null ? rotation : Quaternion.Inverse(parent.Rotation) * rotation;
        Place(root, parent);
        return thing;
    }

    private static SceneObject? TreeOf(EngineObject thing) => thing as SceneObject ?? (thing as Component)?.Object;

    /// <summary>Takes an object with everything below it, one component or an asset copy, at the end of the frame.</summary>
    /// <param name="thing">None and what is destroyed already are ignored.</param>
    /// <param name="seconds">Game time to wait before.</param>
    public static void Destroy(EngineObject? thing, float seconds = 0)
    {
        if (thing.Exists())
            s_PendingDestroy.Add((thing, Time.Now + seconds));
    }

    /// <summary>For refused duplicates and things that must be gone before the next line.</summary>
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

    /// <summary>The first active object with this path of names; objects between them may be left out.</summary>
    public static SceneObject? Find(string path) => FindAll(path).FirstOrDefault();

    /// <summary>As <see cref="Find(string)"/>, all matches, in the order of the trees.</summary>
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

    /// <summary>A star at the end stands for any rest, such as a number.</summary>
    private static bool IsNamed(SceneObject thing, string name) =>
        name.EndsWith('*') ? thing.Name.AsSpan().StartsWith(name.AsSpan(..^1)) : thing.Name == name;

    internal static void DestroyPending()
    {
        // Hooks may doom others; those go at once, too, unless they have time left.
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
