namespace Ironvale.Game;

/// <summary>The hero fires at the enemy nearest to the cast point, however far that is.</summary>
public sealed class SnipeSpell2 : HeroOrderSpell, ISpellTargeting
{
    public List<Unit> GetTargets(Vector3 position)
    {
        UnitQuery query = UnitManager.GetQuery();
        query.SetEnemy(GetTeam());
        query.ValidTarget();
        return query.PickTarget(position);
    }

    protected override bool OnBegin() =>
        GetTargets(Transform.Position).Count > 0 && Give<SpellAttackAction2>(shot => shot.SetTarget(this, Transform.Position));
}
