namespace Ironvale.Game;

/// <summary>A shot that a spell orders: the unit turns to its aim and fires on the events of its animation.</summary>
public abstract class SpellShotAction2 : AnimatorAction2
{
    public AttackInfo m_Attack;
    public Template? m_ProjectilePrefab;

    /// <summary>Seconds.</summary>
    [Authored] private float m_TimeToFaceTarget = 0.25f;
    private float m_Timer = -1;

    public override Priority ActionPriority => Priority.Spell;

    /// <summary>Null when the target is gone.</summary>
    protected abstract Vector3? Aim { get; }

    protected override void OnBegin()
    {
        m_Timer = m_TimeToFaceTarget;
        base.OnBegin();
    }

    protected override void OnUpdate()
    {
        if (m_Timer <= 0)
            return;

        m_Timer -= Time.Step;
        if (Aim is { } aim)
            m_Transform.Rotation = Maths.Blend(Util.XZLookRotation(aim - m_Transform.Position), m_Transform.Rotation, m_Timer / m_TimeToFaceTarget);
    }
}
