namespace Ironvale.Game.SM;

/// <summary>Tells behaviours about the movement that acts out their action.</summary>
/// <typeparam name="T">What the receivers understand.</typeparam>
public abstract class ActionTrack<T> : UnitTrack
    where T : class
{
    /// <summary>The action's state; without one it is the track's own.</summary>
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

    /// <summary>Effects have no unit; their own components listen.</summary>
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
