namespace Ironvale.Game;

/// <summary>Scales the damage its unit deals. The factor applies whether the passive runs or not; running shows the status effect.</summary>
public sealed class ScaleDamageDealtPassive2 : TimedPassive2
{
    /// <summary>The factor applies only against units under crowd control.</summary>
    public bool m_CheckForCC;

    [Authored] private float m_DamageMultiplier = 2;

    public void TuneDamageMultiplier(float factor) => m_DamageMultiplier = factor;

    public void TuneDuration(float seconds) => m_Duration = seconds;

    public float GetDamageMultiplier() => m_DamageMultiplier;

    public override bool CanBeginPassive() => m_DamageMultiplier >= 1 || !BraskUtil.CheckForCC(m_Unit);

    protected override void OnEnd()
    {
        base.OnEnd();
        SetAllowed(false);
    }
}
