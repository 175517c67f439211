namespace Ironvale.Engine;

/// <summary>The playback of one state, from entering to exiting it.</summary>
internal sealed class StateRun(Animator animator)
{
    private AnimatorState m_State = null!;
    private double m_Before;
    private double m_Now;

    /// <summary>Fraction of the clip by which <see cref="Animator.Pace"/> has brought its poses forward.</summary>
    private double m_Lead;

    /// <summary>Index of the state in its layer.</summary>
    public int Index { get; private set; }

    public int Hash => m_State.Hash;

    public StateInfo Info => new(m_State.Hash, (float)m_Now, m_State.Length, m_State.Speed, m_State.Loops);

    /// <summary>Seconds into the clip.</summary>
    public float Time => (float)((m_State.Loops ? (m_Now + m_Lead + Phase) % 1 : m_Now) * m_State.Length);

    /// <summary>Clips with events stay in time with them.</summary>
    private float Phase => HasEvents ? 0 : animator.Phase;

    private bool HasEvents => m_State.Clip is not { Events: [] };

    public void Start(AnimatorState state, int place)
    {
        m_State = state;
        Index = place;
        m_Before = m_Now = m_Lead = 0;
    }

    public void Advance(float seconds)
    {
        m_Before = m_Now;
        double step = seconds * m_State.Speed / m_State.Length;
        m_Now += step;
        m_Lead += HasEvents ? 0 : step * (animator.Pace - 1);
        if (!m_State.Loops)
            m_Now = Math.Min(m_Now, 1);
    }

    public bool HasPassed(float exit) => m_Now >= (m_State.Loops ? exit : Math.Min(exit, 1));

    /// <summary>Raises the clip events passed since the last call.</summary>
    public void RaiseEvents(SceneObject target)
    {
        double from = m_Before;
        double to = m_Now;
        m_Before = m_Now;
        if (to <= from || m_State.Clip is not { Events.Length: > 0 } clip)
            return;

        bool isOver = !m_State.Loops && to >= 1;
        for (double lap = Math.Floor(from); lap < to; lap++)
        {
            foreach (ClipEvent phase in clip.Events)
            {
                double at = lap + phase.Time / clip.Length;
                if (at >= from && (at < to || isOver))
                    target.Send(phase.Method, phase.Argument);
            }
        }
    }
}
