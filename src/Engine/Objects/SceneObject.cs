namespace Ironvale.Engine;

/// <summary>A named thing in a scene: a place in the tree and the components that make it what it is.</summary>
public sealed class SceneObject : EngineObject
{
    private readonly List<Component> m_Components = [];
    private bool m_Active = true;

    /// <param name="name">Shown in paths and logs.</param>
    /// <param name="transform">A rectangle for things on a canvas, else a plain transform.</param>
    internal SceneObject(string name, Transform? transform = null)
    {
        Name = name;
        Lifecycle = new Lifecycle(this);
        Transform = transform ?? new Transform();
        Transform.Object = this;
        m_Components.Add(Transform);
    }

    public Transform Transform { get; }

    public IReadOnlyList<Component> Components => m_Components;

    /// <summary>The object's own switch.</summary>
    public bool Active
    {
        get => m_Active;
        set
        {
            if (m_Active == value || IsDestroyed)
                return;
            m_Active = value;
            Lifecycle.RefreshTree();
            Transform.Parent?.WhenChildrenChanged();
        }
    }

    /// <summary>Own switch and those of all ancestors.</summary>
    public bool ActiveInTree { get; internal set; }

    /// <summary>0 to 31, see <see cref="Layers"/>.</summary>
    public int Layer { get; set; }

    public string Tag { get; set; } = "";

    /// <summary>None for templates, which are never alive.</summary>
    public Scene? Scene => Transform.Root.RootScene;

    internal Lifecycle Lifecycle { get; }

    /// <summary>Names from the root down to this object, parted by slashes.</summary>
    public string Path => Transform.Parent is { } parent ? parent.Object.Path + "/" + Name : Name;

    public T Add<T>() where T : Component, new() => (T)Add(new T());

    public Component Add(Type type) => Add((Component)Activator.CreateInstance(type)!);

    private Component Add(Component component)
    {
        Attach(component);
        Lifecycle.Initialize(component);
        return component;
    }

    /// <summary>Gives the own component of the same class the authored values of another object's; adds one if there is none.</summary>
    public Component TakeOver(Component original)
    {
        Component? own = m_Components.Find(component => component.GetType() == original.GetType());
        if (own != null)
        {
            CopyContext.Values(original, own);
            return own;
        }

        var added = (Component)AuthoredType.Of(original.GetType()).New();
        Attach(added);
        CopyContext.Values(original, added);
        Lifecycle.Initialize(added);
        return added;
    }

    /// <summary>Adds a component without waking it; whole trees are awakened at once when they are complete.</summary>
    internal void Attach(Component component)
    {
        component.Object = this;
        m_Components.Add(component);
    }

    internal void Detach(Component component) => m_Components.Remove(component);

    /// <summary>The first component of a class or interface on this object.</summary>
    public T? Get<T>() where T : class
    {
        for (int i = 0; i < m_Components.Count; i++)
        {
            if (m_Components[i] is T found)
                return found;
        }

        return null;
    }

    public Component? Get(Type type)
    {
        for (int i = 0; i < m_Components.Count; i++)
        {
            if (type.IsInstanceOfType(m_Components[i]))
                return m_Components[i];
        }

        return null;
    }

    public List<T> GetAll<T>() where T : class => [.. m_Components.OfType<T>()];

    /// <summary>This object first, then depth-first below it.</summary>
    public T? GetBelow<T>(bool inactive = false) where T : class
    {
        if (!inactive && !ActiveInTree)
            return null;
        if (Get<T>() is { } own)
            return own;
        for (int i = 0; i < Transform.ChildCount; i++)
        {
            if (Transform.Child(i).Object.GetBelow<T>(inactive) is { } found)
                return found;
        }

        return null;
    }

    public List<T> GetAllBelow<T>(bool inactive = false) where T : class
    {
        var found = new List<T>();
        CollectBelow(found, inactive);
        return found;
    }

    /// <summary>As <see cref="GetAllBelow{T}"/>, into a list that the caller keeps.</summary>
    public void CollectBelow<T>(List<T> found, bool inactive = false) where T : class
    {
        if (!inactive && !ActiveInTree)
            return;
        for (int i = 0; i < m_Components.Count; i++)
        {
            if (m_Components[i] is T match)
                found.Add(match);
        }

        for (int i = 0; i < Transform.ChildCount; i++)
            Transform.Child(i).Object.CollectBelow(found, inactive);
    }

    /// <summary>The nearest on this object or an ancestor.</summary>
    public T? GetAbove<T>() where T : class
    {
        for (Transform? place = Transform; place != null; place = place.Parent)
        {
            if (place.Object.Get<T>() is { } found)
                return found;
        }

        return null;
    }

    /// <summary>The one on the highest ancestor that has such a component.</summary>
    public T? GetHighest<T>() where T : class
    {
        T? highest = null;
        for (Transform? place = Transform; place != null; place = place.Parent)
            highest = place.Object.Get<T>() ?? highest;
        return highest;
    }

    public void SetLayer(string name, bool tree = true) => SetLayer(Layers.Index(name), tree);

    public void SetLayer(int layer, bool tree = true)
    {
        Layer = layer;
        for (int i = 0; tree && i < Transform.ChildCount; i++)
            Transform.Child(i).Object.SetLayer(layer);
    }

    /// <summary>
    /// Calls the method of this name on every component of this object; none is required to have it. What is inactive in the
    /// hierarchy is not reached.
    /// </summary>
    public void Send(string method, object? argument = null)
    {
        if (!ActiveInTree)
            return;
        for (int i = 0; i < m_Components.Count; i++)
            NamedCalls.Call(m_Components[i], method, argument);
    }

    /// <summary>As <see cref="Send"/>, on the whole tree.</summary>
    public void Broadcast(string method, object? argument = null)
    {
        Send(method, argument);
        for (int i = 0; i < Transform.ChildCount; i++)
            Transform.Child(i).Object.Broadcast(method, argument);
    }

    /// <summary>Moves the object's root out of its scene, so that it outlives scene changes.</summary>
    public void KeepAcrossScenes() => Scenes.Persistent.Adopt(Transform.Root.Object);
}
