namespace Ironvale.Game;

/// <summary>Pulses its object's scale to draw attention.</summary>
public sealed class SizeScaleComponent : Behaviour
{
    private Vector3 m_OriginScale = Vector3.One;
    private bool m_Start;
    private float m_Time;

    [Authored] public float AddSize { get; private set; } = .07f;
    [Authored] public float Frequancy { get; private set; } = 7;

    /// <summary>The current size as a multiple of the size at rest.</summary>
    public float Factor => m_Start ? Transform.LocalScale.X / m_OriginScale.X : 1;

    public void SetEnable(bool start)
    {
        Transform.LocalScale = m_OriginScale;
        m_Start = start;
        m_Time = 0;
    }

    protected override void WhenCreated() => m_OriginScale = Transform.LocalScale;

    protected override void EachFrame()
    {
        if (!m_Start)
            return;
        Transform.LocalScale = m_OriginScale + new Vector3(AddSize * MathF.Sin(m_Time * Frequancy));
        m_Time += Time.Step;
    }
}
