namespace Ironvale.Game;

/// <summary>Keeps a unit from acting for a while; its passives keep running.</summary>
public class StunAction2 : CCAction2
{
    /// <summary>Seconds; 0 or less lasts until something ends it.</summary>
    public float m_Duration;

    [Authored] private bool m_AffectsBuildings = true;
    [Authored] private bool m_AffectsUnits = true;

    /// <summary>Seconds after it in which the unit can't get it again, so that it can strike back at several attackers.</summary>
    [Authored] private float m_Recovery;
    [Authored] private FXStatusData? m_StatusFX;

    private FXStatusData? m_StatusFXInstance;
    private float m_Timer = -1;
    private bool m_EndAction;
    private double m_RecoveredAt;

    public override Priority ActionPriority => Priority.Stun;

    /// <summary>A requested stun has yet to start its timer.</summary>
    private float SecondsLeft => IsActive ? m_Timer : m_Duration;

    public void TuneStunDurationSec(float seconds) => m_Duration = seconds;

    public void TuneMeleeStunSec(float seconds) => m_Duration = seconds;

    public void TuneEMPDurationSec(float seconds) => m_Duration = seconds;

    /// <summary>Ends the stun at its next update.</summary>
    public void EndTimer() => m_EndAction = true;

    public override bool CanDoAction(Unit? target)
    {
        if (!(BraskUtil.IsBuilding(m_Unit) ? m_AffectsBuildings : m_AffectsUnits) || Time.Now < m_RecoveredAt)
            return false;
        if (base.CanDoAction(target))
            return true;
        SetAllowed(false);
        return false;
    }

    /// <summary>
    /// Two stuns hold until the later of their ends. The same one never renews itself, or steady blows would hold a unit for ever, and no sleep
    /// replaces a stun, because the next hit would end it.
    /// </summary>
    public override bool YieldsTo(Action2 rival) =>
        rival is StunAction2 stun and not SleepAction2 && stun != this && m_Duration > 0 && stun.m_Duration > SecondsLeft;

    public override bool IsActionDone() => (m_Timer < 0 && m_Duration > 0) || m_EndAction;

    public override bool RefreshAction()
    {
        RestartTimer();
        m_StatusFXInstance?.RefreshFX(m_Unit);
        return true;
    }

    protected override void OnBegin()
    {
        RestartTimer();
        if (m_Duration <= 0 || !m_StatusFX.Exists())
            return;
        m_StatusFXInstance ??= World.Copy(m_StatusFX);
        m_StatusFXInstance.StartFX(m_Unit);
    }

    protected override void OnUpdate() => m_Timer -= Time.Step;

    protected override void OnEnd()
    {
        m_RecoveredAt = Time.Now + m_Recovery;
        m_StatusFXInstance?.StopFX(m_Unit);
    }

    private void RestartTimer()
    {
        m_EndAction = false;
        m_Timer = m_Duration;
    }
}
