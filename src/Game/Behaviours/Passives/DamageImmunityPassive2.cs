/*
 * Sets the inherited damage scale to 0 and leaves the scaling to its base class. Hits still pass
 * through OnPreHit, which shows an impact effect facing the attacker.
 */
namespace Ironvale.Game;

/// <summary>Its unit takes no damage while it runs.</summary>
public class DamageImmunityPassive2 : ScaleDamagePassive2
{
    private readonly ImpactEffect m_HitEffect = new();
    [Authored] private Template? m_OnHitEffectPrefab;

    public void TuneImmunityDuration(float seconds) => m_Duration = seconds;

    public override void OnPreHit(Hit hit)
    {
        base.OnPreHit(hit);
        m_HitEffect.Show(m_OnHitEffectPrefab, m_Unit, hit);
    }

    protected override void OnInitialize() => m_DamageScale = 0;
}
