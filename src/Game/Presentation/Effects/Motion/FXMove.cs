namespace Ironvale.Game;

/// <summary>Moves part of an effect away from its place and back along a curve: a stamp comes down, a bell swings, an accordion breathes.</summary>
public sealed class FXMove : FXInterface
{
    /// <summary>By seconds since the effect started: 0 is its own place, and 1 is as far away as the other fields say.</summary>
    public Curve m_Way = Curve.Constant(0);

    public Vector3 m_Shift;

    /// <summary>Euler angles in degrees.</summary>
    public Vector3 m_Turn;

    /// <summary>Times its own size.</summary>
    public Vector3 m_Size = Vector3.One;

    /// <summary>Begins again when the curve has ended.</summary>
    public bool m_Loop;

    private Vector3 m_Place, m_Scale;
    private Quaternion m_Pose;
    private float m_Time;

    public override void OnInitialize()
    {
        m_Place = Transform.LocalPosition;
        m_Pose = Transform.LocalRotation;
        m_Scale = Transform.LocalScale;
    }

    protected override void OnPlay(EngineObject? owner)
    {
        m_Time = 0;
        Pose();
    }

    protected override void EachFrame()
    {
        m_Time += Time.Step;
        if (m_Loop && m_Time > m_Way.Length)
            m_Time -= m_Way.Length;
        Pose();
    }

    private void Pose()
    {
        float away = m_Way.Evaluate(m_Time);
        Transform.LocalPosition = m_Place + m_Shift * away;
        Transform.LocalRotation = m_Pose * Maths.FromEuler(m_Turn * away);
        Transform.LocalScale = m_Scale * Vector3.Lerp(Vector3.One, m_Size, away);
    }
}
