namespace Ironvale.Game;

/// <summary>Damage from a lost defence. The building stays in rubble until the player has seen the report.</summary>
public sealed partial class PlayerBuilding
{
    private const float REPAIR_DURATION = 5;
    private const float REPAIR_VARIATION = 2;

    private bool m_Damaged;
    private bool m_RepairStarted;
    private float m_RepairTimer;
    private float m_RepairTimerStartTime;

    /// <summary>Raised with the position of the rubble.</summary>
    public event Action<Vector3>? OnDamaged;

    public event Action? OnRepaired;

    /// <summary>Raised with the completed fraction and the time to show on progress bars.</summary>
    public event Action<float, float>? OnRepairProgress;

    public bool IsDamaged() => m_Damaged;

    public void DamageBuilding()
    {
        m_Damaged = true;
        m_RepairStarted = false;
        m_RepairTimer = m_RepairTimerStartTime = REPAIR_DURATION + Rng.Shared.Float(0, REPAIR_VARIATION);
        OnDamaged?.Invoke(GetPosition());
    }

    public void StartRepairs() => m_RepairStarted = true;

    public void RepairBuilding()
    {
        m_Damaged = false;
        OnRepaired?.Invoke();
    }

    private void UpdateRepair()
    {
        if (!m_Damaged || !m_RepairStarted)
            return;
        m_RepairTimer -= Time.Step;
        OnRepairProgress?.Invoke(1 - (m_RepairTimer / m_RepairTimerStartTime), 0);
        if (m_RepairTimer <= 0)
            RepairBuilding();
    }
}
