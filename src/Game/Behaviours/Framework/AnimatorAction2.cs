using Ironvale.Game.SM;

namespace Ironvale.Game;

/// <summary>An action that takes effect at the event tracks of its animator state and is done at its end track.</summary>
public class AnimatorAction2 : Action2, IActionEvent, IActionEnd
{
    private readonly AnimationRun m_Run = new();

    protected bool IsAnimationDone => m_Run.Done;

    public ActionEventTrack? GetTrack() => m_Run.Track;

    public override bool IsActionDone() => m_Run.Done;

    public override void LateUpdate()
    {
        if (IsActive)
            m_Run.PollTrigger();
    }

    public virtual void ActionEventMSG(ActionEventTrack track)
    {
        if (IsActive && m_Run.AcceptEvent(track, out int eventCount))
            OnAnimatorEvent(eventCount, track.GetCount());
    }

    /// <summary>Delivers the next event of the current run, if there is one, without waiting for the animation.</summary>
    public void SkipToEvent()
    {
        if (IsActive && m_Run.SkipToEvent(out int eventCount, out int totalEvents))
            OnAnimatorEvent(eventCount, totalEvents);
    }

    public virtual void ActionEndMSG(ActionEndTrack track)
    {
        if (!IsActive || !m_Run.AcceptEnd(track))
            return;
        OnAnimatorEnd();
        m_Run.Done = true;
    }

    /// <summary>Without an animation the action delivers its one event at once.</summary>
    protected override void OnBegin()
    {
        RestartAnimationRun();
        if (m_StateName.Length > 0)
            return;
        OnAnimatorEvent(0, 1);
        m_Run.Done = true;
    }

    protected void RestartAnimationRun() => m_Run.Begin(m_Animator, m_StateHash);

    /// <param name="eventCount">0 for the first event of a run.</param>
    protected virtual void OnAnimatorEvent(int eventCount, int totalEvents)
    {
    }

    protected virtual void OnAnimatorEnd()
    {
    }
}
