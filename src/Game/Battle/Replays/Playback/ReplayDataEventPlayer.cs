namespace Ironvale.Game;

/// <summary>Fires a list of recorded events in order, each when its tick has come.</summary>
public abstract class ReplayDataEventPlayer<TEvent>
    where TEvent : ReplayDataEvent
{
    private List<TEvent> m_Events = [];
    private int m_Index;

    public static TPlayer Create<TPlayer>(List<TEvent> events)
        where TPlayer : ReplayDataEventPlayer<TEvent>, new() => new() { m_Events = events };

    public void Update(int frame)
    {
        while (m_Index < m_Events.Count && m_Events[m_Index].Frame <= frame)
            OnEvent(m_Events[m_Index++]);
    }

    protected abstract void OnEvent(TEvent logged);
}
