namespace Ironvale.Game;

/// <summary>What a unit does instead of everything else: it runs one of these at a time.</summary>
public abstract class Action2 : UnitProcess
{
    /// <summary>False keeps requests from ending it.</summary>
    public virtual bool AllowInterrupts => true;

    public virtual bool CanDoAction() => true;

    public virtual bool IsActionDone() => true;

    /// <summary>Asks the unit to do this now.</summary>
    public bool Request() => GetUnit().GetProcessor().RequestAction(this);

    public void BeginAction()
    {
        IsActive = true;
        OnBegin();
    }

    /// <returns>True while it goes on.</returns>
    public bool UpdateAction()
    {
        if (IsActive && IsActionDone())
            EndAction();
        return IsActive;
    }

    public void EndAction()
    {
        if (!IsActive)
            return;
        IsActive = false;
        OnEnd();
    }

    protected virtual void OnBegin()
    {
    }

    protected virtual void OnEnd()
    {
    }
}
