namespace Ironvale.Game;

/// <summary>A skill that protects its unit, and so is saved until somebody strikes it.</summary>
public sealed class ShieldSkillAction2 : SkillAction2, IHitReciever
{
    /// <summary>Seconds. An attack that is under way has to end first.</summary>
    private const double UNDER_FIRE = 2;

    private double m_LastHit = double.MinValue;

    public override bool CanDoAction(Unit? target) => base.CanDoAction(target) && Time.Now - m_LastHit < UNDER_FIRE;

    public void OnHit(Hit hit)
    {
        if (hit.info.deltaHP < 0)
            m_LastHit = Time.Now;
    }
}
