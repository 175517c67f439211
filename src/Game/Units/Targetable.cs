namespace Ironvale.Game;

/// <summary>Whether a unit may be targeted, and who targets it. Every switch-off must be matched by one switch-on.</summary>
public sealed class Targetable
{
    private readonly List<BaseTargetingSO?> m_TargetingMe = new(16);
    private int m_Targetable = 1;
    private Unit? m_Unit;

    /// <summary>Keeps the count: behaviours may already have hidden the unit.</summary>
    public void Initialize(Unit unit) => m_Unit = unit;

    public bool IsTargetable() => m_Targetable > 0;

    public void SetTargetable(bool targetable)
    {
        m_Targetable += targetable ? 1 : -1;
        if (targetable && m_Targetable > 1)
            Log.Error($"{m_Unit?.Name} TargetableBehaviour.SetTargetable() Ref count {m_Targetable} is greater than 1 {Time.Now}");
        if (!IsTargetable())
            StopTargetingMe();
    }

    public void StopTargetingMe()
    {
        // Clearing a target empties its entry in this list.
        for (int i = 0; i < m_TargetingMe.Count; i++)
        {
            if (m_TargetingMe[i] is { } targeting && targeting.Exists())
                targeting.ClearTarget();
        }
    }

    public void Register(BaseTargetingSO targeting)
    {
        int free = m_TargetingMe.FindIndex(static entry => !entry.Exists());
        if (free < 0)
            m_TargetingMe.Add(targeting);
        else
            m_TargetingMe[free] = targeting;
    }

    public void UnRegister(BaseTargetingSO targeting)
    {
        int index = m_TargetingMe.IndexOf(targeting);
        if (index >= 0)
            m_TargetingMe[index] = null;
    }

    public int GetTargetingMeCount()
    {
        int count = 0;
        foreach (BaseTargetingSO? targeting in m_TargetingMe)
            count += targeting.Exists() ? 1 : 0;
        return count;
    }

    /// <summary>The live list, including its empty entries.</summary>
    public List<BaseTargetingSO?> GetTargetingMe() => m_TargetingMe;
}
