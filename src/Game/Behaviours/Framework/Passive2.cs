namespace Ironvale.Game;

/// <summary>A behaviour that runs beside the unit's action and its other passives, unless the action's priority is higher.</summary>
public class Passive2 : UnitProcess
{
    public override Priority ActionPriority => Priority.Highest;

    public virtual bool CanBeginPassive() => true;

    public virtual bool IsPassiveDone() => true;

    /// <summary>Requests that the unit's scheduler begin this passive at its next step.</summary>
    public void ForceStart()
    {
        if (m_Unit.Exists())
            m_Unit.StartPassive(this);
        else
            Log.Error($"{Name} PassiveBehaviour.Start() Unit is null");
    }

    /// <summary>Begins the passive, or refreshes it when it is already running.</summary>
    public bool BeginPassive()
    {
        if (IsActive)
        {
            OnRefresh();
            return true;
        }

        IsActive = true;
        OnBegin();
        return true;
    }

    /// <returns>True while the passive keeps running.</returns>
    public bool UpdatePassive()
    {
        if (!IsActive)
            return false;
        OnUpdate();
        if (!IsPassiveDone())
            return true;
        EndPassive();
        return false;
    }

    public void EndPassive()
    {
        if (!IsActive)
            return;
        IsActive = false;
        OnEnd();
    }

    protected virtual void OnBegin()
    {
    }

    protected virtual void OnRefresh()
    {
    }

    protected virtual void OnUpdate()
    {
    }

    protected virtual void OnEnd()
    {
    }
}
