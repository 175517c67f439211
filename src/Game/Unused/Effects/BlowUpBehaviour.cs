namespace Ironvale.Game;

/// <summary>Throws a piece of debris into the air; it tumbles, scales and falls back.</summary>
/// <remarks>Unused: no effect carries it.</remarks>
public sealed class BlowUpBehaviour : Behaviour
{
    /// <summary>Seconds.</summary>
    public float m_StartDelay;

    /// <summary>Peak height in metres.</summary>
    public float m_Height = 2;

    /// <summary>Flight time in seconds.</summary>
    public float m_Duration = 1;

    /// <summary>Degrees per second.</summary>
    public float m_RotationVelocity = 1;
    public float m_EndScale = 1;

    private Vector3 m_InitialPosition;
    private Vector3 m_InitialScale;
    private Vector3 m_Axis;
    private float m_Timer;

    protected override void WhenStarted()
    {
        m_InitialPosition = Transform.LocalPosition;
        m_InitialScale = Transform.LocalScale;
        m_Axis = new Vector3(Rng.Shared.Float(-1, 1), Rng.Shared.Float(-1, 1), Rng.Shared.Float(-1, 1));
        Util.Normalize(ref m_Axis);
    }

    protected override void EachFrame()
    {
        if (m_StartDelay > 0)
        {
            m_StartDelay -= Time.Step;
            return;
        }

        m_Timer += Time.Step;
        float speed = 4 * m_Height / m_Duration, half = m_Duration / 2, shrunk = Maths.Clamp01((m_Timer - half) / half);
        Transform.LocalPosition = m_InitialPosition + new Vector3(0, speed * m_Timer - speed / m_Duration * m_Timer * m_Timer, 0);
        Transform.LocalRotation = Maths.AngleAxis(m_RotationVelocity * Time.Step, m_Axis) * Transform.LocalRotation;
        Transform.LocalScale = Vector3.Lerp(m_InitialScale, new Vector3(m_EndScale), shrunk * shrunk);
    }
}
