namespace Ironvale.Game;

/// <summary>Hides a unit from its enemies for a while; it does nothing else meanwhile.</summary>
public class StealthAction2 : Action2, StealthManager.IClient
{
    /// <summary>Seconds; 0 never ends by time.</summary>
    public float t_Duration = 10;

    private readonly Concealment m_Concealment;

    /// <summary>
    /// Above 0 the unit hides only after this many seconds without a target, and comes out for the next one.
    /// Otherwise it would also hide between two shots.
    /// </summary>
    [Authored] private float m_IdleDelay;

    private float m_IdleTimer;

    public StealthAction2() => m_Concealment = new Concealment(this, OnStealth, OnReveal);

    public override bool AllowTargeting => m_IdleDelay > 0;

    private bool IsIdle => m_IdleTimer >= m_IdleDelay;

    public int GetInstanceID() => Id;

    public bool IsRevealed() => m_Concealment.IsRevealed;

    public void Reveal(float revealDuration) => m_Concealment.Reveal(revealDuration);

    public override bool RefreshAction()
    {
        m_Concealment.Restart(t_Duration);
        return true;
    }

    public override bool CanDoAction(Unit? target) => IsIdle;

    public override bool IsActionDone() => m_Concealment.HasRunOut(t_Duration) || (!IsIdle && !Modes.InReplay);

    public override void Update()
    {
        bool hasTarget = m_Unit.GetTarget() is { } target && BraskUtil.IsValidTarget(target);
        m_IdleTimer = hasTarget ? 0 : m_IdleTimer + Time.Step;
    }

    protected override void WhenDisabled() => StealthManager.Remove(this);

    protected override void OnBegin() => m_Concealment.Begin(t_Duration);

    protected override void OnUpdate() => m_Concealment.Update();

    protected override void OnEnd() => m_Concealment.End();

    protected virtual void OnStealth()
    {
    }

    protected virtual void OnReveal()
    {
    }
}
