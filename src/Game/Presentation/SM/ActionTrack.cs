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
    protected override bool IsValid() => base.IsValid() || OwnReceivers().Any();

    protected void Notify(Action<T> call)
    {
        m_Receivers.Clear();
        if (m_Unit.Exists())
            m_Unit.GetProcessor().GetProcesses(m_Receivers, active: true);
        m_Receivers.AddRange(OwnReceivers());
        foreach (T receiver in m_Receivers)
            call(receiver);
    }

    private IEnumerable<T> OwnReceivers() => GetAnimator().Object.Components.OfType<T>();
}
