namespace Ironvale.Game;

/// <summary>A producer shows that it was emptied: the more there was, the more is to be seen.</summary>
public sealed class ResourceCollectionBuildingBehaviour : Behaviour
{
    private PlayerBuilding? m_Building;

    /// <summary>The first one whose share is not below what was collected.</summary>
    [Authored] private PercentFX[] m_FxPrefabs = [];

    public void InitializeMSG(Unit unit)
    {
        m_Building = (unit as BuildingUnitPlayerBase)?.PlayerBuilding;
        if (m_Building != null)
            m_Building.OnResourceCollected += WhenCollected;
    }

    protected override void WhenDestroyed()
    {
        if (m_Building != null)
            m_Building.OnResourceCollected -= WhenCollected;
    }

    private void WhenCollected(int amount, float percent)
    {
        if (Array.Find(m_FxPrefabs, fx => fx.m_Percent >= percent)?.m_Prefab is { } effect)
            FXManager.Spawn(effect, Transform, child: true, autoLifetime: true);
    }

    public sealed class PercentFX
    {
        /// <summary>A share of what the building holds, 0 to 1.</summary>
        public float m_Percent;
        public Template? m_Prefab;
    }
}
