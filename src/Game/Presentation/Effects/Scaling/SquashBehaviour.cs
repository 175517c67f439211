namespace Ironvale.Game;

/// <summary>Squashes an object and stretches it again, as if it had been set down. What it loses in height it gains in width.</summary>
public sealed class SquashBehaviour : Behaviour
{
    /// <summary>The height over the time, each as a fraction.</summary>
    [Authored] private Curve m_Height = Curve.Constant(1);

    /// <summary>In seconds.</summary>
    [Authored] private float m_Delay;
    [Authored] private float m_Duration = .45f;

    private float m_Timer = float.PositiveInfinity;

    public void Play()
    {
        m_Timer = -m_Delay;
        BuildingUnit.SetStatic(Object, isStatic: false);
    }

    protected override void EachFrame()
    {
        if (m_Timer >= m_Duration)
            return;
        m_Timer += Time.Step;
        float height = m_Height.Evaluate(Maths.Clamp01(m_Timer / m_Duration)), width = 1 / MathF.Sqrt(height);
        Transform.LocalScale = new Vector3(width, height, width);
        if (m_Timer >= m_Duration)
            BuildingUnit.SetStatic(Object);
    }
}
