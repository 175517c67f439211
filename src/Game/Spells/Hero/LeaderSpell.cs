namespace Ironvale.Game;

/// <summary>
/// Base of the hero's spells. They work only while the hero lives, and their effect starts on the event of the hero's cast animation.
/// </summary>
public abstract class LeaderSpell : BaseSpell, ISpellTargeting
{
    /// <summary>A replay drops the request for the cast behaviour, and starts it from the log within this many ticks.</summary>
    private const int REPLAY_ACTION_TICKS = 12;

    /// <summary>The hero's cast behaviour; without one the effect starts with the cast.</summary>
    [Authored] private LeaderAction2? m_LeaderAction;

    private LeaderAction2? m_WaitForAction;
    private long m_CastTick;

    /// <summary>Taken at the cast.</summary>
    protected List<Unit> Targets { get; } = new(10);

    protected Unit? Leader { get; private set; }

    protected bool SpellStarted { get; private set; }

    protected bool IsLeaderAlive => Leader.Exists() && !Leader.GetHealth().IsDead();

    /// <summary>Such a spell needs no targets in a replay, where they may stand a step away from where they stood in the battle.</summary>
    private bool SummonsUnit => this is IUnitDependency;

    /// <summary>An empty list refuses the cast.</summary>
    public abstract List<Unit> GetTargets(Vector3 position);

    public override bool OnCooldown() => UnitManager.Get()?.GetLeader() == null || base.OnCooldown();

    public void StartLeaderSpell(bool animationFinished)
    {
        if (SpellStarted)
            return;
        m_WaitForAction = null;
        SpellStarted = true;
        ReplaceFallenTargets();
        OnStartLeaderSpell(animationFinished);
    }

    public void AnimatorEvent(int eventIndex, int count) => StartLeaderSpell(animationFinished: true);

    public bool IsAnimationInProgress() => m_WaitForAction.Exists() && m_WaitForAction.IsActive;

    /// <summary>Requests the hero's copy of the cast behaviour; null when the hero has none or refuses.</summary>
    public LeaderAction2? DoAnimation()
    {
        if (m_LeaderAction == null || Leader?.GetProcessor().GetProcessFromSource<LeaderAction2>(m_LeaderAction) is not { } action || !action.Request())
            return null;

        // Only now: while the hero casts his other spell, its effect still waits for the animation.
        action.SetSpell(this);
        return action;
    }

    /// <summary>Shows an effect at the cast point, turned away from the hero.</summary>
    protected FXInstance? ShowFacingAway(Template? effect, bool autoLifetime) =>
        FXManager.Spawn(effect, Transform.Position, Util.XZLookRotation(Transform.Position - Leader!.GetPosition()), Transform, autoLifetime, this);

    protected override bool IsSpellDone() => !IsLeaderAlive || (SpellStarted && base.IsSpellDone());

    protected override bool OnBegin()
    {
        SpellStarted = false;
        Leader = UnitManager.Get()?.GetLeader();
        if (Leader == null)
            return false;
        List<Unit> targets = GetTargets(Transform.Position);
        if (targets.Count == 0 && !(SummonsUnit && Modes.InReplay))
            return false;
        Targets.Clear();
        Targets.AddRange(targets);
        m_CastTick = Time.Tick;
        m_WaitForAction = DoAnimation();
        if (m_WaitForAction == null)
            StartLeaderSpell(animationFinished: false);
        return true;
    }

    protected override void OnUpdate()
    {
        if (!IsLeaderAlive)
            return;
        base.OnUpdate();
        if (m_WaitForAction != null && !IsAnimationInProgress() && !IsActionPending())
            StartLeaderSpell(animationFinished: false);
        if (SpellStarted)
            OnLeaderSpellUpdate();
    }

    /// <summary>The effect starts here; <paramref name="animationFinished"/> is true when the animation event started it.</summary>
    protected virtual void OnStartLeaderSpell(bool animationFinished)
    {
    }

    protected virtual void OnLeaderSpellUpdate()
    {
    }

    /// <summary>A hero who dies during the cast may have summoned just in time in the battle, and not in its replay.</summary>
    protected bool IsSummonMissing() => !SpellStarted && UnitManager.Get()!.FindMissingSummon([GetUnitID()], Transform.Position) != null;

    /// <summary>For a shot that has lost its target.</summary>
    protected Unit TakeNextTarget()
    {
        ReplaceFallenTargets();
        return Targets[0];
    }

    /// <summary>Others often fell the target while the hero is aiming.</summary>
    private void ReplaceFallenTargets()
    {
        if (Targets.Exists(static target => target.Exists() && BraskUtil.IsValidTarget(target)) || GetTargets(Transform.Position) is not [_, ..] others)
            return;
        Targets.Clear();
        Targets.AddRange(others);
    }

    private bool IsActionPending() => Modes.InReplay
        ? Time.Tick - m_CastTick < REPLAY_ACTION_TICKS
        : Leader!.GetProcessor().GetRequestedAction() == m_WaitForAction;
}
