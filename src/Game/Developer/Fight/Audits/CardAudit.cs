/*
 * Checks the action points, squad cards and spells in each frame of an undecided battle, once the
 * HUD is loaded and open. Lasts filters out states that pass quickly, and Note keeps each distinct
 * message once.
 */
using Ironvale.Game.UI;

namespace Ironvale.Game.Developer;

/// <summary>Looks for cards that never come back, and for wrong action points.</summary>
public sealed class CardAudit : BattleAudit
{
    private const double LONGEST = 2, LONGEST_SPELL = 60;

    protected override void CheckFrame()
    {
        if (ActionPoints.Get() is not { } points
            || ScreenManager.Get().GetScreen<UnitHUD>(ScreenType.UnitHUD) is not { IsDoneLoading: true } hud || !hud.IsOpen())
            return;
        float amount = points.GetRawActionPoints();
        // Written as a negated range so that NaN is noted too; it would slip through two tests for
        // too low and too high.
        if (!(amount >= 0 && amount <= points.GetMaxActionPoints()))
            Note($"There are {amount} action points");
        foreach (UnitSpawningPanel squad in hud.GetPanels().OfType<UnitSpawningPanel>())
        {
            if (Lasts(squad, "empty", squad.IsSpawned() && !squad.IsUnitAlive(), LONGEST))
                Note($"The card of {squad.GetUnitData()?.m_FullName} stays on the field without anybody");
        }

        World.All<BaseSpell>().ForEach(Check);
    }

    private void Check(BaseSpell spell)
    {
        int rest = spell.CooldownSecondsRemaining();
        if (Lasts(spell, "active", spell.IsActive() && spell is not BaseSummonSpell, LONGEST_SPELL))
            Note($"{spell.Name} goes on for ever");
        // The rest is in whole seconds, so the limit is rounded up: with a cooldown of 7.5, 8
        // passes and 9 is noted.
        if (rest > MathF.Ceiling(spell.GetData().m_CostCooldown))
            Note($"{spell.Name} needs {rest} s");
        if (Lasts(spell, "cooling down", !spell.IsActive() && rest > 0, spell.GetData().m_CostCooldown + LONGEST))
            Note($"{spell.Name} stays on cooldown");
    }
}
