namespace Ironvale.Game;

/// <summary>
/// What a load gives at once: ask it each frame whether it is done, take the asset, and release it when the asset is
/// no longer needed.
/// </summary>
public abstract class BaseBundleHandle(ABM? manager)
{
    /// <summary>Advances this handle; none for content that ships with the program.</summary>
    protected ABM? Manager => manager;

    public virtual float LoadingWeight => 1;

    public virtual float Progress => IsDone() ? 1 : 0;

    public abstract bool IsDone();

    /// <summary>Lives on over changes of the game's mode.</summary>
    public virtual bool IsPersistent() => false;

    /// <summary>Once a frame.</summary>
    public virtual void Update()
    {
    }

    public virtual void Unload()
    {
    }
}
