namespace Ironvale.Game;

/// <summary>Moves an object by an offset over time.</summary>
/// <remarks>Unused: no effect carries it.</remarks>
public sealed class TranslateOverTime : Behaviour
{
    /// <summary>Remaining seconds.</summary>
    public float m_Duration = 1;

    /// <summary>Delay in seconds.</summary>
    public float m_Delay;

    /// <summary>Remaining offset.</summary>
    public Vector3 m_Translation = Vector3.UnitZ;

    private float m_DelayElapsed;

    protected override void EachFrame()
    {
        if (m_Duration < Util.EPSILON)
            return;
        m_DelayElapsed += Time.Step;
        if (m_DelayElapsed < m_Delay)
            return;
        Vector3 added = m_Translation * (MathF.Min(m_Duration, Time.Step) / m_Duration);
        Transform.LocalPosition += added;
        m_Translation -= added;
        m_Duration -= Time.Step;
    }
}
