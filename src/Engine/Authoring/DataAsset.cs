namespace Ironvale.Engine;

/// <summary>Authored data that is not part of a scene. Assets are shared, so gameplay code modifies only copies.</summary>
public abstract class DataAsset : EngineObject
{
    private bool m_IsEnabled;

    /// <summary>Called after loading and after copying.</summary>
    protected internal virtual void WhenEnabled()
    {
    }

    /// <summary>Called before the asset is unloaded or destroyed.</summary>
    protected internal virtual void WhenDisabled()
    {
    }

    internal void Enable()
    {
        m_IsEnabled = true;
        Guard.Call(this, static a => a.WhenEnabled());
    }

    protected override void Release()
    {
        if (m_IsEnabled)
            Guard.Call(this, static a => a.WhenDisabled());
    }
}
