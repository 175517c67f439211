namespace Ironvale.Game;

/// <summary>How a hit passes through the unit that takes it.</summary>
public abstract partial class Unit
{
    private readonly List<IHitReciever> m_HitProcesses = [];

    /// <summary>Call <see cref="HitManager.ApplyHit"/> instead, which also announces the hit.</summary>
    public void ApplyHit(Hit hit)
    {
        hit.taker = this;
        CheckDamageScale(hit);
        m_Processor.OnPreHit(hit);
        if (!hit.IsSuccess())
            return;
        m_Health.HealthChanged(hit, nonFatal: false);
        PushHitProcesses(hit);
        ApplyHitInternal(hit);
    }

    public void ReplayHit(Hit hit)
    {
        if (!hit.IsSuccess())
            return;
        m_Health.ReplayHealthChange(hit);
        ApplyHitInternal(hit);
    }

    public void PushHitProcesses(Hit hit)
    {
        if (hit.info.onHitAction2.Exists() && !m_Health.IsDead())
            hit.pushedAction = PushAction(hit.info.onHitAction2);
        if (hit.info.onHitPassive2.Exists() && !m_Health.IsDead())
            hit.pushedPassive = PushPassive(hit.info.onHitPassive2);
    }

    /// <summary>The giver's damage factor counts whether or not its passive is running.</summary>
    private void CheckDamageScale(Hit hit)
    {
        if (hit.info.deltaHP > 0 || hit.giver?.GetPassive<ScaleDamageDealtPassive2>() is not { } scale)
            return;
        if (!scale.m_CheckForCC || IsCrowdControlled())
            hit.info.deltaHP *= scale.GetDamageMultiplier();
    }

    private bool IsCrowdControlled()
    {
        if (m_Processor.GetCurrentAction() is CCAction2)
            return true;

        IReadOnlyList<Passive2> passives = m_Processor.GetPassives();
        for (int i = 0; i < passives.Count; i++)
        {
            if (passives[i] is CCPassive2 && passives[i].IsActive)
                return true;
        }

        return false;
    }

    private void ApplyHitInternal(Hit hit)
    {
        m_UI?.UpdateHealth();

        // A building that flashes with each shot loses its painting. Only blows light it up, briefly.
        if (this is not BuildingUnit)
            ShaderAnimationBehaviour.HitEffect(Object);

        // Indexed loops: a receiver may add components or hit this unit again.
        for (int i = 0; i < Object.Components.Count; i++)
            (Object.Components[i] as IHitReciever)?.OnHit(hit);
        m_Processor.GetProcesses(m_HitProcesses, active: false);
        for (int i = 0; i < m_HitProcesses.Count; i++)
            m_HitProcesses[i].OnHit(hit);
    }
}
