namespace Ironvale.Engine;

/// <summary>Everything with an identity: scene objects, components, assets, materials, meshes, textures.</summary>
public abstract class EngineObject
{
    private static int s_LastId;

    /// <summary>Positive, rising, unique over all kinds for the whole run. 0 is none.</summary>
    public int Id { get; } = Interlocked.Increment(ref s_LastId);

    public virtual string Name { get; set; } = "";

    /// <summary>A reference outlives its object; ask <see cref="EngineObjectExtensions.Exists"/> instead of comparing with null.</summary>
    internal bool IsDestroyed { get; private set; }

    public override string ToString() => $"{Name} ({GetType().Name})";

    /// <summary>Runs once, when the object goes; gives back what it holds outside of managed memory.</summary>
    protected virtual void Release()
    {
    }

    internal void MarkDestroyed()
    {
        if (IsDestroyed)
            return;
        IsDestroyed = true;
        Release();
    }
}
