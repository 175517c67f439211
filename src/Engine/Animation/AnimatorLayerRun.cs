/*
 * Plays one layer's state machine: two state slots, a running transition between them and the
 * callbacks of the states' behaviours. Each Advance enters the default state or moves the active
 * ones on, then handles a requested jump or else looks for an open transition, raises events and
 * hands the pose to the skeleton. The slots swap when a transition completes, so the current slot
 * then holds the destination. Callbacks run between these steps and may disable the animator,
 * which rewinds this object; hence m_Entered and m_Transition are tested repeatedly.
 */
namespace Ironvale.Engine;

/// <summary>The runtime state of one layer of one animator.</summary>
internal sealed class AnimatorLayerRun
{
    private const int NONE = -1;

    private readonly Animator m_Animator;
    private readonly AnimatorParameters m_Parameters;
    private readonly AnimatorLayer m_Layer;
    private readonly int m_Index;

    /// <summary>By state. Copied when a state is first entered, because most objects never reach most of their states.</summary>
    private readonly StateBehaviour[]?[] m_Behaviours;
    private StateRun m_Current, m_Next;
    private AnimatorTransition? m_Transition;
    private float m_Blended;
    private int m_Wanted;
    private bool m_Entered;

    /// <summary>The state and the version of the parameters for which no transition was open.</summary>
    private (int State, int Version) m_Closed = (NONE, 0);

    public AnimatorLayerRun(Animator animator, AnimatorParameters parameters, AnimatorLayer layer, int index)
    {
        m_Animator = animator;
        m_Parameters = parameters;
        m_Layer = layer;
        m_Index = index;
        m_Current = new StateRun(animator);
        m_Next = new StateRun(animator);
        m_Behaviours = new StateBehaviour[layer.States.Length][];
        Weight = layer.Weight;
        Rewind();
    }

    public float Weight { get; set; }

    public StateInfo Current => m_Current.Info;

    /// <summary>
    /// The second slot keeps an old state after a blend, so it counts only while a transition runs.
    /// </summary>
    public StateInfo Next => m_Transition == null ? default : m_Next.Info;

    public int Heading => (m_Transition == null ? m_Current : m_Next).Hash;

    public int Find(NameHash state)
    {
        for (int i = 0; i < m_Layer.States.Length; i++)
        {
            if (m_Layer.States[i].Hash == state.Value)
                return i;
        }

        return NONE;
    }

    /// <summary>
    /// An unknown name gives NONE, which also withdraws a jump requested earlier.
    /// </summary>
    public void Play(NameHash state) => m_Wanted = Find(state);

    /// <summary>Returns to the default state, which is entered on the next update.</summary>
    public void Rewind()
    {
        // Both slots get a valid state, since Advance raises events on both even without a
        // transition. No exit callbacks run here, and the layer needs at least one state.
        m_Current.Start(m_Layer.States[0], 0);
        m_Next.Start(m_Layer.States[0], 0);
        m_Transition = null;
        m_Wanted = NONE;
        m_Entered = false;
    }

    public void WhenEnabled()
    {
        foreach (StateBehaviour[]? behaviours in m_Behaviours)
        {
            foreach (StateBehaviour behaviour in behaviours ?? [])
                Guard.Call(behaviour, static b => b.WhenEnabled());
        }
    }

    public void WhenDisabled()
    {
        foreach (StateBehaviour[]? behaviours in m_Behaviours)
        {
            foreach (StateBehaviour behaviour in behaviours ?? [])
                Guard.Call(behaviour, static b => b.WhenDisabled());
        }

        Rewind();
    }

    /// <summary>
    /// The first step after a rewind only enters the default state and lets no time pass; a jump or
    /// transition may still follow at once.
    /// </summary>
    public void Advance(float seconds, Skeleton skeleton)
    {
        if (!m_Entered)
            EnterFirst();
        else
            AdvanceStates(seconds);

        // A state callback may disable the animator; no state is entered until it is enabled again.
        if (m_Entered && m_Wanted != NONE)
            Jump();
        else if (m_Entered && m_Transition == null && Choose() is { } transition)
            Begin(transition);

        // The next state may have been exited in this step, but its last events are still raised.
        m_Current.RaiseEvents(m_Animator.Object);
        m_Next.RaiseEvents(m_Animator.Object);
        Pose(skeleton);
    }

    private void EnterFirst()
    {
        // Set before the callbacks, so that a rewind caused by one of them stays in effect.
        m_Entered = true;
        Enter(m_Current);
    }

    /// <summary>Advances the active states and ends a completed blend.</summary>
    private void AdvanceStates(float seconds)
    {
        m_Current.Advance(seconds);
        if (m_Transition != null)
        {
            m_Next.Advance(seconds);
            m_Blended += seconds;
            if (m_Blended >= m_Transition.Blend)
                CompleteTransition();
        }

        // A self-transition exits the state before re-entering it.
        if (m_Entered && m_Transition?.To != m_Current.Index)
            Update(m_Current);
        // Tested anew, because the update before may have disabled the animator and so ended the
        // transition.
        if (m_Transition != null)
            Update(m_Next);
    }

    /// <summary>
    /// The first open transition in the layer's order wins. After a fruitless search in state 2 at
    /// version 5, the next search with the same pair checks only transitions with an exit time,
    /// since the others depend on state and parameters alone.
    /// </summary>
    private AnimatorTransition? Choose()
    {
        (int, int) situation = (m_Current.Index, m_Parameters.Version);
        foreach (AnimatorTransition transition in situation == m_Closed ? m_Layer.TimedTransitions : m_Layer.Transitions)
        {
            if (IsOpen(transition))
                return transition;
        }

        m_Closed = situation;
        return null;
    }

    private bool IsOpen(AnimatorTransition transition)
    {
        int place = m_Current.Index;
        if (transition.From != AnimatorTransition.ANY && transition.From != place)
            return false;

        // A bool that stays set would re-enter the state forever, so only a trigger may cause a self-transition.
        if (transition.From == AnimatorTransition.ANY && transition.To == place && !m_Parameters.NeedTrigger(transition.Conditions))
            return false;

        return (transition.Exit is not { } exit || m_Current.HasPassed(exit)) && m_Parameters.Hold(transition.Conditions);
    }

    private void Begin(AnimatorTransition transition)
    {
        // Triggers are consumed before any callback runs, so one that a callback sets remains for
        // a later transition.
        m_Parameters.TakeTriggers(transition.Conditions);
        m_Transition = transition;
        m_Blended = 0;
        m_Next.Start(m_Layer.States[transition.To], transition.To);
        // Other transitions exit the old state only when the blend completes, so both states are
        // active meanwhile.
        if (transition.To == m_Current.Index)
            Exit(m_Current);
        if (m_Transition == transition)
            Enter(m_Next);
        // An instant transition completes here, so Pose never divides by a zero blend.
        if (m_Transition == transition && transition.Blend <= 0)
            CompleteTransition();
    }

    private void CompleteTransition()
    {
        // Read before the swap: the old state of a self-transition was already exited in Begin and
        // must not be exited twice.
        bool left = m_Transition!.To == m_Current.Index;
        m_Transition = null;
        (m_Current, m_Next) = (m_Next, m_Current);
        if (!left)
            Exit(m_Next);
    }

    /// <summary>Enters the state requested by <see cref="Play"/>, interrupting any transition.</summary>
    private void Jump()
    {
        // Cleared before the callbacks, so that a Play from within them is kept for the next step.
        int wanted = m_Wanted;
        m_Wanted = NONE;
        // States already entered get their exit first: a jump to 5 during a blend from 1 to 3
        // exits 1, then 3, and enters 5.
        if (m_Transition != null)
            CompleteTransition();
        if (m_Entered)
            Exit(m_Current);
        if (!m_Entered)
            return;
        m_Current.Start(m_Layer.States[wanted], wanted);
        Enter(m_Current);
    }

    private StateBehaviour[] BehavioursOf(StateRun run)
    {
        if (m_Behaviours[run.Index] is { } known)
            return known;
        StateBehaviour[] copies = m_Behaviours[run.Index] = [.. m_Layer.States[run.Index].Behaviours.Select(static shared => shared.Copy())];
        // The layer's WhenEnabled reaches only copies that exist already, so new ones get the call
        // here.
        foreach (StateBehaviour behaviour in copies)
            Guard.Call(behaviour, static b => b.WhenEnabled());
        return copies;
    }

    private void Enter(StateRun run)
    {
        foreach (StateBehaviour behaviour in BehavioursOf(run))
            Guard.Call((behaviour, Layer: this, run.Info), static c => c.behaviour.Enter(c.Layer.m_Animator, c.Info, c.Layer.m_Index));
    }

    private void Update(StateRun run)
    {
        foreach (StateBehaviour behaviour in BehavioursOf(run))
            Guard.Call((behaviour, Layer: this, run.Info), static c => c.behaviour.Update(c.Layer.m_Animator, c.Info, c.Layer.m_Index));
    }

    private void Exit(StateRun run)
    {
        foreach (StateBehaviour behaviour in BehavioursOf(run))
            Guard.Call((behaviour, Layer: this, run.Info), static c => c.behaviour.Exit(c.Layer.m_Animator, c.Info, c.Layer.m_Index));
    }

    private void Pose(Skeleton skeleton)
    {
        // After 0.1 s of a 0.25 s blend the share is 0.4.
        float share = m_Transition == null ? 0 : Maths.Clamp01(m_Blended / m_Transition.Blend);
        skeleton.SetLayer(m_Index, m_Current, m_Transition == null ? null : m_Next, share, Weight);
    }
}
