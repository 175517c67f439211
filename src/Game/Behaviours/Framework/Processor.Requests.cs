using Priority = Ironvale.Game.UnitProcess.Priority;

namespace Ironvale.Game;

// Requests, pushes and resets: how hits, spells and other behaviours steer the scheduler.
public sealed partial class Processor
{
    /// <summary>Requests one of the unit's own actions for the next step, replacing any earlier request.</summary>
    public bool RequestAction(Action2? action)
    {
        if (action == null || !CanInterruptCurrentAction(action))
            return false;

        int index = m_Actions.IndexOf(action);
        if (index < 0)
        {
            Log.Error($"{m_Unit.Name} Unit.RequestAction() Trying to force invalid action {action.Name}");
            return false;
        }

        m_RequestedAction = index;
        m_RequestTick = Time.Tick;
        return true;
    }

    /// <returns>The first action of exactly this class whose request was accepted.</returns>
    public T? RequestAction<T>() where T : Action2
    {
        foreach (Action2 action in m_Actions)
        {
            if (action.GetType() == typeof(T) && RequestAction(action))
                return (T)action;
        }

        return null;
    }

    public bool RequestPassive(Passive2? passive)
    {
        if (passive == null || !CanProcessPlayWithCurrentAction(passive))
            return false;
        m_RequestedPassives.Add(passive);
        m_PassiveRequestTick = Time.Tick;
        return true;
    }

    /// <returns>Whether the passive is one of the unit's own, whatever became of the request.</returns>
    public bool StartPassive(Passive2? passive)
    {
        if (passive == null || !m_Passives.Contains(passive))
            return false;
        RequestPassive(passive);
        return true;
    }

    /// <summary>Gives the unit an action that it may not have yet, and requests it.</summary>
    /// <returns>The unit's own copy, requested or not.</returns>
    public Action2? PushAction(Action2? pushed)
    {
        if (pushed == null)
            return null;
        Action2 own = FindOrAdd(pushed);
        if (own.CanDoAction(m_Unit.GetTarget()))
            RequestAction(own);
        return own;
    }

    /// <summary>Gives the unit a passive that it may not have yet, and requests it.</summary>
    /// <returns>The unit's own copy, requested or not.</returns>
    public Passive2? PushPassive(Passive2? pushed)
    {
        if (pushed == null)
            return null;
        Passive2 own = FindOrAdd(pushed);
        if (own.CanBeginPassive())
            RequestPassive(own);
        return own;
    }

    /// <summary>Whether a push could take effect now. Leaves an idle copy of the behaviour on the unit.</summary>
    public bool CanPushProcess(UnitProcess pushed) => pushed.IsAllowed || FindOrAdd(pushed) switch
    {
        Passive2 passive => passive.CanBeginPassive() && CanProcessPlayWithCurrentAction(passive),
        Action2 action => action.CanDoAction(m_Unit.GetTarget()) && CanInterruptCurrentAction(action),
        _ => true,
    };

    /// <summary>Resets every action of this priority or lower at the next step.</summary>
    public void ResetAI(Priority priority)
    {
        m_InterruptAI = true;
        m_InterruptPriority = priority;
        if (GetRequestedAction() is { AllowInterrupts: true } requested && requested.GetPriority() <= priority)
            ClearRequestedAction();
    }

    public bool CanInterruptCurrentAction(Action2 action)
    {
        if (GetPendingAction() is not { } pending)
            return true;
        if (!pending.AllowInterrupts)
            return false;
        if (pending.GetPriority() < action.GetPriority() || pending.YieldsTo(action))
            return true;

        // No warning: an order to a stunned unit, or a second stun, is part of any battle.
        Log.Info($"{m_Unit.Name} Unit.CanInterruptCurrentAction() {action.GetType().Name} <= {pending.GetType().Name}");
        return false;
    }

    public bool CanProcessPlayWithCurrentAction(Passive2 passive)
    {
        if (GetPendingAction() is not { } pending || passive.GetPriority() >= pending.GetPriority())
            return true;
        Log.Info($"{m_Unit.Name} Unit.CanInterruptCurrentAction() {(int)passive.GetPriority()} < {pending.GetType().Name}");
        return false;
    }

    /// <summary>Sets a floor below which no behaviour may begin.</summary>
    public void SetDisallowedPriority(Priority priority) => m_DisallowedPriority = priority;

    public void ClearDisallowedPriority() => m_DisallowedPriority = Priority.None;

    public void ClearRequestedAction() => m_RequestedAction = NO_REQUEST;

    /// <summary>A unit holds at most one copy per source asset and tuning, however often it is pushed.</summary>
    private T FindOrAdd<T>(T pushed) where T : UnitProcess
    {
        if (FindProcess<T>(pushed) is { } known)
        {
            known.OnPushedAgain(pushed);
            return known;
        }

        T copy = World.Copy(pushed);
        copy.OnInstantiate(pushed.GetSource()!, pushed.GetTunableHandle());
        Add(copy, UnitProcess.PUSHED_INDEX);
        return copy;
    }
}
