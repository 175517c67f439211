namespace Ironvale.Engine;

/// <summary>A named node of the scene hierarchy that holds components.</summary>
public sealed class SceneObject : EngineObject
{
    private readonly List<Component> m_Components = [];
    private bool m_Active = true;

    /// <param name="name">Shown in paths and logs.</param>
    /// <param name="transform">A <see cref="RectTransform"/> for UI objects; null creates a plain transform.</param>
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

    /// <summary>The object's own active flag, regardless of its ancestors.</summary>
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

    /// <summary>Whether the object and all its ancestors are active.</summary>
    public bool ActiveInTree { get; internal set; }

    /// <summary>0 to 31, see <see cref="Layers"/>.</summary>
    public int Layer { get; set; }

    public string Tag { get; set; } = "";

    /// <summary>Null for objects in templates.</summary>
    public Scene? Scene => Transform.Root.RootScene;

    internal Lifecycle Lifecycle { get; }

    /// <summary>The names from the root down to this object, separated by slashes.</summary>
    public string Path => Transform.Parent is { } parent ? parent.Object.Path + "/" + Name : Name;

    public T Add<T>() where T : Component, new() => (T)Add(new T());

    private Component Add(Component component)
    {
        Attach(component);
        Lifecycle.Initialize(component);
        return component;
    }

    /// <summary>Copies a component's authored values to this object's component of the same class, adding one if needed.</summary>
    public Component TakeOver(Component original)
    {
        Component? own = m_Components.Find(component => component.GetType() == original.GetType());
        if (own == null)
            return AddCopy(original);
        CopyContext.Values(original, own);
        return own;
    }

    /// <summary>Adds a component with the class and values of another, even if there is one of that class already.</summary>
    public Component AddCopy(Component original)
    {
        var added = (Component)AuthoredType.Of(original.GetType()).New();
        Attach(added);
        CopyContext.Values(original, added);
        Lifecycle.Initialize(added);
        return added;
    }

    /// <summary>Adds a component without initializing it; trees are initialized as a whole once they are complete.</summary>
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

    /// <summary>Searches this object first, then its descendants depth-first.</summary>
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

    /// <summary>Like <see cref="GetAllBelow{T}"/>, but fills the caller's list.</summary>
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

    /// <summary>Returns the nearest such component on this object or an ancestor.</summary>
    public T? GetAbove<T>() where T : class
    {
        for (Transform? place = Transform; place != null; place = place.Parent)
        {
            if (place.Object.Get<T>() is { } found)
                return found;
        }

        return null;
    }

    /// <summary>Returns the component on the highest ancestor that has one.</summary>
    public T? GetHighest<T>() where T : class
    {
        T? highest = null;
        for (Transform? place = Transform; place != null; place = place.Parent)
            highest = place.Object.Get<T>() ?? highest;
        return highest;
    }

    public void SetLayer(int layer, bool tree = true)
    {
        Layer = layer;
        for (int i = 0; tree && i < Transform.ChildCount; i++)
            Transform.Child(i).Object.SetLayer(layer);
    }

    /// <summary>
    /// Calls the named method on every component of this object that has it. Does nothing if the object is inactive in the hierarchy.
    /// </summary>
    public void Send(string method, object? argument = null)
    {
        if (!ActiveInTree)
            return;
        for (int i = 0; i < m_Components.Count; i++)
            NamedCalls.Call(m_Components[i], method, argument);
    }

    /// <summary>Like <see cref="Send"/>, for this object and all its descendants.</summary>
    public void Broadcast(string method, object? argument = null)
    {
        Send(method, argument);
        for (int i = 0; i < Transform.ChildCount; i++)
            Transform.Child(i).Object.Broadcast(method, argument);
    }

    /// <summary>Moves the object's root out of its scene, so that it outlives scene changes.</summary>
    public void KeepAcrossScenes() => Scenes.Persistent.Adopt(Transform.Root.Object);
}
