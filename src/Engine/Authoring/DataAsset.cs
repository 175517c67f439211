namespace Ironvale.Engine;

/// <summary>Authored values without a place in a scene. Many share one asset, so play never changes it: it changes copies.</summary>
public abstract class DataAsset : EngineObject
{
    private bool m_IsEnabled;

    /// <summary>After loading and after copying.</summary>
    protected internal virtual void WhenEnabled()
    {
    }

    /// <summary>Before the asset is unloaded or destroyed.</summary>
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
