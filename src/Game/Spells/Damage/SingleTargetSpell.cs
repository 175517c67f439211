namespace Ironvale.Game;

/// <summary>One hit on the enemy nearest to the cast point.</summary>
public sealed class SingleTargetSpell : InstantHitSpell
{
    public TunableActionReference m_ActionOnHit = new();
    public TunablePassiveReference m_PassiveOnHit = new();

    public override List<Unit> GetTargets(Vector3 position) => FindNearestEnemy(position);

    protected override void OnInit() => Carry(m_ActionOnHit, m_PassiveOnHit);
}
