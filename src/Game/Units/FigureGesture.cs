namespace Ironvale.Game;

/// <summary>A gesture that is shown once over whatever the animator does: it begins with a snap, and fades before it ends.</summary>
internal sealed class FigureGesture(Animator animator, int layer)
{
    /// <summary>Part of the way into and out of the gesture, in a second.</summary>
    private const float SNAP = 20, EASE = 5;

    private double m_Start = double.MinValue;
    private float m_Length;

    /// <summary>How much of the gesture is seen.</summary>
    public float Weight { get; private set; }

    /// <summary>Seconds since it began.</summary>
    public float Age => (float)(Time.Now - m_Start);

    public void Play(AnimatorState state)
    {
        (m_Start, m_Length) = (Time.Now, state.Clip!.Length);
        animator.Play(state.Hash, layer);
    }

    /// <param name="isAllowed">False to end it early.</param>
    public void Update(bool isAllowed)
    {
        float wanted = isAllowed && Age + 1 / EASE < m_Length ? 1 : 0;
        if (Weight == wanted)
            return;
        Weight += Math.Clamp(wanted - Weight, -EASE * Time.Step, SNAP * Time.Step);
        animator.SetWeight(layer, Weight);
    }
}
