namespace Ironvale.Game;

/// <summary>Shows its object only in certain states of an event or a track.</summary>
public sealed class EventStateActivator : Behaviour
{
    [Authored] private List<EventState> m_ActiveStates = [];

    public void UpdateForState(EventState state) => Object.Active = m_ActiveStates.Contains(state);
}
