namespace Ironvale.Game.SM;

/// <summary>Notifies behaviours of events in the animation of their action.</summary>
/// <typeparam name="T">The interface that receivers implement.</typeparam>
public abstract class ActionTrack<T> : UnitTrack
    where T : class
{
    /// <summary>The action's state; defaults to the track's own state.</summary>
    public string m_ActionStateName = "";

    private readonly List<T> m_Receivers = [];
    private int m_StateHash;

    public int GetActionHash() => m_StateHash != 0 ? m_StateHash : GetStateHash();

    protected override bool HasEndEvent() => false;

    protected override void OnInit()
    {
        base.OnInit();
        m_StateHash = NameId.Of(m_ActionStateName);
    }

    /// <summary>Effects have no unit; their own components are the receivers.</summary>
    protected override bool IsValid() => base.IsValid() || GetAnimator().Get<T>() != null;

    /// <summary>The unit's running behaviours, then the components on the animator's object. The list is reused.</summary>
    protected List<T> CollectReceivers()
    {
        m_Receivers.Clear();
        if (m_Unit.Exists())
            m_Unit.GetProcessor().GetProcesses(m_Receivers, active: true);
        IReadOnlyList<Component> components = GetAnimator().Object.Components;
        for (int i = 0; i < components.Count; i++)
        {
            if (components[i] is T receiver)
                m_Receivers.Add(receiver);
        }

        return m_Receivers;
    }
}
