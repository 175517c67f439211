using Ironvale.Game.SM;

namespace Ironvale.Game.Core;

/// <summary>Starts and stops an animator inside an effect; the pool adds one for each animator.</summary>
public sealed class FXAnimatorController : FXInterface, IActionEvent
{
    private const float FINISHED = 0.999f;

    private static readonly NameHash s_StopHash = "Stop";

    private Animator? m_Animator;
    private Action? m_OnAnimationEvent;
    private bool m_HasStopTrigger;
    private bool m_SetTrigger;

    /// <summary>The callback runs on the animation's action event and is cleared on the next play.</summary>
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
        // The first state may raise its event immediately, which must not reach the previous user's callback.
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

    /// <summary>Deactivates once its last animation has finished.</summary>
    protected override void EachFrame()
    {
        if (m_HasStopTrigger && (!m_SetTrigger || m_Animator!.IsSet(s_StopHash)))
            return;
        StateInfo state = m_Animator!.Current(0);
        if (state.Normalised > FINISHED && !state.Loops)
            Object.Active = false;
    }
}
