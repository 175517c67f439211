/*
 * Runs a concealment as a passive and plays a status effect while the unit is hidden. Begin,
 * refresh, update and end go straight to the concealment, which calls back OnStealth and OnReveal
 * at each change. A temporary reveal therefore stops the effect, and hiding again restarts it.
 */
namespace Ironvale.Game;

/// <summary>Hides a unit from its enemies for a while; it keeps moving and fighting.</summary>
public class StealthPassive2 : Passive2, StealthManager.IClient
{
    private readonly Concealment m_Concealment;

    /// <summary>Seconds; 0 never ends by time.</summary>
    [Authored] private float m_Duration = 10;
    [Authored] private FXStatusData? m_StatusFX;

    private FXStatusData? m_StatusFXInstance;

    public StealthPassive2() => m_Concealment = new Concealment(this, OnStealth, OnReveal);

    public void TuneSmokeDurationSec(float seconds) => m_Duration = seconds;

    public void TuneDuration(float seconds) => m_Duration = seconds;

    public int GetInstanceID() => Id;

    public bool IsRevealed() => m_Concealment.IsRevealed;

    public void Reveal(float revealDuration) => m_Concealment.Reveal(revealDuration);

    public override bool IsPassiveDone() => m_Concealment.HasRunOut(m_Duration);

    protected override void WhenDisabled() => StealthManager.Remove(this);

    protected override void OnBegin() => m_Concealment.Begin(m_Duration);

    /// <summary>
    /// Only the timer starts over; a running reveal keeps its own.
    /// </summary>
    protected override void OnRefresh() => m_Concealment.Restart(m_Duration);

    protected override void OnUpdate() => m_Concealment.Update();

    protected override void OnEnd()
    {
        m_Concealment.End();
        SetAllowed(false);
    }

    protected virtual void OnStealth()
    {
        // Copied at the first hiding and reused, so StopFX reaches the instance that StartFX
        // started.
        if (m_StatusFX.Exists())
            m_StatusFXInstance ??= World.Copy(m_StatusFX);
        m_StatusFXInstance?.StartFX(m_Unit);
    }

    protected virtual void OnReveal() => m_StatusFXInstance?.StopFX(m_Unit);
}
