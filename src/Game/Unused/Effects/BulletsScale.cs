namespace Ironvale.Game;

/// <summary>Makes a spray of bullets narrower and longer the farther away its target is.</summary>
/// <remarks>Unused: it is for an animation event, and no animation has it.</remarks>
public sealed class BulletsScale : Behaviour
{
    private const float FAR = 7;

    public ParticleSystem[] m_Emitters = [];
    public Transform? m_Target;

    /// <summary>Degrees, near and far.</summary>
    public float m_MaxAngle = 7, m_MinAngle = 2.5f;
    public float normalizer = 1;

    /// <summary>May be called by an animation.</summary>
    public void UpdateDistance()
    {
        if (!m_Target.Exists())
            return;
        float distance = Vector3.Distance(Transform.Position, m_Target.Position) * normalizer;
        foreach (ParticleSystem emitter in m_Emitters.Where(static emitter => emitter.Exists()))
        {
            emitter.Shape.Angle = Maths.Lerp(m_MaxAngle, m_MinAngle, distance / FAR);
            emitter.Get<ParticleRenderer>()?.Stretch = distance / MathF.Max(emitter.Main.Speed.High, Util.EPSILON);
        }
    }
}
