namespace Ironvale.Game;

/// <summary>Sets a trigger once on the animator of a named model of the unit.</summary>
/// <remarks>Unused: no unit has it.</remarks>
public sealed class SetAnimatorTriggerPassive : Passive2
{
    [Authored] private string m_TriggerState = "";
    [Authored] private string m_ModelName = "";

    protected override void OnBegin()
    {
        if (GetObject().GetAllBelow<Animator>().Find(animator => animator.Name == m_ModelName) is { } named)
            named.Set(m_TriggerState);
        else
            Log.Error("Could not find an animator to set a trigger on! Make sure that the model name specified is correct.");
        SetAllowed(false);
    }
}
