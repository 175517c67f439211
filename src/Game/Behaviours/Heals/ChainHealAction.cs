namespace Ironvale.Game;

/// <summary>Follows each heal with a second one for the same friend, which then hops on to others.</summary>
public sealed class ChainHealAction : HealAction2
{
    /// <summary>The share that each hop passes on.</summary>
    public float t_OriginalHealPercent;
    public int t_AdditionalTargets;
    public float t_ChainRadius;

    [Authored] private HealWarhead? m_HealWarhead;

    protected override void OnAnimatorEvent(int eventCount, int totalEvents)
    {
        base.OnAnimatorEvent(eventCount, totalEvents);
        if (GetLivingTarget() is not { } patient || Heal(patient, totalEvents) is not { } shot)
            return;
        if (t_AdditionalTargets < 1 || !m_HealWarhead.Exists())
            return;

        HealWarhead chain = World.Copy(m_HealWarhead);
        chain.Initialize(this);
        chain.SetupChain(m_AdjustedHeal.deltaHP, t_OriginalHealPercent, t_AdditionalTargets - 1, t_ChainRadius, patient, m_Unit);
        shot.AddWarhead(chain);
    }
}
