namespace Ironvale.Game;

/// <summary>Makes its unit refuse crowd control merely by being listed, and shows an effect when a stun bounces off.</summary>
public sealed class CCImmunityPassive : Passive2, IPreHitReciever
{
    private readonly ImpactEffect m_HitEffect = new();

    [Authored] private Template? m_OnHitEffectPrefab;
    [Authored] private PreHitPriority m_HitPriority = PreHitPriority.CCImmune;

    public PreHitPriority HitPriority => m_HitPriority;

    public override bool IsPassiveDone() => false;

    public void OnPreHit(Hit hit)
    {
        if (hit.info.onHitAction2 is CCAction2)
            m_HitEffect.Show(m_OnHitEffectPrefab, m_Unit, hit);
    }
}
