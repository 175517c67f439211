/*
 * RequestState and EndState only record the new state and mark it as changed; the next EachFrame
 * passes it to the animator as the trigger with the state's name. Going from one active state to
 * another takes EndState for the first, then RequestState for the second. A call that doesn't fit
 * the current state logs an error and changes nothing.
 */
namespace Ironvale.Game;

/// <summary>Drives the triggers of the animator on its object from a small state model: idle, or one other state at a time.</summary>
/// <remarks>Unused: without a caller; animators are driven by their parameters.</remarks>
public sealed class AnimatorController : Behaviour
{
    /// <summary>
    /// GetNames orders the names by value and the states count up from 0 without gaps, so a state's
    /// value is its index here: Move is 2.
    /// </summary>
    private static readonly NameHash[] s_StateHashes = [.. Enum.GetNames<State>().Select(static name => (NameHash)name)];

    private Animator? m_Animator;
    private State m_CurrentState;
    private bool m_StateChanged;

    public enum State
    {
        Idle,
        Dead,
        Move,
        Action1,
        Action2,
        Action3,
        Intro,
    }

    public static int GetStateHash(State state) => s_StateHashes[(int)state].Value;

    public void RequestState(State state)
    {
        if (state == State.Idle || state == m_CurrentState)
            return;
        if (m_CurrentState == State.Idle)
            (m_CurrentState, m_StateChanged) = (state, true);
        else
            Log.Error($"{Name} AnimatorController.RequestState() Request {state} failed, animator already in state {m_CurrentState} {Time.Now}");
    }

    public void EndState(State state)
    {
        if (state == State.Idle)
            return;
        if (state == m_CurrentState)
            (m_CurrentState, m_StateChanged) = (State.Idle, true);
        else
            Log.Error($"{Name} AnimatorController.EndState() Request end to {state}, but controller is in state {m_CurrentState} {Time.Now}");
    }

    protected override void WhenCreated() => m_Animator = Get<Animator>();

    protected override void EachFrame()
    {
        if (m_Animator == null || !m_StateChanged)
            return;
        m_StateChanged = false;
        // Clears triggers that the animator hasn't consumed yet, so that an older state can't fire
        // after the new one.
        foreach (NameHash trigger in s_StateHashes)
            m_Animator.Reset(trigger);
        m_Animator.Set(s_StateHashes[(int)m_CurrentState]);
    }
}
