/*
 * Plays a timed list of actions. Play turns both authored arrays into entries of one pending list,
 * and EachFrame advances the timer, then removes and runs each entry whose time has passed.
 * Starting a figure also pushes m_Duration out to the end of its animations, so the sequence
 * counts as playing until both the list and that time have run out.
 */
namespace Ironvale.Game;

/// <summary>Raises events and starts figures at given times.</summary>
public sealed class UIAnimationSequence : Behaviour
{
    private readonly List<SequenceAction> m_CurrentSequence = [];
    private bool m_Playing;
    private float m_Timer;
    private float m_Duration;

    private readonly record struct SequenceAction(Action<int> Action, int Index, float Timing);

    [Authored] public bool PlayOnEnable { get; private set; }
    [Authored] public EventSequenceElement[] EventSequence { get; private set; } = [];
    [Authored] public SkeletalSequenceElement[] SkeletalSequence { get; private set; } = [];

    public bool IsPlaying() => m_Playing;

    /// <summary>Actions left over from an earlier play still run.</summary>
    public void Play()
    {
        m_Timer = 0;
        m_Playing = true;
        m_CurrentSequence.AddRange(EventSequence.Select((element, i) => new SequenceAction(StartEvent, i, element.Timing)));
        m_CurrentSequence.AddRange(SkeletalSequence.Select((element, i) => new SequenceAction(StartSkeletalAnimation, i, element.Timing)));
    }

    public void StartEvent(int index) => EventSequence[index].Event.Raise();

    public void StartSkeletalAnimation(int index)
    {
        SkeletalSequenceElement element = SkeletalSequence[index];
        // A target that is null or has no figure is skipped and stays as it was.
        if (element.Target?.Get<SpriteFigure>() is not { } figure)
            return;
        element.Target.Active = true;
        if (element.InitialSkinName.Length > 0)
            figure.InitialSkin = element.InitialSkinName;
        figure.StartAnimation = element.InitialAnimationName;
        figure.StartLoop = false;
        figure.Reinitialise();

        // Clip lengths are divided by the figure's speed: begun at 1 s, a 3 s clip at TimeScale 2
        // ends at 2.5 s on the timer.
        float end = m_Timer + ((figure.Current(0)?.Duration ?? 0) / figure.TimeScale);
        foreach (AddedAnimationInfo added in element.AddedAnimations)
            end += figure.Queue(0, added.AnimationName, added.Loop) / figure.TimeScale;
        m_Duration = MathF.Max(m_Duration, end);
    }

    protected override void WhenEnabled()
    {
        if (PlayOnEnable)
            Play();
    }

    protected override void EachFrame()
    {
        if (!m_Playing)
            return;
        m_Timer += Time.Step;
        for (int i = 0; i < m_CurrentSequence.Count; i++)
        {
            SequenceAction due = m_CurrentSequence[i];
            if (due.Timing >= m_Timer)
                continue;
            // Removed before it runs, with the index stepped back so that the entry moving into
            // this place is not missed.
            m_CurrentSequence.RemoveAt(i--);
            due.Action(due.Index);
        }

        m_Playing = m_CurrentSequence.Count > 0 || m_Timer <= m_Duration;
    }
}
