namespace Ironvale.Game;

/// <summary>Decides what a unit does: what it was asked for, or else the most important thing that it can do.</summary>
public sealed class Processor
{
    private readonly List<UnitProcess> m_Processes = [];
    private readonly List<Action2> m_Actions = [];
    private Action2? m_RequestedAction;

    private Action2? CurrentAction => m_Actions.Find(static action => action.IsActive);

    /// <summary>Gives the unit its own copies of what is in the collection.</summary>
    public void Initialize(Unit unit, SOTunableCollection<UnitProcess> collection, TunableHandle handle)
    {
        collection.Instantiate(handle);
        foreach (UnitProcess process in collection.Instances)
        {
            if (process is Action2 action)
                m_Actions.Add(action);
            m_Processes.Add(process);
            process.Initialize(unit);
        }
    }

    /// <summary>All that understand <typeparamref name="T"/>, in the order in which they were authored.</summary>
    /// <param name="list">Is cleared first.</param>
    /// <param name="active">Only those that run.</param>
    public void GetProcesses<T>(List<T> list, bool active)
        where T : class
    {
        list.Clear();
        foreach (UnitProcess process in m_Processes)
        {
            if (process is T found && (!active || process.IsActive))
                list.Add(found);
        }
    }

    public T? GetAction<T>() where T : Action2 => m_Actions.OfType<T>().FirstOrDefault();

    /// <summary>One frame of a battle.</summary>
    public void Update()
    {
        if (ServeRequest() || CurrentAction?.UpdateAction() == true)
            return;
        if (m_Actions.Where(static action => action.CanDoAction()).MaxBy(static action => action.ActionPriority) is { } next)
            StartAction(next);
    }

    /// <returns>False when what goes on is more important.</returns>
    public bool RequestAction(Action2 action)
    {
        if ((m_RequestedAction ?? CurrentAction) is { } pending && (!pending.AllowInterrupts || pending.ActionPriority >= action.ActionPriority))
            return false;
        m_RequestedAction = action;
        return true;
    }

    private bool ServeRequest()
    {
        if (m_RequestedAction is not { } requested)
            return false;
        m_RequestedAction = null;
        if (!requested.CanDoAction())
            return false;
        StartAction(requested);
        return true;
    }

    private void StartAction(Action2 action)
    {
        CurrentAction?.EndAction();
        action.BeginAction();
    }
}
