namespace Ironvale.Engine;

/// <summary>An object tree that never lives itself: <see cref="World.Copy(Template, Transform)"/> makes living ones from it.</summary>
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

    /// <summary>Makes copies of another version from now on.</summary>
    internal void ReplaceWith(Template newer) => Root = newer.Root;

    protected override void Release() => World.DestroyNow(Root);
}
