namespace Ironvale.Game;

/// <summary>A special attack against buildings only.</summary>
public sealed class EMPAttackAction2 : SpecialAttackAction2
{
    public void TuneAttackCooldown(float seconds) => m_Cooldown = seconds;

    public override bool CanDoAction(Unit? target) => base.CanDoAction(target) && BraskUtil.IsBuilding(target!);
}
