using Ironvale.Game.SM;

namespace Ironvale.Game;

/// <summary>Follows one run of an animator state for a behaviour: trigger set, trigger taken, events, end.</summary>
internal sealed class AnimationRun
{
    private Animator? m_Animator;
    private int m_StateHash;
    private int m_EventsRecieved;
    private bool m_Triggered;

    /// <summary>The last event track that was accepted.</summary>
    public ActionEventTrack? Track { get; private set; }

    public bool Done { get; set; }

    public void Begin(Animator? animator, int stateHash)
    {
        m_Animator = animator;
        m_StateHash = stateHash;
        m_EventsRecieved = 0;
        m_Triggered = Done = false;
    }

    /// <summary>Must run after the animators and before the tracks of the same frame.</summary>
    public void PollTrigger() => m_Triggered = m_Triggered || m_Animator?.IsSet(m_StateHash) == false;

    /// <param name="eventCount">How many events of this run came before this one.</param>
    public bool AcceptEvent(ActionEventTrack track, out int eventCount)
    {
        eventCount = m_EventsRecieved;
        if (track.GetAnimator() != m_Animator || track.GetActionHash() != m_StateHash)
            return false;
        Track = track;
        m_EventsRecieved++;
        return true;
    }

    /// <returns>False if all events of this run have come.</returns>
    public bool SkipToEvent(out int eventCount, out int totalEvents)
    {
        eventCount = m_EventsRecieved;
        totalEvents = Track?.GetCount() ?? 1;
        if (Done || eventCount >= totalEvents)
            return false;
        m_EventsRecieved++;
        return true;
    }

    /// <summary>An end that arrives before the trigger was taken belongs to the previous run of the same state.</summary>
    public bool AcceptEnd(ActionEndTrack track) => m_Triggered && track.GetAnimator() == m_Animator && track.GetActionHash() == m_StateHash;
}
