using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>Resupplying the shown card and levelling it up.</summary>
public sealed partial class UnitInfoPanel
{
    /// <summary>Bound to the resupply button.</summary>
    public void ButtonBeginSupply()
    {
        if (m_RosterItem?.NeedsResupply() != true)
            return;
        int price = m_RosterItem.GetResupplyCost();
        if (CurrencyManager.Instance.CanAffordCost(CurrencyType.Metal, price))
            InstantSupply();
        else
            CantAffordResupplyScreen.Prompt(price, CurrencyType.Metal, InstantSupply);
    }

    /// <summary>Heals the unit or adds one charge. The server charges Diamonds for missing Metal.</summary>
    public void InstantSupply()
    {
        if (m_RosterItem?.NeedsResupply() != true)
            return;
        if (m_RosterItem is RosterUnit unit)
        {
            unit.SetHealed();
            ServerInterface.CompleteHeal(unit, unit.GetHealCost());
        }
        else if (m_RosterItem is RosterSpell spell)
        {
            spell.AddCharge();
            ServerInterface.UpdateCharges(spell);
            PreBattleSquadSelectScreen.Get()?.OnAllSpellsRecharged();
        }

        Refresh();
        AudioManager.Instance?.PlaySoundAndForget(SoundNames.UI_RECHARGE);
        ResupplyFX?.PlayAnimation();
        UnitCollection.GetIfOpen()?.PlayResupplyFX();
    }

    /// <summary>Finishes a heal if the player holds its price in Diamonds.</summary>
    public void ButtonFinishSupply()
    {
        int price = (m_RosterItem as RosterUnit)?.GetHealCost() ?? 0;
        if (CurrencyManager.Instance.CanAffordCost(CurrencyType.HardCurrency, price))
        {
            FinishSupply();
            return;
        }

        AudioManager.Instance?.PlayButtonSound(AudioManager.ButtonType.GENERIC);
        NeedCurrencyScreen.Prompt(CurrencyType.HardCurrency, price, OnCantAffordUnitStoreButtonClicked);
    }

    public void FinishSupply() => InstantSupply();

    public void ClickUpgrade()
    {
        if (m_RosterItem is not { } card)
            return;
        if (!CurrencyManager.Instance.CanAffordCost(CurrencyType.Unit, card.GetLevelUpCost()))
        {
            ScreenManager.Get().OpenScreen<CantAffordUnitUpgradeScreen>(ScreenType.CantAffordUnitUpgrade)
                ?.Initialize(card, CompletedUpgrade, OnCantAffordUnitStoreButtonClicked, returnToUnit: false);
            return;
        }

        card.LevelUp(canSpendHardCurrency: false);
        Refresh();
        CompletedUpgrade();
    }

    private void CompletedUpgrade()
    {
        if (m_RosterItem != null)
            UnitCollection.RaiseRosterItemUpgrade(m_RosterItem);
    }

    /// <summary>The card waits behind the store.</summary>
    private static void OnCantAffordUnitStoreButtonClicked(CurrencyType type) =>
        StoreScreen.ShowResourcesAbove("Unit_Info_Panel", type);
}
