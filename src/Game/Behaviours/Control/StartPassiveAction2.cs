namespace Ironvale.Game;

/// <summary>Starts one of the unit's passives. The cooldown runs only while that passive does not.</summary>
public sealed class StartPassiveAction2 : AnimatorAction2
{
    [Authored] private float m_Cooldown = 10;

    /// <summary>Begins only with a target within reach: on the way there, the passive's time might run out.</summary>
    [Authored] private bool m_RequireTarget;

    /// <summary>Must be listed before this action.</summary>
    [Authored] private Passive2? m_Passive;

    private Passive2? m_PassiveInstance;
    private float m_Timer = -1;

    public override Priority ActionPriority => Priority.Skill;

    public override bool CanDoAction(Unit? target) => m_PassiveInstance != null && m_Timer < 0 && (!m_RequireTarget || IsInReach(target));

    public override void Update()
    {
        if (m_PassiveInstance is { IsActive: false })
            m_Timer -= Time.Step;
    }

    protected override void OnInitialize()
    {
        base.OnInitialize();
        m_PassiveInstance = m_Unit.GetProcessor().GetProcessFromSource<Passive2>(m_Passive);
    }

    protected override void OnAnimatorEvent(int eventCount, int totalEvents)
    {
        if (eventCount > 0)
            return;
        m_Timer = m_Cooldown;
        m_PassiveInstance?.ForceStart();
    }

    private bool IsInReach(Unit? target) => target.Exists() && BraskUtil.UnitsInRange(m_Unit, target, m_Unit.GetEngageDistance());
}
