namespace Ironvale.Engine;

/// <summary>An inactive object tree that <see cref="World.Copy(Template, Transform)"/> instantiates.</summary>
public sealed class Template : EngineObject
{
    internal Template(SceneObject root)
    {
        Root = root;
        Name = root.Name;
    }

    /// <summary>The tree to copy. Its authored values can be read; none of its hooks ever runs.</summary>
    public SceneObject Root { get; private set; }

    public T? Get<T>() where T : class => Root.Get<T>();

    /// <summary>Swaps in a reloaded version; later copies are made from it.</summary>
    internal void ReplaceWith(Template newer) => Root = newer.Root;

    protected override void Release() => World.DestroyNow(Root);
}
