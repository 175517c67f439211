namespace Ironvale.Game;

/// <summary>Keeps up a unit's disguise until it opens fire. Both attacks must be listed before this passive.</summary>
public class InfiltratePassive2 : Passive2
{
    private static readonly NameHash s_Idle = "Idle";
    private static readonly NameHash s_Move = "Move";

    /// <summary>An opening attack, used once instead of the normal one.</summary>
    [Authored] private SpecialAttackAction2? m_RevealAction;
    [Authored] private AttackAction2? m_AttackAction;
    [Authored] private Template? m_RevealFX;
    private SpecialAttackAction2? m_RevealActionHolder;
    private AttackAction2? m_AttackActionHolder;
    private Animator? m_DecoyAnimator;
    private bool m_IsDisguised = true;
    private bool m_IsMoving;

    public override bool CanBeginPassive() => m_IsDisguised;

    public override bool IsPassiveDone() => !m_IsDisguised;

    public void SetDisguiseAnimator(Animator animator) => m_DecoyAnimator = animator;

    public void ResetWait()
    {
        m_Unit.GetTargeting()?.SetWaitForCommand(true);
        m_Unit.GetTargeting()?.GetPriorities().ClearAllTargetPriorities(PriorityTarget.Weight.None);
    }

    /// <summary>
    /// Reveals the unit when it attacks. After a move order it holds its fire until it or the squad's leader is given a target, or until
    /// others of the squad fight.
    /// </summary>
    public void CheckDisguise()
    {
        if (m_Unit.GetCurrentAction()?.GetType() is not { } current || m_Unit.GetTargeting() is not { } targeting)
            return;

        if (current == m_AttackAction?.GetType() || current == m_RevealAction?.GetType())
        {
            Reveal();
            return;
        }

        if (targeting is AttackerTargetingSO attacker && (attacker.IsLeaderOrderedToAttack() || attacker.IsSquadFighting()))
            targeting.SetWaitForCommand(false);
        (m_RevealActionHolder ?? (Action2?)m_AttackActionHolder)?.SetAllowed(!targeting.GetWaitForCommand());
        if (current != typeof(GoToAction2))
            return;

        // With a target it would walk back from where it was sent.
        targeting.ClearTarget();
        targeting.SetWaitForCommand(true);
    }

    public void Reveal()
    {
        if (!m_IsDisguised)
            return;

        m_IsDisguised = false;
        m_AttackActionHolder?.SetAllowed(true);
        m_Unit.GetTargetable().SetTargetable(true);
        m_DecoyAnimator?.Object.Active = false;
        Util.SetVisible(GetObject(), true);
        FXManager.Spawn(m_RevealFX, m_Transform, child: false, autoLifetime: true, m_Unit);
    }

    protected override void OnInitialize()
    {
        if (m_RevealAction != null)
            m_RevealActionHolder = HoldBack(m_RevealAction, "a Reveal");
        m_AttackActionHolder = HoldBack(m_AttackAction, "an Attack");
    }

    protected override void OnUpdate()
    {
        if (m_DecoyAnimator == null || !m_IsDisguised)
            return;

        MirrorWalk(m_DecoyAnimator);
        CheckDisguise();
    }

    protected override void OnEnd() => Reveal();

    private T? HoldBack<T>(T? source, string role) where T : Action2
    {
        if (m_Unit.GetProcessor().GetProcessFromSource<T>(source) is { } own)
        {
            own.SetAllowed(false);
            return own;
        }

        Log.Error($"Error! InfiltratePassive is looking for {role} action that is missing on the unit. "
            + "Make sure that there is a corresponding action attached to the unit as is loaded in the scriptable object.");
        SetAllowed(false);
        return null;
    }

    private void MirrorWalk(Animator disguise)
    {
        NameHash next = m_IsMoving ? s_Idle : s_Move;
        if (m_Unit.GetAnimator()?.Current().Hash != next.Value)
            return;

        disguise.Set(next);
        m_IsMoving = !m_IsMoving;
    }
}
