namespace Ironvale.Game;

/// <summary>Adds to an object's scale over time.</summary>
/// <remarks>Unused: no effect carries it.</remarks>
public sealed class ScaleOverTime : Behaviour
{
    /// <summary>Remaining seconds.</summary>
    public float m_Duration = 1;

    /// <summary>Remaining change in scale.</summary>
    public Vector3 m_Scale = new(2);

    protected override void EachFrame()
    {
        if (m_Duration < Util.EPSILON)
            return;
        Vector3 added = m_Scale * (MathF.Min(m_Duration, Time.Step) / m_Duration);
        Transform.LocalScale += added;
        m_Scale -= added;
        m_Duration -= Time.Step;
    }
}
