namespace Ironvale.Game;

/// <summary>Shows on a storage building how much is uncollected in its add-ons.</summary>
public sealed class ResourceStorageBuildingBehaviour : BaseLoadingBehaviour
{
    private static readonly NameHash s_Idle = "Idle";

    private PlayerBuilding? m_Building;
    private Animator? m_Animator;
    private int m_LastAnimatorValue;

    /// <summary>The producers and stores of its resource, whose construction it listens to.</summary>
    private PlayerBuilding[] m_Related = [];

    /// <summary>Fired when the fill level changes to a non-empty one.</summary>
    [Authored] private string m_FilledTriggerName = "";
    [Authored] private string m_FilledValueName = "";

    /// <summary>The first entry whose fraction is at least the current one is used.</summary>
    [Authored] private PercentValue[] m_PercentValues = [];

    public void InitializeMSG(Unit unit)
    {
        m_Building = (unit as BuildingUnitPlayerBase)?.PlayerBuilding;
        m_Animator = unit.GetAnimator();
        if (m_Animator == null)
            Log.Error($"Could not find Animator for {unit.GetID()}->{Name}");
    }

    public int GetAnimatorValue() => GetAnimatorValueFromStoragePercent(GetStorageCapacityPercent());

    public float GetStorageCapacityPercent() => m_Building != null && PlayerBase.GetStorageCapacityForBuilding(m_Building) is >= 1 and int capacity
        ? PlayerBase.GetUncollectedProductionForBuildingAndAddons(m_Building) / (float)capacity
        : 0;

    public int GetAnimatorValueFromStoragePercent(float share) => Array.Find(m_PercentValues, step => step.m_Percent >= share)?.m_Value ?? 0;

    public void RecalculateAnimatorValue()
    {
        int value = GetAnimatorValue();
        if (value == m_LastAnimatorValue)
            return;
        m_LastAnimatorValue = value;
        SetupAnimatorState();
    }

    public void SetupAnimatorState()
    {
        if (m_LastAnimatorValue == 0)
        {
            m_Animator?.Set(s_Idle);
            return;
        }

        m_Animator?.SetInt(m_FilledValueName, m_LastAnimatorValue);
        m_Animator?.Set(m_FilledTriggerName);
    }

    protected override void PostLoadStart()
    {
        m_LastAnimatorValue = GetAnimatorValue();
        SetupAnimatorState();
        if (m_Building?.GetProductionType() is not { } type)
            return;
        BuildingAddOnBehaviour.OnBuildingAttached += OnBuildingAttached;
        m_Related = [.. PlayerBase.GetProductionBuildingsForType(type).Union(PlayerBase.GetStorageBuildingsForType(type))];
        foreach (PlayerBuilding building in m_Related)
            building.OnConstructionEnded += OnConstructionEnded;
    }

    protected override void TimeSlicedPostLoadUpdate() => RecalculateAnimatorValue();

    protected override void WhenDestroyed()
    {
        base.WhenDestroyed();
        BuildingAddOnBehaviour.OnBuildingAttached -= OnBuildingAttached;
        foreach (PlayerBuilding building in m_Related)
            building.OnConstructionEnded -= OnConstructionEnded;
    }

    private void OnBuildingAttached(BuildingAddOnBehaviour owner, Unit addOn)
    {
        if ((addOn as BuildingUnitPlayerBase)?.PlayerBuilding?.GetProductionType() == m_Building!.GetProductionType())
            RecalculateAnimatorValue();
    }

    private void OnConstructionEnded(bool instant) => RecalculateAnimatorValue();

    public sealed class PercentValue
    {
        /// <summary>A fraction of the capacity, 0 to 1.</summary>
        public float m_Percent;
        public int m_Value;
    }
}
