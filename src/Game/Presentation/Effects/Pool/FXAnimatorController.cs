using Ironvale.Game.SM;

namespace Ironvale.Game.Core;

/// <summary>Plays and ends an animator inside an effect; each one gets its own from the pool.</summary>
public sealed class FXAnimatorController : FXInterface, IActionEvent
{
    private const float FINISHED = 0.999f;

    private static readonly NameHash s_StopHash = "Stop";

    private Animator? m_Animator;
    private Action? m_OnAnimationEvent;
    private bool m_HasStopTrigger;
    private bool m_SetTrigger;

    /// <summary>Called when the animation strikes; forgotten at the next play.</summary>
    public void AddAnimationAction(Action callback) => m_OnAnimationEvent = callback;

    public void ActionEventMSG(ActionEventTrack track) => m_OnAnimationEvent?.Invoke();

    public override bool KeepAlive() => Object.ActiveInTree;

    protected override void WhenCreated()
    {
        m_Animator = Get<Animator>();
        m_HasStopTrigger = m_Animator!.Parameters.Any(static parameter => parameter.Hash == s_StopHash.Value);
    }

    protected override void OnPlay(EngineObject? owner)
    {
        // The first state may strike at once; that is no longer the business of the last user.
        m_OnAnimationEvent = null;
        m_SetTrigger = false;
        Object.Active = true;
        m_Animator!.Rewind();
        m_Animator.Advance(0);
    }

    protected override void OnStop(bool kill)
    {
        if (kill || !m_HasStopTrigger)
        {
            Object.Active = false;
            return;
        }

        m_Animator!.Set(s_StopHash);
        m_SetTrigger = true;
    }

    /// <summary>Goes when its last movement is over.</summary>
    protected override void EachFrame()
    {
        if (m_HasStopTrigger && (!m_SetTrigger || m_Animator!.IsSet(s_StopHash)))
            return;
        StateInfo state = m_Animator!.Current(0);
        if (state.Normalised > FINISHED && !state.Loops)
            Object.Active = false;
    }
}
