namespace Ironvale.Game;

/// <summary>Allows some of the unit's actions for a while and shows the remaining time on its skill bar.</summary>
public sealed class EnableActionPassive2 : Passive2
{
    /// <summary>Shared assets; the unit's own copies of them are switched.</summary>
    [Authored] private Action2?[] m_Actions = [];
    [Authored] private float m_Duration = 10;

    private float m_Timer = -1;

    public override bool IsPassiveDone() => m_Timer < 0;

    protected override void OnBegin()
    {
        m_Timer = m_Duration;
        AllowActions(true);
    }

    protected override void OnUpdate()
    {
        m_Timer -= Time.Step;
        m_Unit.GetUI()?.SetSkillPercentage(m_Timer / m_Duration);
    }

    protected override void OnEnd()
    {
        m_Unit.GetUI()?.SetSkillPercentage(0);
        AllowActions(false);
    }

    private void AllowActions(bool allowed)
    {
        foreach (Action2? source in m_Actions)
            m_Unit.GetProcessor().GetProcessFromSource<Action2>(source)?.SetAllowed(allowed);
    }
}
