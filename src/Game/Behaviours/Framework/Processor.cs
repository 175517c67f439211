/*
 * Steps a unit's actions and passives in a fixed order: resets and requests come first, then the
 * running action is advanced, replaced or followed up, and passives are stepped last, against the
 * priority that action leaves. Requests and resets are only noted when made and wait for the next
 * step. Initialize has to run first, because it sets the unit and fills the lists. In a replay the
 * choice by priority is switched off, and ReplayProcess begins the recorded behaviours through the
 * same StartAction.
 */
using Priority = Ironvale.Game.UnitProcess.Priority;

namespace Ironvale.Game;

/// <summary>A unit's behaviour scheduler: each frame it decides which action runs, then advances the passives.</summary>
public sealed partial class Processor
{
    /// <summary>
    /// Negative, because 0 is already the index of the first action.
    /// </summary>
    private const int NO_REQUEST = -1;

    private readonly List<Action2> m_Actions = [];
    private readonly List<Passive2> m_Passives = [];
    private readonly List<UnitProcess> m_Processes = [];

    /// <summary>Those that override <see cref="UnitProcess.LateUpdate"/>; most don't.</summary>
    private readonly List<UnitProcess> m_LateProcesses = [];
    /// <summary>
    /// The same passive may be listed twice; the second entry then refreshes it.
    /// </summary>
    private readonly List<Passive2> m_RequestedPassives = [];
    private readonly List<IPreHitReciever> m_PreHitProcesses = [];
    private Unit m_Unit = null!;
    private Action2? m_CurrentAction;
    /// <summary>
    /// While this is set, m_CurrentAction is stale and GetCurrentAction searches again.
    /// </summary>
    private bool m_HasSwitchedAction;
    private int m_RequestedAction = NO_REQUEST;
    /// <summary>
    /// Read by ReplayProcess to tell requests of earlier ticks from those made in the present one.
    /// </summary>
    private long m_RequestTick, m_PassiveRequestTick;
    private bool m_InterruptAI;
    private Priority m_InterruptPriority;
    private Priority m_DisallowedPriority = Priority.None;

    /// <summary>Null during a replay, which must not record itself.</summary>
    private static RecordManager? Recorder => Modes.InReplay ? null : RecordManager.Instance;

    public void Initialize(Unit unit, ProcessCollection collection)
    {
        m_Unit = unit;
        collection.Instantiate(unit.GetTunableHandle()!);
        for (int i = 0; i < collection.Count; i++)
        {
            // A null entry still uses up its index, so with entry 1 missing the third behaviour
            // keeps index 2 and recorded ids still match.
            if (collection[i] is { } process)
                Add(process, i);
            else
                Log.Error($"{unit.Name} Processor.Initialize() Null process in collection");
        }
    }

    public void Update()
    {
        // The action goes first, since its priority sets the floor for the passives of this frame.
        UpdateAction();
        UpdatePassives();
    }

    public void LateUpdate()
    {
        // Reads the count anew each time, so a behaviour added during the loop cannot break it and
        // is reached in the same pass.
        for (int i = 0; i < m_LateProcesses.Count; i++)
            m_LateProcesses[i].LateUpdate();
    }

    public void OnDestroy()
    {
        foreach (UnitProcess process in m_Processes)
            World.Destroy(process);
        m_Actions.Clear();
        // Without this, GetCurrentAction could still return a destroyed action from its cache.
        OnActionSwitched();
        m_Passives.Clear();
        m_Processes.Clear();
        m_LateProcesses.Clear();
        ClearRequestedAction();
    }

    /// <summary>One of the unit's actions has begun or ended.</summary>
    public void OnActionSwitched() => m_HasSwitchedAction = true;

    public void OnPreHit(Hit hit)
    {
        GetProcesses(m_PreHitProcesses, active: true);
        SortByHitPriority(m_PreHitProcesses);

        // Indexed, because a receiver may hit its own unit and so refill the list.
        for (int i = 0; i < m_PreHitProcesses.Count; i++)
            m_PreHitProcesses[i].OnPreHit(hit);
    }

    /// <summary>Starts a recorded behaviour without any test; a negative index ends the current action.</summary>
    public void ReplayProcess(int processID, Unit? target)
    {
        UnitProcess? process = processID < 0 ? null : FindProcess(processID);

        // The battle served earlier requests and resets before this, but the long frames of a fast replay have yet to do so.
        if (process is not Passive2)
        {
            // A request from tick 10 is served by a replay call at tick 12; one made at tick 12
            // stays for the next step.
            if (m_PassiveRequestTick < Time.Tick)
                BeginRequestedPassives(FindPassiveFloor());
            ApplyPendingReset();
            if (m_RequestTick < Time.Tick)
                ClearRequestedAction();
        }

        if (processID < 0)
        {
            EndCurrentAction();
            return;
        }

        if (process is Action2 && target != null)
            m_Unit.ReplayTarget(target);
        // The guards do the starting. A case is entered only when its start fails, and success
        // falls through the switch without a warning.
        switch (process)
        {
            case null:
                Log.Warning($"{m_Unit.Name} Processor.ReplayProcess() Could not find process ID {processID}");
                break;
            case Action2 action when !StartAction(action, target):
                Log.Warning($"{m_Unit.Name} Processor.ReplayProcess() Could not begin action {action.Name}");
                break;
            case Passive2 passive when !passive.BeginPassive():
                Log.Warning($"{m_Unit.Name} Processor.ReplayProcess() Could not begin passive {passive.Name}");
                break;
        }
    }

    private static Priority Max(Priority a, Priority b) => a > b ? a : b;

    /// <summary>Collection behaviours are started by the replay itself; only pushed ones still follow requests.</summary>
    private static bool IsStartedByReplay(UnitProcess process) => process.GetIndex() >= 0 && Modes.InReplay;

    /// <summary>An insertion sort: stable, and free of allocations.</summary>
    private static void SortByHitPriority(List<IPreHitReciever> receivers)
    {
        for (int i = 1; i < receivers.Count; i++)
        {
            // Stops at an equal neighbour: priorities 5, 2, 5 become 2, 5, 5 with the first 5
            // still ahead of the other.
            for (int j = i; j > 0 && receivers[j].HitPriority < receivers[j - 1].HitPriority; j--)
                (receivers[j], receivers[j - 1]) = (receivers[j - 1], receivers[j]);
        }
    }

    private void Add(UnitProcess process, int index)
    {
        if (process is Action2 action)
            m_Actions.Add(action);
        else if (process is Passive2 passive)
            m_Passives.Add(passive);
        if (process is Action2 or Passive2)
            m_Processes.Add(process);
        // Reflection returns the most derived override, so a declaring type of UnitProcess means
        // that no subclass replaced the method.
        if (process.GetType().GetMethod(nameof(UnitProcess.LateUpdate), [])!.DeclaringType != typeof(UnitProcess))
            m_LateProcesses.Add(process);
        // Comes after the lists are filled, so look-ups made during initialization already find
        // the behaviour.
        process.Initialize(m_Unit, index);
    }

    private void UpdateAction()
    {
        // Idle actions are updated too, which lets their cooldowns run down. The count is fixed,
        // so an action pushed meanwhile waits for the next frame.
        for (int i = 0, count = m_Actions.Count; i < count; i++)
            m_Actions[i].Update();
        ApplyPendingReset();

        Action2? current = GetOnlyActiveAction();
        if (ServeRequest(current))
            return;
        // A running action decides for itself whether the target may change. An idle unit looks
        // for one, except in a replay, where ReplayTarget supplies it.
        if (current?.AllowTargeting ?? !Modes.InReplay)
            m_Unit.UpdateTarget();

        // An idle unit takes any action above the disallowed floor, while a running one gives way
        // only to an action above its own switch priority as well.
        if (current == null)
            ChooseAction(m_DisallowedPriority);
        else if (!current.UpdateAction())
            FollowUp(current);
        else if (current.CanSwitchAction())
            ChooseAction(Max(current.SwitchPriority, m_DisallowedPriority));
    }

    private void ApplyPendingReset()
    {
        if (!m_InterruptAI)
            return;
        for (int i = 0; i < m_Actions.Count; i++)
        {
            if (IsBeingReset(m_Actions[i]))
                m_Actions[i].Reset();
        }

        // Cleared after the loop, because IsBeingReset reads the flag for each action.
        m_InterruptAI = false;
    }

    private bool IsBeingReset(Action2 action) => m_InterruptAI && action.GetPriority() <= m_InterruptPriority;

    private Action2? GetOnlyActiveAction()
    {
        Action2? current = null;
        foreach (Action2 action in m_Actions)
        {
            if (!action.IsActive)
                continue;
            if (current == null)
                current = action;
            else
                Log.Error($"{m_Unit.Name} Unit.UpdateAI() Has more than one active action " +
                    $"{current.GetType().Name} and {action.GetType().Name} {Time.Now}");
        }

        return current;
    }

    /// <summary>Finds a successor in the same frame, so that a unit never idles between two actions.</summary>
    private void FollowUp(Action2 finished)
    {
        // Passing null makes a request for the finished action start it afresh instead of
        // refreshing it.
        if (ServeRequest(current: null))
            return;
        // UpdateAction skipped the target search for such an action, so the successor would
        // otherwise be judged against an old target.
        if (!finished.AllowTargeting && !Modes.InReplay)
            m_Unit.UpdateTarget();
        // An end is recorded only when nothing follows, since replaying a successor's start ends
        // the current action anyway.
        if (!ChooseAction(m_DisallowedPriority))
            Recorder?.EndProcess(finished);
    }

    /// <summary>A request is looked at once; if the action cannot begin, the request is lost.</summary>
    private bool ServeRequest(Action2? current)
    {
        Action2? requested = GetRequestedAction();
        // Cleared before anything starts, so a request made while the action begins survives until
        // the next step.
        ClearRequestedAction();
        if (requested == null || IsStartedByReplay(requested))
            return false;
        // If the running action declines the refresh, it goes on to the normal test and is ended
        // and begun again.
        if (requested == current && requested.RefreshAction())
            return true;
        Unit? target = m_Unit.GetTarget();
        if (!requested.CanDoAction(target))
            return false;
        StartAction(requested, target);
        return true;
    }

    /// <summary>Starts the allowed action of the highest priority above the floor; ties go to the one listed first.</summary>
    private bool ChooseAction(Priority floor)
    {
        if (Modes.InReplay)
            return false;

        Unit? target = m_Unit.GetTarget();
        Action2? best = null;
        for (int i = 0; i < m_Actions.Count; i++)
        {
            Action2 action = m_Actions[i];
            // Raising the floor with each find leaves the best one: with floor 2 and priorities 3,
            // 5, 5 the first 5 wins, as the second is not above it.
            if (!action.IsActive && action.GetPriority() > floor && action.IsAllowed && action.CanDoAction(target))
            {
                best = action;
                floor = action.GetPriority();
            }
        }

        return best != null && StartAction(best, target);
    }

    private bool StartAction(Action2 action, Unit? target)
    {
        // Ending the old action first keeps at most one active; if the new one then fails to
        // begin, the unit is left without an action.
        EndCurrentAction();
        if (!action.BeginAction(target))
            return false;
        if (Modes.Current != GameMode.WorldMap)
            Recorder?.OnProcess(action);
        return true;
    }

    private void EndCurrentAction()
    {
        Action2? current = GetCurrentAction();

        // The long frames of a fast replay may end an action just before an event that the battle still reached.
        if (Modes.InReplay && current is ISummoningAction summoner
            && UnitManager.Get()!.FindMissingSummon(summoner.GetChoice(), m_Unit.GetPosition()) != null)
            summoner.SkipToEvent();
        current?.EndAction();
    }

    private void UpdatePassives()
    {
        // A passive pushed during this step may begin through its request, but is first updated in
        // the next frame.
        int count = m_Passives.Count;
        for (int i = 0; i < count; i++)
            m_Passives[i].Update();

        Priority floor = FindPassiveFloor();
        BeginRequestedPassives(floor);
        for (int i = 0; i < count; i++)
            StepPassive(m_Passives[i], floor);
    }

    private Priority FindPassiveFloor() => Max(m_DisallowedPriority, GetCurrentAction()?.GetPriority() ?? Priority.None);

    private void BeginRequestedPassives(Priority floor)
    {
        // Indexed, because a passive that begins may request another one.
        for (int i = 0; i < m_RequestedPassives.Count; i++)
        {
            Passive2 requested = m_RequestedPassives[i];
            // A request below the floor is dropped rather than postponed, because the list is
            // cleared afterwards; one equal to the floor passes.
            if (!IsStartedByReplay(requested) && requested.GetPriority() >= floor)
                BeginPassive(requested);
        }

        m_RequestedPassives.Clear();
    }

    private void StepPassive(Passive2 passive, Priority floor)
    {
        // A passive begun by request has its first update in this same step, whereas one begun by
        // the last branch waits a frame. Ending an idle passive does nothing.
        if (passive.GetPriority() < floor)
            passive.EndPassive();
        else if (passive.IsActive)
            passive.UpdatePassive();
        else if (passive.IsAllowed && !Modes.InReplay && passive.CanBeginPassive())
            BeginPassive(passive);
    }

    private static void BeginPassive(Passive2 passive)
    {
        // A refresh also returns true, so it is recorded like a start.
        if (passive.BeginPassive())
            Recorder?.OnProcess(passive);
    }
}
