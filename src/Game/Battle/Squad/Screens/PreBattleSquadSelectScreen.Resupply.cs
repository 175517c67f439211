/*
 * Offers resupply for one card through a supply panel, or for the whole squad through a button.
 * ShowSupplyPanel picks one of four panels by the card's kind and the side it opens on. After a
 * card changes, UpdatePanels redraws the matching cards in the collection and the slots, then
 * recalculates the button's price.
 */
namespace Ironvale.Game.UI;

/// <summary>The supply panels of single cards, and the button that resupplies the whole squad.</summary>
public sealed partial class PreBattleSquadSelectScreen
{
    [Authored] private PreBattleSupplyPanelUnit m_UnitSupplyPanel = null!;
    [Authored] private PreBattleSupplyPanelSpell m_SpellSupplyPanel = null!;
    [Authored] private PreBattleSupplyPanelUnit m_UnitSupplyPanelRoster = null!;
    [Authored] private PreBattleSupplyPanelSpell m_SpellSupplyPanelRoster = null!;
    [Authored] private Button m_ResupplyButton = null!;
    [Authored] private Text m_ResupplyButtonLabel = null!;
    [Authored] private Text m_ResupplyButtonCostText = null!;

    public static void OnResupplyAllButtonClicked() => PreBattleManager.Get()!.ResupplyAll();

    public void ShowSupplyPanel(RectTransform portrait, IRosterItem card, Action? unequip, bool isInRoster)
    {
        PreBattleSupplyPanel panel = (card is RosterSpell, isInRoster) switch
        {
            (true, true) => m_SpellSupplyPanelRoster,
            (true, false) => m_SpellSupplyPanel,
            (false, true) => m_UnitSupplyPanelRoster,
            (false, false) => m_UnitSupplyPanel,
        };
        // Hiding comes first because it covers all four panels; after Initialize it would switch
        // off the chosen one too.
        HideSupplyPanels();
        panel.Initialize(card, unequip);
        panel.AlignToPortrait(portrait);
    }

    /// <summary>
    /// A null card matches the panels that hold nothing, so it redraws the empty slots.
    /// </summary>
    public void UpdatePanelsForItem(IRosterItem? card) => UpdatePanels(shown => shown == card);

    /// <summary>
    /// The type test is false for null, so empty slots are skipped here.
    /// </summary>
    public void OnAllUnitsHealed() => UpdatePanels(static card => card is RosterUnit);

    public void OnAllSpellsRecharged() => UpdatePanels(static card => card is RosterSpell);

    public void RefreshResupplyButton()
    {
        int total = PreBattleManager.GetTotalResupplyCost();
        // A total of 0 hides the button, though its label and price are still written.
        m_ResupplyButton.Object.Active = total > 0;
        m_ResupplyButtonLabel.Value = PreBattleManager.GetResupplyLabel();
        Prices.WriteOnButton(m_ResupplyButtonCostText, CurrencyType.Metal, total);
    }

    private void UpdatePanels(Predicate<IRosterItem?> isAffected)
    {
        // Collection cards and slots are joined through their common base class, so a card shown
        // in both places is redrawn in both.
        foreach (PreBattleDraggable panel in m_UnitPanels.Concat<PreBattleDraggable>(m_DropTargets).Where(panel => isAffected(panel.GetItem())))
            panel.UpdateDisplay();
        // Healing or recharging a card changes what remains to be paid, so the total is computed
        // again even if no panel matched.
        RefreshResupplyButton();
    }

    private void HideSupplyPanels()
    {
        m_SpellSupplyPanelRoster.Object.Active = false;
        m_UnitSupplyPanelRoster.Object.Active = false;
        m_SpellSupplyPanel.Object.Active = false;
        m_UnitSupplyPanel.Object.Active = false;
    }
}
