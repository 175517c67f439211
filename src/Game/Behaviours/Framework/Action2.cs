namespace Ironvale.Game;

/// <summary>An exclusive behaviour: a unit runs at most one action at a time.</summary>
public abstract class Action2 : UnitProcess
{
    public static readonly int IDLE_HASH = NameId.Of("Idle");

    /// <summary>The animator trigger that plays this action; empty for an action without an animation.</summary>
    [Authored, AnimatorState] protected string m_StateName = "";

    /// <summary>The target the action began with. It may have been destroyed since.</summary>
    protected Unit? m_Target;
    protected Animator? m_Animator;
    protected int m_StateHash;

    /// <summary>The priority a rival has to exceed while <see cref="CanSwitchAction"/> is true.</summary>
    public virtual Priority SwitchPriority => Priority.Lowest;

    /// <summary>Whether the unit may change its target while this action runs.</summary>
    public virtual bool AllowTargeting => false;

    /// <summary>Whether a request may replace this action.</summary>
    public virtual bool AllowInterrupts => true;

    /// <summary>How far the unit must stay from a target; ignored unless positive.</summary>
    public virtual float MinEngageDistance => -1;

    public string GetStateName() => m_StateName;

    public Unit? GetTarget() => m_Target.Exists() ? m_Target : null;

    public Animator? GetAnimator() => m_Animator;

    public int GetStateHash() => m_StateHash;

    public Priority GetSwitchPriority() => SwitchPriority;

    /// <summary>The size that effects take from the action.</summary>
    public virtual Vector3 GetExtents() => Vector3.One;

    /// <summary>Called when the running action is requested again; true keeps it running instead of restarting it.</summary>
    public virtual bool RefreshAction() => false;

    public virtual bool CanDoAction(Unit? target) => true;

    public virtual bool IsActionDone() => true;

    /// <summary>Whether a request for another action of the same priority may replace this one.</summary>
    public virtual bool YieldsTo(Action2 rival) => false;

    /// <summary>Whether the scheduler may replace the running action on its own.</summary>
    public virtual bool CanSwitchAction() => false;

    /// <summary>Requests that the unit's scheduler run this action at its next step.</summary>
    public bool Request()
    {
        if (m_Unit.Exists())
            return m_Unit.RequestAction(this);
        Log.Error($"{Name} ActionBehaviour.ForceStart() Unit is null");
        return false;
    }

    /// <summary>Ignored unless the unit's animator has a parameter of that name.</summary>
    public void SetState(string stateName)
    {
        int hash = NameId.Of(stateName);
        if (m_Animator?.HasParameter(hash) == true)
        {
            m_StateName = stateName;
            m_StateHash = hash;
        }
    }

    public bool BeginAction(Unit? target)
    {
        m_Target = target;
        SetActive(true);
        SwapTriggers(IDLE_HASH, m_StateHash);
        OnBegin();
        return true;
    }

    /// <returns>True while the action keeps running.</returns>
    public bool UpdateAction()
    {
        if (!IsActive)
            return false;
        OnUpdate();
        if (!IsActionDone())
            return true;
        EndAction();
        return false;
    }

    public void EndAction()
    {
        if (!IsActive)
            return;
        SetActive(false);
        SwapTriggers(m_StateHash, IDLE_HASH);
        OnEnd();
    }

    public void Reset()
    {
        EndAction();
        OnReset();
    }

    protected override void OnInitialize()
    {
        m_Animator = m_Unit.GetAnimator();
        m_StateHash = NameId.Of(m_StateName);
    }

    protected virtual void OnBegin()
    {
    }

    protected virtual void OnUpdate()
    {
    }

    protected virtual void OnEnd()
    {
    }

    protected virtual void OnReset()
    {
    }

    protected virtual Unit? GetLivingTarget() => GetTarget() is { } target && !target.GetHealth().IsDead() ? target : null;

    /// <summary>Turns the unit on the ground plane towards the action's target; a speed of 0 or less does not turn it.</summary>
    protected void TurnToTarget(float degreesPerSecond)
    {
        if (degreesPerSecond <= 0 || GetTarget() is not { } target)
            return;
        Quaternion facing = Util.XZLookRotation(target.GetPosition() - m_Unit.GetPosition());
        m_Transform.Rotation = Maths.Turn(m_Transform.Rotation, facing, degreesPerSecond * Time.Step);
    }

    private void SetActive(bool active)
    {
        IsActive = active;
        m_Unit.GetProcessor().OnActionSwitched();
    }

    private void SwapTriggers(int reset, int set)
    {
        if (m_StateName.Length == 0)
            return;
        m_Animator?.Reset(reset);
        m_Animator?.Set(set);
    }
}
