namespace Ironvale.Game;

/// <summary>An authored targeting asset and the copy that one unit runs.</summary>
public struct TargetingReference
{
    public BaseTargetingSO? m_Reference;

    private BaseTargetingSO? m_Instance;

    /// <summary>Null before <see cref="Instantiate"/>.</summary>
    public readonly BaseTargetingSO? Instance => m_Instance;

    /// <returns>The unit's initialised copy, or null without an asset.</returns>
    public BaseTargetingSO? Instantiate(Unit unit)
    {
        if (!m_Reference.Exists())
            return null;
        m_Instance = World.Copy(m_Reference);
        m_Instance.InitializeMSG(unit);
        return m_Instance;
    }

    public void Destroy()
    {
        World.Destroy(m_Instance);
        this = default;
    }
}
