/*
 * Writes a curve's value into the z component of a transform's rotation while a timer runs.
 * SqueeEvent starts the timer unless it is already running, EachFrame advances it, and Stop ends
 * it and resets the rotation.
 */
namespace Ironvale.Game;

/// <summary>Tilts something quickly.</summary>
public sealed class UISqueeAnimation : Behaviour
{
    private float m_Timer;
    private bool m_Squee;

    /// <summary>If null, this object is used.</summary>
    [Authored] public Transform? TransformToSquee { get; private set; }

    [Authored] public float Duration { get; private set; } = .05f;

    /// <summary>The z component of the rotation.</summary>
    [Authored] public Curve Curve { get; private set; } = Curve.Linear;

    [Authored] public bool Loop { get; private set; }

    /// <summary>True while tilting.</summary>
    public new bool IsRunning => m_Squee;

    public void SqueeEvent()
    {
        TransformToSquee ??= Transform;
        if (m_Squee)
            return;
        Duration = MathF.Max(Duration, 0);
        m_Timer = 0;
        m_Squee = true;
    }

    public void Stop()
    {
        m_Timer = 0;
        m_Squee = false;
        (TransformToSquee ?? Transform).Rotation = Quaternion.Identity;
    }

    protected override void EachFrame()
    {
        if (!m_Squee)
            return;
        m_Timer += Time.Step;
        Quaternion turn = TransformToSquee!.Rotation;
        // At .025 s of a .05 s Duration, the curve is read at .5. The last step may read it
        // slightly beyond 1.
        turn.Z = Curve.Evaluate(Duration > 0 ? m_Timer / Duration : 1);
        TransformToSquee.Rotation = turn;
        if (m_Timer <= Duration)
            return;
        // A loop goes on until Stop. Without one, the last tilt remains, as only Stop sets the
        // identity rotation.
        if (Loop)
            m_Timer = 0;
        else
            m_Squee = false;
    }
}
