namespace Ironvale.Game;

/// <summary>
/// The hero's cast: turns towards the cast point, plays the animation and starts the spell on its first event.
/// Author it as not allowed, so that it runs only when a spell requests it.
/// </summary>
public class LeaderAction2 : AnimatorAction2
{
    private LeaderSpell? m_Spell;
    private float m_Timer = -1;

    [Authored] private float m_TimeToFaceTarget = .25f;

    /// <summary>Keeps the hero in this action for as long as the spell is active.</summary>
    [Authored] private bool m_DurationFromSpell;

    public void SetSpell(LeaderSpell spell) => m_Spell = spell;

    public override Priority ActionPriority => Priority.Spell;

    public override Priority SwitchPriority => Priority.Spell;

    public override bool AllowInterrupts => false;

    public override bool CanDoAction(Unit? target) => m_Spell.Exists();

    public override bool IsActionDone() => base.IsActionDone() && !(m_DurationFromSpell && m_Spell.Exists() && m_Spell.IsActive());

    public override bool CanSwitchAction() => true;

    protected override void OnBegin()
    {
        m_Timer = m_TimeToFaceTarget;
        base.OnBegin();
    }

    protected override void OnUpdate()
    {
        base.OnUpdate();
        if (m_Timer <= 0)
            return;
        m_Timer -= Time.Step;
        if (!m_Spell.Exists() || GetUnit() is not { } unit)
            return;
        Vector3 toSpell = (m_Spell.Transform.Position - unit.GetPosition()) with { Y = 0 };
        if (!Util.IsVectorZero(toSpell))
            unit.GetTransform().Rotation = Maths.Blend(Util.XZLookRotation(toSpell), unit.GetRotation(), m_Timer / m_TimeToFaceTarget);
    }

    protected override void OnAnimatorEvent(int eventCount, int totalEvents) => m_Spell?.StartLeaderSpell(animationFinished: true);
}
