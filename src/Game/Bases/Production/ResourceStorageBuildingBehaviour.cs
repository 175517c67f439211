namespace Ironvale.Game;

/// <summary>Shows on a storage building how much is uncollected in its add-ons.</summary>
public sealed class ResourceStorageBuildingBehaviour : BaseLoadingBehaviour
{
    private static readonly NameHash s_Idle = "Idle";

    private PlayerBuilding? m_Building;
    private Animator? m_Animator;
    private int m_LastAnimatorValue;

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

    protected override void PostLoadStart() => Show(GetAnimatorValue());

    protected override void TimeSlicedPostLoadUpdate()
    {
        int value = GetAnimatorValue();
        if (value != m_LastAnimatorValue)
            Show(value);
    }

    private int GetAnimatorValue()
    {
        if (m_Building == null)
            return 0;
        int capacity = PlayerBase.GetStorageCapacityForBuilding(m_Building);
        float share = capacity < 1 ? 0 : PlayerBase.GetUncollectedProductionForBuildingAndAddons(m_Building) / (float)capacity;
        return Array.Find(m_PercentValues, step => step.m_Percent >= share)?.m_Value ?? 0;
    }

    private void Show(int value)
    {
        m_LastAnimatorValue = value;
        if (value == 0)
        {
            m_Animator?.Set(s_Idle);
            return;
        }

        m_Animator?.SetInt(m_FilledValueName, value);
        m_Animator?.Set(m_FilledTriggerName);
    }

    public sealed class PercentValue
    {
        /// <summary>A fraction of the capacity, 0 to 1.</summary>
        public float m_Percent;
        public int m_Value;
    }
}
