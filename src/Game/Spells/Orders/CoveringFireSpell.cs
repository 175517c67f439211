/*
 * Hands each cast's place, radius and damage to the hero's CoveringFireSpellAction2, which does
 * the firing.
 */
namespace Ironvale.Game;

/// <summary>The hero covers an area with fire.</summary>
public sealed class CoveringFireSpell : HeroOrderSpell, ISpellTargeting
{
    public float m_Radius = 3;
    public float m_TotalDamage = 50;

    public override Vector2 GetExtents() => new(m_Radius);

    public List<Unit> GetTargets(Vector3 position) => FindBelowShots(position, m_Radius);

    public override bool IsWastedAt(Vector3 position) => IsWastedShot(position, m_Radius);

    protected override bool OnBegin() => !IsWasted() && Give<CoveringFireSpellAction2>(fire =>
    {
        fire.SetTarget(Transform.Position, m_Radius);
        // Negative because it is a change in health. The action splits it among its animation
        // events: 50 over 5 events gives -10 each.
        fire.m_Attack.deltaHP = -m_TotalDamage;
    });
}
