using System.Diagnostics.CodeAnalysis;

namespace Ironvale.Game;

// Look-ups among the unit's behaviours.
public sealed partial class Processor
{
    public IReadOnlyList<Action2> GetActions() => m_Actions;

    public IReadOnlyList<Passive2> GetPassives() => m_Passives;

    /// <summary>Kept between two switches, because every search for a free place reads it from all units.</summary>
    public Action2? GetCurrentAction()
    {
        if (m_HasSwitchedAction)
        {
            m_CurrentAction = m_Actions.Find(static action => action.IsActive);
            m_HasSwitchedAction = false;
        }

        return m_CurrentAction;
    }

    public Action2? GetRequestedAction() => m_RequestedAction == NO_REQUEST ? null : m_Actions[m_RequestedAction];

    /// <summary>The action that will run after the next step unless something else happens.</summary>
    public Action2? GetPendingAction() =>
        GetRequestedAction() ?? (GetCurrentAction() is { } current && !IsBeingReset(current) ? current : null);

    /// <summary>The first action of this class or a derived one, running or not.</summary>
    public T? GetAction<T>() where T : Action2 => TryGetProcess(out T? action) ? action : null;

    /// <summary>The first passive of this class or a derived one, running or not.</summary>
    public T? GetPassive<T>() where T : Passive2 => TryGetProcess(out T? passive) ? passive : null;

    public bool TryGetProcess<T>([NotNullWhen(true)] out T? found) where T : class
    {
        foreach (UnitProcess process in m_Processes)
        {
            if (process is T match)
            {
                found = match;
                return true;
            }
        }

        found = null;
        return false;
    }

    /// <summary>Appends every behaviour that is a <typeparamref name="T"/>.</summary>
    public void GetProcesses<T>(List<T> list) where T : class => Collect(list, activeOnly: false);

    /// <summary>Clears the list and fills it with every behaviour that is a <typeparamref name="T"/>.</summary>
    /// <param name="active">Leaves out those that are not running.</param>
    public void GetProcesses<T>(List<T> list, bool active) where T : class
    {
        list.Clear();
        Collect(list, active);
    }

    /// <summary>The unit's own copy of a shared asset.</summary>
    public T? GetProcessFromSource<T>(UnitProcess? source) where T : class => TryGetProcessFromSource(source, out T? found) ? found : null;

    /// <param name="found">Null when the copy is not a <typeparamref name="T"/>.</param>
    /// <returns>Whether the unit has a copy of the asset.</returns>
    public bool TryGetProcessFromSource<T>(UnitProcess? source, out T? found) where T : class
    {
        foreach (UnitProcess process in m_Processes)
        {
            if (process.GetSource() == source)
            {
                found = process as T;
                return true;
            }
        }

        found = null;
        return false;
    }

    public UnitProcess? FindProcess(int processIndex)
    {
        foreach (UnitProcess process in m_Processes)
        {
            if (process.GetIndex() == processIndex)
                return process;
        }

        return null;
    }

    /// <summary>The unit's copy with the same source and tuning as the given one.</summary>
    public T? FindProcess<T>(UnitProcess like) where T : class
    {
        foreach (UnitProcess process in m_Processes)
        {
            if (UnitProcess.Same(process, like))
                return process as T;
        }

        return null;
    }

    public List<AttackAction2> GetAllAttackActions() => [.. m_Actions.OfType<AttackAction2>()];

    /// <summary>The smallest positive engage distance of all behaviours; the largest float when there is none.</summary>
    public float GetEngageDistance()
    {
        float smallest = float.MaxValue;
        foreach (UnitProcess process in m_Processes)
        {
            if (process.EngageDistance is > 0 and var distance)
                smallest = Math.Min(smallest, distance);
        }

        return smallest;
    }

    /// <summary>The smallest positive minimum range of all actions; 0 when there is none.</summary>
    public float GetMinEngageDistance()
    {
        float smallest = 0;
        foreach (Action2 action in m_Actions)
        {
            if (action.MinEngageDistance is > 0 and var distance && (smallest == 0 || distance < smallest))
                smallest = distance;
        }

        return smallest;
    }

    private void Collect<T>(List<T> list, bool activeOnly) where T : class
    {
        foreach (UnitProcess process in m_Processes)
        {
            if ((!activeOnly || process.IsActive) && process is T match)
                list.Add(match);
        }
    }
}
