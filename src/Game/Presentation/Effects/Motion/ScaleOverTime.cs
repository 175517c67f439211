namespace Ironvale.Game;

/// <summary>Grows an object by an amount, spread over some time.</summary>
public sealed class ScaleOverTime : Behaviour
{
    /// <summary>Seconds left.</summary>
    public float m_Duration = 1;

    /// <summary>Still to add.</summary>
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
