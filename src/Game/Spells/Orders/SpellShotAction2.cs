namespace Ironvale.Game;

/// <summary>
/// A shot that a spell orders: the unit turns to its aim and fires on the events of its animation. A hero who falls meanwhile and gets up
/// again goes on with the events that are left.
/// </summary>
public abstract class SpellShotAction2 : AnimatorAction2
{
    public AttackInfo m_Attack;
    public Template? m_ProjectilePrefab;

    /// <summary>Seconds.</summary>
    [Authored] private float m_TimeToFaceTarget = 0.25f;
    private float m_Timer = -1;
    private int m_EventsDone;

    public override Priority ActionPriority => Priority.Spell;

    /// <summary>Null when the target is gone.</summary>
    protected abstract Vector3? Aim { get; }

    protected abstract void Fire(int eventCount, int totalEvents);

    protected override void OnBegin()
    {
        SetAllowed(true);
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

    protected sealed override void OnAnimatorEvent(int eventCount, int totalEvents)
    {
        if (eventCount < m_EventsDone)
            return;
        bool isLast = eventCount >= totalEvents - 1;
        m_EventsDone = isLast ? 0 : eventCount + 1;
        SetAllowed(!isLast);
        Fire(eventCount, totalEvents);
    }
}
