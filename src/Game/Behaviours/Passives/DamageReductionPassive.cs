namespace Ironvale.Game;

/// <summary>Reduces the damage its unit takes by a tuned factor and shows where hits come from.</summary>
public sealed class DamageReductionPassive : ScaleDamagePassive2
{
    private readonly ImpactEffect m_HitEffect = new();

    [Authored] private Template? m_OnHitEffectPrefab;

    public void TuneDuration(float seconds) => m_Duration = seconds;

    public void TuneDamageReduction(float factor) => m_DamageScale = factor;

    public override void OnPreHit(Hit hit)
    {
        base.OnPreHit(hit);
        m_HitEffect.Show(m_OnHitEffectPrefab, m_Unit, hit);
    }
}
