namespace Ironvale.Game;

/// <summary>Plays an effect when a producer is emptied; larger amounts get larger effects.</summary>
public sealed class ResourceCollectionBuildingBehaviour : Behaviour
{
    private PlayerBuilding? m_Building;

    /// <summary>The first entry whose fraction is at least the collected one is used.</summary>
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
        /// <summary>A fraction of the building's capacity, 0 to 1.</summary>
        public float m_Percent;
        public Template? m_Prefab;
    }
}
