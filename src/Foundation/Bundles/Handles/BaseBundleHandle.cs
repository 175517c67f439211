namespace Ironvale.Game;

/// <summary>The handle of a load: poll it until it is done, take the asset, and release it when the asset is no longer needed.</summary>
public abstract class BaseBundleHandle(ABM? manager)
{
    /// <summary>The manager that updates this handle; null for content shipped with the program.</summary>
    protected ABM? Manager => manager;

    public virtual float LoadingWeight => 1;

    public virtual float Progress => IsDone() ? 1 : 0;

    public abstract bool IsDone();

    /// <summary>Whether it survives game mode changes.</summary>
    public virtual bool IsPersistent() => false;

    /// <summary>Call once per frame.</summary>
    public virtual void Update()
    {
    }

    public virtual void Unload()
    {
    }
}
