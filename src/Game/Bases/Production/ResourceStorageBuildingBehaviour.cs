namespace Ironvale.Game;

/// <summary>Shows on a storage building how full the player's stores of its resource are.</summary>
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

    public int GetAnimatorValue() => GetAnimatorValueFromStoragePercent(GetStorageCapacityPercent());

    public float GetStorageCapacityPercent() =>
        m_Building?.GetProductionType() is { } type && PlayerBase.GetStorageCapacityForType(type) is >= 1 and int capacity
            ? CurrencyManager.Instance.GetAmountOf(type) / (float)capacity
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
    }

    protected override void TimeSlicedPostLoadUpdate() => RecalculateAnimatorValue();

    public sealed class PercentValue
    {
        /// <summary>A fraction of the capacity; above 1 for a store that loot has overfilled.</summary>
        public float m_Percent;
        public int m_Value;
    }
}
