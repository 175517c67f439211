namespace Ironvale.Game;

/// <summary>One projectile at the unit that a spell has picked.</summary>
public sealed class SpellAttackAction2 : SpellShotAction2
{
    [Authored, Joint] private string m_AttackLocator = "";
    private Unit? m_SpellTarget;

    protected override Vector3? Aim => m_SpellTarget.Exists() ? m_SpellTarget.GetRootPosition() : null;

    private bool HasTarget => m_SpellTarget.Exists() && BraskUtil.IsValidTarget(m_SpellTarget);

    public void SetTarget(Unit target) => m_SpellTarget = target;

    public override bool CanDoAction(Unit? target) => HasTarget;

    public override bool IsActionDone() => !HasTarget || base.IsActionDone();

    protected override void OnAnimatorEvent(int eventCount, int totalEvents)
    {
        if (eventCount == 0)
            Projectile.Spawn(m_ProjectilePrefab, FindJoint(m_AttackLocator), m_Unit, m_SpellTarget, m_Attack);
    }
}
