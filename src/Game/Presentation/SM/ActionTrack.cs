namespace Ironvale.Game.SM;

/// <summary>Tells behaviours about the movement that acts out their action.</summary>
/// <typeparam name="T">What the receivers understand.</typeparam>
public abstract class ActionTrack<T> : Track
    where T : class
{
    /// <summary>The action's state; without one it is the track's own.</summary>
    public string m_ActionStateName = "";

    private readonly List<T> m_Receivers = [];
    private IActor? m_Actor;
    private int m_StateHash;

    public int GetActionHash() => m_StateHash != 0 ? m_StateHash : GetStateHash();

    protected override bool HasEndEvent() => false;

    protected override void OnInit()
    {
        m_Actor = m_Root!.Object.GetAbove<IActor>();
        m_StateHash = NameId.Of(m_ActionStateName);
    }

    /// <summary>Effects have no actor; their own components listen.</summary>
    protected override bool IsValid() => m_Actor != null || OwnReceivers().Any();

    protected void Tell(Action<T> call)
    {
        m_Receivers.Clear();
        m_Actor?.CollectReceivers(m_Receivers);
        m_Receivers.AddRange(OwnReceivers());
        foreach (T receiver in m_Receivers)
            call(receiver);
    }

    private IEnumerable<T> OwnReceivers() => GetAnimator().Object.Components.OfType<T>();
}
