namespace Ironvale.Game;

/// <summary>A shot at the unit that a spell picks; at the next one if others fell that while the hero is aiming.</summary>
public abstract class UnitShotAction2 : SpellShotAction2
{
    private ISpellTargeting? m_Spell;
    private Vector3 m_CastPoint;

    protected Unit? SpellTarget { get; private set; }

    protected sealed override Vector3? Aim => SpellTarget.Exists() ? SpellTarget.GetPosition() : null;

    public void SetTarget(ISpellTargeting spell, Vector3 castPoint)
    {
        m_Spell = spell;
        m_CastPoint = castPoint;
        TakeNearest();
    }

    protected abstract void Shoot(Unit target);

    protected Unit? TakeNearest() => SpellTarget = m_Spell?.GetTargets(m_CastPoint) is [var nearest, ..] ? nearest : null;

    protected sealed override void Fire(int eventCount, int totalEvents)
    {
        if (eventCount > 0)
            return;
        if (!SpellTarget.Exists() || !BraskUtil.IsValidTarget(SpellTarget))
            TakeNearest();
        if (SpellTarget != null)
            Shoot(SpellTarget);
    }
}
