/*
 * Runs one play of an animation as a small state machine, which subclasses fill with content
 * through virtual methods. PlayAnimation resets the state, EachFrame advances it, and EndAnimation
 * closes it when time has run out, the component is disabled or a new play begins. A play first
 * counts off the frame delay, then runs a timer that covers the start delay and the content.
 * Children and events are moments on that timer; a child is a handler with a timer of its own.
 */
namespace Ironvale.Game;

/// <summary>
/// Base class for UI animations: plays after an optional delay, raises events at given times and starts child handlers. A tree of
/// handlers plays as one animation.
/// </summary>
public class UIBaseAnimationHandler : Behaviour
{
    /// <summary>As a duration, the length of the content; as a time, the end.</summary>
    public const float DIFFER_DURATION = -1;

    /// <summary>
    /// In seconds, for scaled time only: a frame of .25 s then advances the timer by .1.
    /// </summary>
    private const float LONGEST_STEP = .1f;

    /// <summary>
    /// Built on first use and then kept, so the handlers of all nodes must be set before that.
    /// </summary>
    private List<UIBaseAnimationHandler>? m_FlattenedTree;
    private bool m_Playing;
    /// <summary>
    /// If false, EachFrame skips children and events alike; guaranteed ones still play in
    /// EndAnimation.
    /// </summary>
    private bool m_PlayingTree;
    private bool m_FrameDelayStart;
    private bool m_DelayStart;
    private int m_Counter;
    /// <summary>
    /// Seconds since the frame delay ended, with the start delay included.
    /// </summary>
    private float m_Timer;

    public enum Trigger
    {
        None,
        OnEnable,
    }

    [Authored] public string HandlerName { get; private set; } = "";

    /// <summary>In frames of 1/30 s; only events at the very start fire before it.</summary>
    [Authored] public uint StartFrameDelay { get; private set; }

    [Authored] public float StartDelay { get; private set; }
    [Authored] public float Duration { get; private set; } = DIFFER_DURATION;
    [Authored] public Trigger GetTrigger { get; private set; }

    /// <summary>Keeps playing while the game is paused.</summary>
    [Authored] public bool UseUnScaledTime { get; private set; }

    [Authored] public AnimationTreeNode[] AnimationTree { get; private set; } = [];
    [Authored] public AnimationEvent[] AnimationEvents { get; private set; } = [];
    [Authored] public UiEvent OnAnimationStartEvent { get; private set; } = new();

    /// <summary>Also raised when the animation is interrupted.</summary>
    [Authored] public UiEvent OnAnimationEndEvent { get; private set; } = new();

    /// <summary>Clamped, so that a very slow frame slows animations down instead of making them jump.</summary>
    protected float FrameTime => UseUnScaledTime ? Time.RealStep : MathF.Min(TimeScaleManager.GetRealDeltaTime(), LONGEST_STEP);

    /// <summary>
    /// Snaps to a valid time or to the marker for the end: -.3 becomes 0, -.5 and -1 become -1, and
    /// 2 stays.
    /// </summary>
    public static float ValidateTimeValue(float value) => value > -.5f ? MathF.Max(value, 0) : DIFFER_DURATION;

    public void PlayAnimation(bool playTree = true)
    {
        EndAnimation(true);
        m_Playing = true;
        m_PlayingTree = playTree;
        m_FrameDelayStart = StartFrameDelay != 0;
        m_Counter = 0;
        m_Timer = 0;
        // Must be set before Begin and Rearm, which both read it.
        m_DelayStart = StartDelay > Core.Util.EPSILON;
        InitializeAnimation();
        if (!m_FrameDelayStart)
        {
            Begin();
            Rearm(AnimationTree);
        }

        // Not held back by the frame delay, so that events at time 0 can fire at once. Children
        // wait for IsWaitingForFrames in that case.
        Rearm(AnimationEvents);
    }

    /// <summary>Children that are playing continue to their own end.</summary>
    public void EndAnimation(bool interrupted)
    {
        // Ending an idle handler raises no end event.
        if (!m_Playing)
            return;
        PlayGuaranteed(AnimationTree);
        PlayGuaranteed(AnimationEvents);
        // Cleared before the end event is raised, so that a listener finds the handler idle and
        // may end it again without effect.
        m_Playing = m_PlayingTree = m_DelayStart = false;
        m_Counter = 0;
        m_Timer = 0;
        OnAnimationEndEvent.Raise();
        OnAnimationEnd(interrupted);
    }

    public void KillAnimation() => EndAnimation(true);

    public bool IsPlaying() => m_Playing;

    /// <summary>True if this handler or any descendant is playing.</summary>
    public bool IsTreePlaying() => FlattenAnimationTree().Exists(static handler => handler.Exists() && handler.m_Playing);

    /// <summary>All handlers of the tree in breadth-first order, without duplicates. The result is cached.</summary>
    public List<UIBaseAnimationHandler> FlattenAnimationTree()
    {
        if (m_FlattenedTree != null)
            return m_FlattenedTree;
        m_FlattenedTree = [this];
        // The list grows while it is read, which an index allows and foreach would not. The check
        // for known handlers also ends the loop if a tree leads back to itself.
        for (int i = 0; i < m_FlattenedTree.Count; i++)
        {
            foreach (AnimationTreeNode node in m_FlattenedTree[i].AnimationTree)
            {
                if (node.Handler.Exists() && !m_FlattenedTree.Contains(node.Handler))
                    m_FlattenedTree.Add(node.Handler);
            }
        }

        return m_FlattenedTree;
    }

    public float GetTotalDuration() =>
        StartDelay + (Core.Util.Approximately(Duration, DIFFER_DURATION) ? GetContentDuration() : Duration);

    public float GetTiming(float timing, bool afterStartDelay)
    {
        // With a start delay of .5 and content of 2 s, -1 gives 2.5; a timing of 1 gives 1.5 after
        // the start delay, otherwise 1.
        if (Core.Util.Approximately(timing, DIFFER_DURATION))
            return GetTotalDuration();
        return afterStartDelay ? StartDelay + timing : timing;
    }

    public void SetStartDelay(float startDelay)
    {
        EndAnimation(true);
        StartDelay = startDelay;
    }

    public void AddAnimationEvent(float timing, Action action) => AddAnimationEvent(false, timing, action);

    /// <summary>Adds to an existing event at the same time, if there is one.</summary>
    public void AddAnimationEvent(bool afterStart, float timing, Action action)
    {
        AnimationEvent? moment = Array.Find(AnimationEvents, known => Core.Util.Approximately(known.Timing, timing));
        if (moment == null)
        {
            moment = new AnimationEvent { AfterStartDelay = afterStart, Timing = timing, Guaranteed = true };
            // Assigns a new array, so a loop that is just playing events finishes over the old
            // one.
            AnimationEvents = [.. AnimationEvents, moment];
            Validate();
        }

        moment.Event.Add(action);
    }

    public void ForceAllEvents()
    {
        // Marks the events as played, so they don't fire again in this play.
        foreach (AnimationEvent moment in AnimationEvents)
            moment.Play();
    }

    /// <summary>For templates to bind to the end event.</summary>
    public void DestroyMyself() => World.Destroy(Object);

    /// <summary>Fills in missing names, corrects times and sorts the children.</summary>
    public void Validate()
    {
        if (HandlerName.Length == 0)
            HandlerName = GetContentName();
        Duration = ValidateTimeValue(Duration);
        foreach (AnimationTreeNode node in AnimationTree)
        {
            node.Name = node.Handler?.HandlerName ?? "Null";
            node.Timing = ValidateTimeValue(node.Timing);
        }

        foreach (AnimationEvent moment in AnimationEvents)
            moment.Timing = ValidateTimeValue(moment.Timing);
        // Comes last because the order depends on the times and names set above.
        Array.Sort(AnimationTree);
        OnContentValidation();
    }

    public virtual bool IsContentLooped() => false;

    public virtual float GetContentDuration() => 0;

    public virtual string GetContentName() => "";

    /// <summary>
    /// Called by PlayAnimation before either delay, whereas StartAnimation waits for both.
    /// </summary>
    protected virtual void InitializeAnimation()
    {
    }

    protected virtual void StartAnimation()
    {
    }

    protected virtual void OnAnimationUpdate()
    {
    }

    protected virtual void OnAnimationEnd(bool interrupted)
    {
    }

    protected virtual void OnContentValidation()
    {
    }

    protected override void WhenEnabled()
    {
        if (!m_Playing && GetTrigger == Trigger.OnEnable)
            PlayAnimation();
    }

    protected override void WhenDisabled() => EndAnimation(true);

    protected override void EachFrame()
    {
        if (!m_Playing || IsWaitingForFrames())
            return;
        m_Timer += FrameTime;
        if (m_PlayingTree)
        {
            // Runs before the start delay is checked, so moments can fall within the delay.
            PlayDue(AnimationTree);
            PlayDue(AnimationEvents);
        }

        // Checked again because a child or event may just have ended this animation.
        if (!m_Playing || IsWaitingForStart())
            return;
        OnAnimationUpdate();
        if (m_Timer > GetTotalDuration())
            EndAnimation(false);
    }

    private bool IsWaitingForFrames()
    {
        if (!m_FrameDelayStart)
            return false;
        m_Counter += Time.Beats;
        // With one beat per frame, a delay of 2 waits for two frames and goes on in the third,
        // which already advances the timer.
        if (m_Counter <= StartFrameDelay)
            return true;
        m_FrameDelayStart = false;
        Rearm(AnimationTree);
        Begin();
        return false;
    }

    private bool IsWaitingForStart()
    {
        if (!m_DelayStart)
            return false;
        if (m_Timer <= StartDelay)
            return true;
        // Cleared first, since Begin does nothing while it is set.
        m_DelayStart = false;
        Begin();
        return false;
    }

    private void Begin()
    {
        // During a start delay the call is dropped, and IsWaitingForStart repeats it later, so the
        // start event is raised at most once per play.
        if (m_DelayStart)
            return;
        OnAnimationStartEvent.Raise();
        StartAnimation();
    }

    private void Rearm(AnimationMoment[] moments)
    {
        foreach (AnimationMoment moment in moments)
            moment.Rearm(m_DelayStart);
    }

    private void PlayDue(AnimationMoment[] moments)
    {
        foreach (AnimationMoment moment in moments)
        {
            if (!moment.Played && GetTiming(moment.Timing, moment.AfterStartDelay) < m_Timer + Core.Util.EPSILON)
                moment.Play();
        }
    }

    private static void PlayGuaranteed(AnimationMoment[] moments)
    {
        foreach (AnimationMoment moment in moments)
        {
            if (moment.Guaranteed)
                moment.Play();
        }
    }
}
