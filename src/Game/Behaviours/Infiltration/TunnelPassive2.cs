namespace Ironvale.Game;

/// <summary>Takes its unit underground for a while, where it cannot be targeted and attacks only buildings.</summary>
public class TunnelPassive2 : Passive2
{
    private static readonly NameHash s_Tunneling = "Tunneling";
    private static readonly NameHash s_TunnelMove = "TunnelMove";

    [Authored] private float m_Duration = 10;

    /// <summary>The attack underground. Like the two below, it names one of the unit's own behaviours.</summary>
    [Authored] private AttackAction2? m_EMPAttack;
    [Authored] private AttackAction2? m_BaseAttack;
    [Authored] private ExitTunnelAction2? m_ExitTunnelAction;
    private Vector3 m_LastPosition;
    private float m_Timer = -1;

    public override bool IsPassiveDone() => m_Timer < 0;

    protected override void OnBegin()
    {
        m_Timer = m_Duration;
        m_LastPosition = m_Unit.GetPosition();
        SetUnderground(true);
    }

    protected override void OnUpdate()
    {
        m_Timer -= Time.Step;
        m_Unit.GetUI()?.SetSkillPercentage(m_Timer / m_Duration);
        m_Unit.GetAnimator()?.SetBool(s_TunnelMove, Util.SqrDistanceXZ(m_LastPosition, m_Unit.GetPosition()) > Util.EPSILON);
        m_LastPosition = m_Unit.GetPosition();
    }

    protected override void OnEnd()
    {
        m_Timer = -1;
        m_Unit.GetUI()?.SetSkillPercentage(0);
        SetUnderground(false);

        // On a walk that was ordered it would climb out only on arrival.
        Allow(m_ExitTunnelAction, m_Unit.GetCurrentAction() is not GoToAction2);

        // Left allowed, the scheduler would send the unit down again at once.
        SetAllowed(false);
    }

    private void SetUnderground(bool isUnderground)
    {
        m_Unit.GetTargetable().SetTargetable(!isUnderground);
        m_Unit.GetAnimator()?.SetBool(s_Tunneling, isUnderground);
        m_Unit.GetAnimator()?.SetBool(s_TunnelMove, false);
        m_Unit.Get<ShadowCaster>()?.Enabled = !isUnderground;
        m_Unit.GetPathing()?.SetUnderground(isUnderground);
        (m_Unit.GetTargeting() as AttackerTargetingSO)?.m_StructuresOnly = isUnderground;
        if (m_EMPAttack == null)
            return;

        Allow(m_EMPAttack, isUnderground);
        Allow(m_BaseAttack, !isUnderground);
    }

    private void Allow(Action2? source, bool allowed) => m_Unit.GetProcessor().GetProcessFromSource<Action2>(source)?.SetAllowed(allowed);
}
