/*
 * Keeps the clock of one track and moves it through its queue. Add starts an animation at once if
 * none is playing; otherwise it waits until Advance ends the one before. After the last, Current
 * and Time stay at its end, which holds the final pose.
 */
namespace Ironvale.Engine;

/// <summary>The animation that a figure plays on one track, and those queued after it.</summary>
internal sealed class FigureTrack
{
    private readonly Queue<(FigureAnimation Animation, bool Loop)> m_Queue = [];
    private bool m_Loop;
    private bool m_IsPlaying;

    public FigureAnimation? Current { get; private set; }

    public float Time { get; private set; }

    public void Clear()
    {
        m_Queue.Clear();
        Current = null;
        m_IsPlaying = false;
    }

    public void Add(FigureAnimation animation, bool loop)
    {
        if (m_IsPlaying)
        {
            m_Queue.Enqueue((animation, loop));
        }
        else
        {
            Current = animation;
            m_Loop = loop;
            Time = 0;
            m_IsPlaying = true;
        }
    }

    /// <summary>Adds the names of the animations that end meanwhile to a list.</summary>
    public void Advance(float seconds, List<string> ended)
    {
        if (m_IsPlaying)
            Time += seconds;
        while (m_IsPlaying && Time >= Current!.Duration)
        {
            if (m_Loop && m_Queue.Count == 0)
            {
                // A loop of zero length stays at 0, as the remainder would be NaN.
                Time = Current.Duration > 0 ? Time % Current.Duration : 0;
                return;
            }

            ended.Add(Current.Name);
            m_IsPlaying = m_Queue.Count > 0;
            // The excess carries over, so it is taken before Current changes: 1.2 s into a 1 s
            // animation, the next starts at .2 s.
            Time = m_IsPlaying ? Time - Current.Duration : Current.Duration;
            if (m_IsPlaying)
                (Current, m_Loop) = m_Queue.Dequeue();
        }
    }
}
