namespace Ironvale.Game;

/// <summary>Scales the damage its unit takes.</summary>
public class ScaleDamagePassive2 : TimedPassive2, IPreHitReciever
{
    /// <summary>1.5 takes half as much again.</summary>
    public float m_DamageScale = 1;

    /// <summary>Plays on each scaled hit.</summary>
    [Authored] private Template? m_OnHitFXPrefab;

    /// <summary>Only attacks with all of these are scaled.</summary>
    [Authored] private AttackProperties m_AttackProperties;
    [Authored] private PreHitPriority m_HitPriority = PreHitPriority.ScaleDamage;

    public PreHitPriority HitPriority => m_HitPriority;

    public void TuneDebuffDamageIncreasePercent(float factor) => m_DamageScale = factor;

    public virtual void OnPreHit(Hit hit)
    {
        if (hit.info.deltaHP >= 0 || !hit.info.HasAttackProperty(m_AttackProperties))
            return;
        hit.info.deltaHP *= m_DamageScale;
        FXManager.Spawn(m_OnHitFXPrefab, m_Unit.GetRootTransform(), child: true, autoLifetime: true, m_Unit);
    }
}
