namespace Ironvale.Game;

/// <summary>Slows or hastens a unit's movement, attacks and animation for a while.</summary>
public class ScaleSpeedPassive2 : CCPassive2
{
    /// <summary>The factor on both speeds.</summary>
    public float m_SpeedBonus = 2;

    private int m_SpeedScaleID;

    public void TuneSuppressSlowPercent(float factor) => m_SpeedBonus = factor;

    public void TuneRageSpeedPercent(float factor) => m_SpeedBonus = factor;

    public void TuneAreaSlowSpeedPercent(float factor) => m_SpeedBonus = factor;

    protected override void OnBegin()
    {
        base.OnBegin();
        m_SpeedScaleID = m_Unit.GetSpeedScale().ScaleSpeed(m_SpeedBonus, scaleAnimation: true);
    }

    protected override void OnEnd()
    {
        base.OnEnd();
        m_Unit.GetSpeedScale().RemoveSpeed(m_SpeedScaleID);
    }
}
