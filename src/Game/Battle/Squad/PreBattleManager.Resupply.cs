/*
 * Prices and carries out the healing of injured soldiers and the recharging of depleted spells in
 * the equipped squad. Costs and work lists come from the same two queries, evaluated afresh on
 * each use, so a price always reflects the current cards. ResupplyAll checks the combined price
 * once and then runs both halves without further checks; each half can also be called alone with
 * its own check. Each half updates the cards, refreshes the squad screen if there is one, and
 * sends its own request with its own cost.
 */
namespace Ironvale.Game;

/// <summary>Heals and recharges the whole equipped squad for Metal. The cards change at once; the server's response settles the price.</summary>
public sealed partial class PreBattleManager
{
    /// <summary>The hero fights on any terrain.</summary>
    private static IEnumerable<RosterUnit> InjuredUnits => GetEquippedSoldiers().Where(static unit =>
        unit.IsInjured() && (unit == GetEquippedHero() || Get()?.GetCantBattleReasonForUnit(unit) == CantBattleReason.NeedResupply));

    private static IEnumerable<RosterSpell> DepletedSpells =>
        GetEquippedSpells().OfType<RosterSpell>().Where(static spell => !spell.HasMaxCharges());

    /// <summary>
    /// Units kept out by something other than their injury, such as a boat on a map without water,
    /// are neither healed nor charged for.
    /// </summary>
    public static int GetTotalUnitStartSupplyCost() => InjuredUnits.Sum(static unit => unit.GetHealCost());

    /// <summary>
    /// Pays per missing charge: a spell with 1 of 3 charges and a recharge cost of 50 adds 50 * (3
    /// - 1) = 100.
    /// </summary>
    public static int GetTotalSpellRechargeCost() =>
        DepletedSpells.Sum(static spell => spell.GetData().m_RechargeCost * (spell.GetMaxCharges() - spell.GetCurrentCharges()));

    /// <summary>The price on a "resupply all" button.</summary>
    public static int GetTotalResupplyCost() => GetTotalUnitStartSupplyCost() + GetTotalSpellRechargeCost();

    /// <summary>Says what a "resupply all" button is going to pay for.</summary>
    public static string GetResupplyLabel() => LocUtil.Localize((GetTotalUnitStartSupplyCost() > 0, GetTotalSpellRechargeCost() > 0) switch
    {
        (true, true) => "Text_BTN_ResupplyAll",
        (true, false) => "Text_BTN_Resupply",
        _ => "Text_BTN_ChargeSpells",
    });

    /// <summary>What a "resupply all" button does: heals and recharges, or offers to pay the missing Metal in Diamonds.</summary>
    public void ResupplyAll()
    {
        int total = GetTotalResupplyCost();
        if (CurrencyManager.Instance.CanAffordCost(CurrencyType.Metal, total))
        {
            AudioManager.Instance?.PlayButtonSound(AudioManager.ButtonType.GENERIC);
            ForceCompleteHealAndCharge();
        }
        else
        {
            // Nothing is healed yet; the work is passed along as a callback for the prompt to run.
            CantAffordResupplyScreen.Prompt(total, CurrencyType.Metal, ForceCompleteHealAndCharge, firstPayment: GetTotalUnitStartSupplyCost());
        }
        AudioManager.Instance?.PlaySoundAndForget(SoundNames.UI_RECHARGE);
    }

    public void ForceCompleteHealAndCharge()
    {
        // The checks are skipped because the total has been dealt with before this point. Checking
        // each half again could open a second prompt.
        TryCompleteHealEquippedUnits(skipCostCheck: true);
        TryCompleteChargeEquippedSpells(skipCostCheck: true);
        m_ScoutScreen?.UpdateSupplyContainerStates();
    }

    public void TryCompleteHealEquippedUnits(bool skipCostCheck)
    {
        // The list and the cost must both be taken before the first Heal, since healed units drop
        // out of InjuredUnits and would lower the price.
        List<RosterUnit> units = [.. InjuredUnits];
        int cost = GetTotalUnitStartSupplyCost();
        // When Metal is short, this call ends and the prompt gets a callback that starts over
        // without the check, reading units and cost anew.
        if (units.Count == 0 || (!skipCostCheck && !CanAffordOrPrompt(cost, () => TryCompleteHealEquippedUnits(skipCostCheck: true))))
            return;

        var heal = new HealInfo();
        foreach (RosterUnit unit in units)
        {
            unit.Heal();
            heal.units.Add(new UnitHealInfo { coreid = unit.GetData().m_Name });
        }
        m_SquadSelectScreen?.OnAllUnitsHealed();
        ServerInterface.InstantCompleteHeal(heal, cost);
    }

    public void TryCompleteChargeEquippedSpells(bool skipCostCheck)
    {
        // As with healing, copied and priced before any charges are set, because a full spell
        // leaves the query.
        List<RosterSpell> spells = [.. DepletedSpells];
        int cost = GetTotalSpellRechargeCost();
        if (spells.Count == 0 || (!skipCostCheck && !CanAffordOrPrompt(cost, () => TryCompleteChargeEquippedSpells(skipCostCheck: true))))
            return;

        var updates = new ChargeUpdates();
        foreach (RosterSpell spell in spells)
        {
            spell.SetCharges(spell.GetMaxCharges());
            updates.units.Add(new ChargeInfo { coreid = spell.GetData().m_Name, charges = spell.GetMaxCharges() });
        }
        m_SquadSelectScreen?.OnAllSpellsRecharged();
        ServerInterface.InstantCompleteCharge(updates, cost);
    }

    /// <summary>
    /// False means that a prompt has been opened, so the caller must stop and leave the work to the
    /// callback.
    /// </summary>
    private static bool CanAffordOrPrompt(int cost, Action paid)
    {
        if (CurrencyManager.Instance.CanAffordCost(CurrencyType.Metal, cost))
            return true;
        CantAffordResupplyScreen.Prompt(cost, CurrencyType.Metal, paid);
        return false;
    }
}
