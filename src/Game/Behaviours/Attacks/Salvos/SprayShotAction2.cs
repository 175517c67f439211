namespace Ironvale.Game;

/// <summary>Suppressive fire: shoots at every enemy near the target and marks that area meanwhile.</summary>
public sealed class SprayShotAction2 : FanAttackAction
{
    [Authored] private Template? m_AOEEffect;

    private FXInstance? m_AOEEffectInstance;

    public void TuneSuppressAreaRadius(float radius) => m_Radius = radius;

    protected override void OnEnd()
    {
        base.OnEnd();
        HideArea();
    }

    protected override void OnAttack(int eventCount, int totalEvents)
    {
        if (GetTarget() is not { } target)
            return;
        FireAround(target, int.MaxValue, eventCount, CalculateDamage(totalEvents));
        if (eventCount == 0)
            ShowArea(target);
        else if (eventCount + 1 == totalEvents)
            HideArea();
    }

    private void ShowArea(Unit target)
    {
        m_AOEEffectInstance = FXManager.Spawn(m_AOEEffect, target.GetTransform(), child: true, autoLifetime: false);
        if (m_AOEEffectInstance != null)
            FXScaleBehaviour.ForceScale(m_AOEEffectInstance.GetTransform(), m_Radius);
    }

    /// <summary>Forgets the instance, because the pool may hand it to another unit once it has faded.</summary>
    private void HideArea()
    {
        if (m_AOEEffectInstance?.IsValid() == true)
            m_AOEEffectInstance.Stop(kill: false);
        m_AOEEffectInstance = null;
    }
}
