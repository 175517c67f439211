namespace Ironvale.Game;

/// <summary>A melee attack that is preferred to the main weapon against troops and heroes on foot.</summary>
public sealed class SlashAction2 : MeleeAttackAction2
{
    public override Priority ActionPriority => Priority.High;

    public void TuneMeleeDmg(float damage) => m_DPS = damage;

    public void TuneMeleeCooldownSec(float seconds)
    {
        m_Cooldown = seconds;
        m_DPS /= seconds;
    }

    public void TuneAtkRng(float range) => m_Range = range;

    public override bool CanDoAction(Unit? target) => base.CanDoAction(target) && BraskUtil.IsHuman(target!);
}
