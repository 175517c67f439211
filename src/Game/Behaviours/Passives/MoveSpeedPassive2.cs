/*
 * Adds a speed scale, an effect and an animator flag in OnBegin and takes all three away in OnEnd.
 * Between them OnUpdate runs a timer down, and IsPassiveDone reports the end once it falls below
 * zero.
 */
namespace Ironvale.Game;

/// <summary>Makes its unit move faster for a while.</summary>
public class MoveSpeedPassive2 : Passive2
{
    /// <summary>Seconds; 0 or less is endless.</summary>
    public float t_Duration = 5;

    [Authored] private float m_SpeedBonus = 2;
    [Authored] private Template? m_EffectPrefab;

    /// <summary>An animator flag that selects a run. Without one, the walk plays faster.</summary>
    [Authored] private string m_AnimatorParameter = "";
    private FXInstance? m_Effect;
    private int m_SpeedScaleID;
    private float m_Timer = -1;

    public void TuneSpeedIncreasePercent(float factor) => m_SpeedBonus = factor;

    /// <summary>
    /// The duration is tested first because the timer also falls below zero when the passive is
    /// endless.
    /// </summary>
    public override bool IsPassiveDone() => t_Duration > 0 && m_Timer < 0;

    protected override void OnBegin()
    {
        m_Timer = t_Duration;
        m_Effect = FXManager.Spawn(m_EffectPrefab, m_Unit.GetRootTransform(), child: true, autoLifetime: false, m_Unit);
        m_Unit.GetAnimator()?.SetBool(m_AnimatorParameter, true);
        // With a flag set, the run animation stands for the speed, so the playback isn't scaled as
        // well. OnEnd needs the ID to remove this scale.
        m_SpeedScaleID = m_Unit.GetSpeedScale().ScaleMoveSpeed(m_SpeedBonus, scaleAnimation: m_AnimatorParameter.Length == 0);
    }

    /// <summary>
    /// A refresh only restarts the time and adds no second scale: 5 seconds refreshed after 3 last
    /// 8 in all, at the same speed.
    /// </summary>
    protected override void OnRefresh() => m_Timer = t_Duration;

    protected override void OnUpdate() => m_Timer -= Time.Step;

    protected override void OnEnd()
    {
        m_Effect?.Stop(kill: false);
        m_Effect = null;
        m_Unit.GetAnimator()?.SetBool(m_AnimatorParameter, false);
        m_Unit.GetSpeedScale().RemoveSpeed(m_SpeedScaleID);
    }
}
