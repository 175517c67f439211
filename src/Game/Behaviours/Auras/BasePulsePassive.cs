namespace Ironvale.Game;

/// <summary>A skill that pushes a list of passives onto the units around its owner.</summary>
public abstract class BasePulsePassive : TimedPassive2
{
    public float t_EffectRange;

    /// <summary>Reaches the own team, the owner included, instead of the enemy's.</summary>
    [Authored] protected bool m_Buff = true;
    protected Vector3 m_Position;

    [Authored] private bool m_FixedPosition;
    [Authored] private bool m_DisallowOnEnd;
    [Authored] private TunablePassiveReference[] m_AuraPassives = [];
    [Authored] private Template? m_FXPrefab;
    private FXInstance? m_FXObj;

    public override Priority ActionPriority => Priority.Skill;

    protected override void OnInitialize()
    {
        m_Position = m_Unit.GetRootPosition();
        m_AuraPassives.InstantiateAll(GetTunableHandle());
    }

    protected override void OnEnd()
    {
        base.OnEnd();
        StopRing();
        if (m_DisallowOnEnd)
            SetAllowed(false);
    }

    protected void Pulse(List<Unit> targets)
    {
        // A copy, because a push may run the shared query again.
        foreach (Unit unit in targets.ToArray())
            m_AuraPassives.PushAll(unit);
        StopRing();
        m_FXObj = AreaOf(t_EffectRange).ShowRing(m_FXPrefab);
    }

    private protected AuraArea AreaOf(float range) => new(m_Unit, range, m_FixedPosition ? m_Position : null);

    private void StopRing()
    {
        m_FXObj?.Stop(kill: false);
        m_FXObj = null;
    }
}
