namespace Ironvale.Game;

/// <summary>A passive that lasts for a duration and shows a status effect meanwhile. Applying it again restarts the duration.</summary>
public class TimedPassive2 : Passive2
{
    /// <summary>Seconds; 0 or less never ends by time.</summary>
    public float m_Duration = 5;

    protected float m_Timer = -1;

    [Authored] private FXStatusData? m_StatusFX;

    private FXStatusData? m_StatusFXInstance;

    public override bool IsPassiveDone() => m_Timer < 0 && m_Duration > 0;

    protected override void OnBegin()
    {
        if (m_StatusFX.Exists())
            m_StatusFXInstance ??= World.Copy(m_StatusFX);
        m_StatusFXInstance?.StartFX(m_Unit);
        m_Timer = m_Duration;
    }

    protected override void OnRefresh()
    {
        m_StatusFXInstance?.RefreshFX(m_Unit);
        m_Timer = m_Duration;
    }

    protected override void OnUpdate() => m_Timer -= Time.Step;

    protected override void OnEnd() => m_StatusFXInstance?.StopFX(m_Unit);
}
