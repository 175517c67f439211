namespace Ironvale.Game;

/// <summary>A skill for closing in on an enemy that is out of reach.</summary>
public sealed class ChargeAction2 : SkillAction2
{
    private const float MIN_GAP = 1.5f;

    public override bool CanDoAction(Unit? target) =>
        base.CanDoAction(target) && IsLivingEnemy(target) && !BraskUtil.UnitsInRange(m_Unit, target, m_Unit.GetEngageDistance() + MIN_GAP);
}
