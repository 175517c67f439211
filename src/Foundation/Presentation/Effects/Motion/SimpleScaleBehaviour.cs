namespace Ironvale.Game;

/// <summary>Pulses an object's scale along a curve, which is sampled backwards.</summary>
public sealed class SimpleScaleBehaviour : Behaviour
{
    public Curve m_ScaleCurve = Curve.Linear;

    /// <summary>Multiplier for the curve.</summary>
    public float m_Scale = 1;

    /// <summary>Seconds.</summary>
    public float m_Duration = 0.5f;
    public bool m_Loop;

    private float m_Timer = -1;

    /// <summary>Does nothing if the object lacks this component.</summary>
    public static void StartAnimation(SceneObject obj) => obj.Get<SimpleScaleBehaviour>()?.Trigger();

    /// <summary>Leaves the object at the pulse's final scale.</summary>
    public static void StopAnimation(SceneObject obj)
    {
        if (obj.Get<SimpleScaleBehaviour>() is not { } pulse)
            return;
        pulse.SetScale(0);
        pulse.m_Timer = -1;
    }

    public void Trigger() => m_Timer = m_Duration;

    protected override void EachFrame()
    {
        if (m_Timer <= 0)
            return;
        m_Timer -= Time.Step;
        SetScale(Maths.Clamp01(m_Timer / m_Duration));
        if (m_Timer <= 0 && m_Loop)
            Trigger();
    }

    private void SetScale(float share) => Transform.LocalScale = new Vector3(m_Scale * (m_ScaleCurve.Evaluate(share) - 1) + 1);
}
