/*
 * Shrinks and restores a transform's scale in two phases per bump. BipEvent stores the scale at
 * rest and starts the inward phase; EachFrame drives Step towards the reduced scale, then back
 * towards the full one, and EndBump either starts a weaker bump or finishes. The phase flags also
 * tell Approach which way it is going, so they must change before Step is called for the next
 * phase.
 */
namespace Ironvale.Game;

/// <summary>Bumps a counter that has changed: a few quick scale pulses, each weaker than the one before.</summary>
public sealed class UIBipAnimation : Behaviour
{
    private float m_Timer;
    private int m_CurrentIteration;
    private bool m_BipIn;
    private bool m_BipOut;
    private Vector3 m_CurrentScale;
    private Vector3 m_StartingScale;
    private float m_DegradedScale;
    private bool m_VerticleDone;
    private bool m_HorizontalDone;

    /// <summary>If null, this object is used.</summary>
    [Authored] public Transform? TransformToBip { get; private set; }

    /// <summary>Seconds of half a bump.</summary>
    [Authored] public float Duration { get; private set; } = .05f;

    [Authored] public float Scale { get; private set; } = .9f;
    [Authored] public int Iterations { get; set; } = 3;

    /// <summary>Added to the scale from bump to bump.</summary>
    [Authored] public float BipDegredation { get; set; } = .08f;

    [Authored] public bool Horizontal { get; private set; } = true;
    [Authored] public bool Verticle { get; private set; } = true;
    [Authored] public Curve Curve { get; private set; } = Curve.Linear;

    /// <summary>True during a bump.</summary>
    public new bool IsRunning => m_BipIn || m_BipOut;

    public void BipEvent()
    {
        TransformToBip ??= Transform;
        // A call during a bump is ignored, so a half-shrunk scale is never stored as the scale at
        // rest.
        if (IsRunning)
            return;
        Duration = MathF.Max(Duration, 0);
        // Zero still plays one bump, because EndBump counts it before comparing.
        Iterations = Math.Max(Iterations, 0);
        m_StartingScale = m_CurrentScale = TransformToBip.LocalScale;
        m_DegradedScale = Scale;
        m_CurrentIteration = 0;
        m_BipIn = true;
        Rearm();
    }

    /// <summary>Makes the current bump the last one.</summary>
    public void RunFinalBip() => m_CurrentIteration = Iterations - 1;

    protected override void EachFrame()
    {
        if (m_BipIn && Step(m_DegradedScale))
        {
            m_BipIn = false;
            m_BipOut = true;
            Rearm();
            // Begins the way back in the same frame. The result is ignored, so the bump ends in a
            // later frame at the earliest.
            Step(1);
        }
        else if (m_BipOut && Step(1))
        {
            EndBump();
        }
    }

    private void EndBump()
    {
        m_CurrentIteration++;
        // With Scale .9 and BipDegredation .08, the first bump shrinks to .9 and the second to
        // .98.
        m_DegradedScale = Scale + (BipDegredation * m_CurrentIteration);
        m_BipOut = false;
        Rearm();
        // Sets the exact scale at rest, removing what the easing left over.
        if (m_CurrentIteration >= Iterations)
            TransformToBip!.LocalScale = m_StartingScale;
        else
            m_BipIn = true;
    }

    private void Rearm()
    {
        m_Timer = 0;
        // An axis that is switched off counts as done from the start, so it neither moves nor
        // holds up the phase.
        m_VerticleDone = !Verticle;
        m_HorizontalDone = !Horizontal;
    }

    /// <summary>Covers a fraction of the remaining distance.</summary>
    /// <returns>True at the end of the phase.</returns>
    private bool Step(float factor)
    {
        float share = Time.Ease(Maths.Clamp01(Curve.Evaluate(Duration > 0 ? m_Timer / Duration : 1)));
        if (!m_VerticleDone)
            m_VerticleDone = Approach(ref m_CurrentScale.Y, m_StartingScale.Y, factor, share);
        if (!m_HorizontalDone)
            m_HorizontalDone = Approach(ref m_CurrentScale.X, m_StartingScale.X, factor, share);
        TransformToBip!.LocalScale = m_CurrentScale with { Z = TransformToBip.LocalScale.Z };
        m_Timer += Time.Step;
        // Axes may arrive early, but the phase still lasts for Duration.
        return m_VerticleDone && m_HorizontalDone && m_Timer >= Duration;
    }

    private bool Approach(ref float current, float starting, float factor, float share)
    {
        current += ((starting * factor) - current) * share;
        // The target is reached from above on the way in and from below on the way out, which
        // presumes a target below the scale at rest. Running past Duration ends the axis too.
        return (m_BipIn ? current <= starting * factor : current >= starting) || m_Timer > Duration;
    }
}
