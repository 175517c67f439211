namespace Ironvale.Game;

/// <summary>The hero fires a volley at the enemy nearest to the cast point.</summary>
public sealed class MorvekSpell : HeroOrderSpell, ISpellTargeting
{
    public float m_TotalDamage = 50;

    public List<Unit> GetTargets(Vector3 position) => FindNearestEnemy(position);

    protected override bool OnBegin() => GetTargets(Transform.Position).Count > 0 && Give<MorvekSpellAction2>(volley =>
    {
        volley.SetTarget(this, Transform.Position);
        volley.m_Attack.deltaHP = -m_TotalDamage;
    });
}
