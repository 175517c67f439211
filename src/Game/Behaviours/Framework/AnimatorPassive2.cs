using Ironvale.Game.SM;

namespace Ironvale.Game;

/// <summary>A passive that takes effect at the event tracks of its animator state and is done at its end track.</summary>
public abstract class AnimatorPassive2 : Passive2, IActionEvent, IActionEnd
{
    /// <summary>The animator trigger that plays this passive; empty for one without an animation.</summary>
    [Authored, AnimatorState] protected string m_StateName = "";

    protected Animator? m_Animator;
    protected int m_StateHash;

    private readonly AnimationRun m_Run = new();

    public ActionEventTrack? GetTrack() => m_Run.Track;

    public override bool IsPassiveDone() => m_Run.Done;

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

    public virtual void ActionEndMSG(ActionEndTrack track)
    {
        if (!IsActive || !m_Run.AcceptEnd(track))
            return;
        OnAnimatorEnd();
        m_Run.Done = true;
    }

    protected override void OnInitialize()
    {
        m_Animator = GetObject().GetBelow<Animator>();
        m_StateHash = NameId.Of(m_StateName);
    }

    protected override void OnBegin()
    {
        m_Run.Begin(m_Animator, m_StateHash);
        if (m_StateName.Length > 0)
        {
            m_Animator?.Set(m_StateHash);
            return;
        }

        OnAnimatorEvent(0, 1);
        m_Run.Done = true;
    }

    protected override void OnEnd() => m_Animator?.Reset(m_StateHash);

    /// <param name="eventCount">0 for the first event of a run.</param>
    protected virtual void OnAnimatorEvent(int eventCount, int totalEvents)
    {
    }

    protected virtual void OnAnimatorEnd()
    {
    }
}
