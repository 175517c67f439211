namespace Ironvale.Game;

/// <summary>A special attack against buildings only, and only those that its effect can take hold of.</summary>
public sealed class EMPAttackAction2 : SpecialAttackAction2
{
    public void TuneAttackCooldown(float seconds) => m_Cooldown = seconds;

    public override bool CanDoAction(Unit? target) => base.CanDoAction(target) && BraskUtil.IsBuilding(target!)
        && (m_PassiveOnHit.Instance is not { } effect || target!.GetProcessor().CanPushProcess(effect));
}
