namespace Ironvale.Game;

/// <summary>Changes how attractive the unit is as a target until it is first hit.</summary>
public sealed class AdjustPriorityPassive2 : Passive2, IPreHitReciever
{
    [Authored] private float m_AdjustedTargetWeight = -5;
    [Authored] private PreHitPriority m_HitPriority = PreHitPriority.AdjustPriority;

    private bool m_EndPassive;

    public PreHitPriority HitPriority => m_HitPriority;

    public override bool IsPassiveDone() => m_EndPassive;

    public void OnPreHit(Hit hit)
    {
        m_Unit.GetTargeting()?.AdjustPriority(0);
        m_EndPassive = true;
        SetAllowed(false);
    }

    protected override void OnBegin() => m_Unit.GetTargeting()?.AdjustPriority(m_AdjustedTargetWeight);
}
