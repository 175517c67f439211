namespace Ironvale.Engine;

/// <summary>A set of root objects that are loaded and destroyed together.</summary>
public sealed class Scene(string name)
{
    private readonly List<SceneObject> m_Roots = [];

    public string Name { get; } = name;

    public IReadOnlyList<SceneObject> Roots => m_Roots;

    public bool IsLoaded { get; internal set; } = true;

    /// <summary>Moves a root object here from its previous scene.</summary>
    internal void Adopt(SceneObject root)
    {
        if (root.IsDestroyed)
            return;
        root.Transform.RootScene?.m_Roots.Remove(root);
        root.Transform.RootScene = this;
        m_Roots.Add(root);
    }

    internal void Release(SceneObject root)
    {
        m_Roots.Remove(root);
        root.Transform.RootScene = null;
    }

    /// <summary>Objects that hooks create during the teardown are destroyed too.</summary>
    internal void Destroy()
    {
        IsLoaded = false;
        while (m_Roots.Count > 0)
            World.DestroyNow(m_Roots[0]);
    }
}
