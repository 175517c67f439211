namespace Ironvale.Game;

/// <summary>Offsets a model from its unit's position, so that a melee attack visibly reaches its target.</summary>
public sealed class RootRetargetingBehaviour : Behaviour
{
    private Transform m_Parent = null!;
    private Transform? m_Target;
    private Vector3 m_TargetPosition;
    private Vector3 m_InitialOffset;
    private Vector3 m_AnimationTranslation;
    private float m_TargetRadius;
    private float m_Duration = 1;
    private float m_Timer = -1;

    public override int Order => -400;

    /// <param name="target">Pass the unit's own transform to move back.</param>
    /// <param name="targetRadius">The model stops this far from the target.</param>
    /// <param name="animationTranslation">How far the animation itself moves the model.</param>
    /// <param name="duration">Seconds.</param>
    public void SetUp(Transform? target, float targetRadius, Vector3 animationTranslation, float duration)
    {
        m_Target = target;
        m_TargetRadius = targetRadius;
        m_AnimationTranslation = animationTranslation;
        m_Duration = duration;
        m_InitialOffset = Transform.Position - m_Parent.Position;
        m_Timer = 0;
        FindApproach();
    }

    protected override void WhenCreated() => m_Parent = Transform.Parent ?? Transform;

    protected override void AfterFrame()
    {
        if (m_Timer < 0)
            return;

        m_Timer += Time.Step;
        float share = m_Duration > 0 ? Maths.Clamp01(m_Timer / m_Duration) : 1;
        Vector3 there = FindApproach() - Vector3.Transform(m_AnimationTranslation, m_Parent.Rotation);
        Transform.Position = m_Parent.Position + Vector3.Lerp(m_InitialOffset, there, share);
        if (share >= 1)
            m_Timer = -1;
    }

    /// <returns>The offset from the unit to its striking position.</returns>
    private Vector3 FindApproach()
    {
        if (m_Target.Exists())
        {
            Vector3 way = m_Parent.Position - m_Target.Position;
            float distance = way.Length();
            m_TargetPosition = distance < Util.EPSILON ? m_Target.Position : m_Target.Position + way * (MathF.Min(m_TargetRadius, distance) / distance);
        }

        return m_TargetPosition - m_Parent.Position;
    }
}
