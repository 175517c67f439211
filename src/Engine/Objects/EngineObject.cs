namespace Ironvale.Engine;

/// <summary>Base class of everything with an identity: scene objects, components, assets, materials, meshes, textures.</summary>
public abstract class EngineObject
{
    private static int s_LastId;

    /// <summary>Positive, increasing and unique across all types for the whole run; 0 is never used.</summary>
    public int Id { get; } = Interlocked.Increment(ref s_LastId);

    public virtual string Name { get; set; } = "";

    /// <summary>
    /// References outlive destroyed objects; use <see cref="EngineObjectExtensions.Exists"/> instead of comparing with null.
    /// </summary>
    internal bool IsDestroyed { get; private set; }

    public override string ToString() => $"{Name} ({GetType().Name})";

    /// <summary>Called once on destruction, to release unmanaged resources.</summary>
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
