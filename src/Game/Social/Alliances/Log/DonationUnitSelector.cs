/*
 * Lists the units and spells of the player's roster that may be requested, and keeps at most one
 * request button open among them. Initialize rebuilds the list and needs the wallet and its
 * donation limits to be there. The cards call back through OnItemSelected when they are clicked,
 * and close the screen after a request.
 */
using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>Lets the player choose the card to ask their alliance for.</summary>
public sealed class DonationUnitSelector : Screen
{
    private readonly List<DonationUnitItem> m_Units = [];

    [Authored] private DonationUnitItem m_ItemPrefab = null!;
    [Authored] private ScrollView m_ScrollRect = null!;
    [Authored] private Text m_MaxRequestsText = null!;

    public void Initialize()
    {
        ClearItems();
        PlayerWallet wallet = PlayerWallet.Get()!;
        AllianceDonationLimits limits = wallet.DonationLimits!;
        LocUtil.LocalizeAndAssignText(
            m_MaxRequestsText, "Text_ALLIANCE_Request_Limits", limits.m_Request_Common, limits.m_Request_Rare, limits.m_Request_Epic);
        IRosterItem[] cards = [.. wallet.GetCurrentRosterUnits(), .. wallet.GetCurrentRosterSpells()];
        // A rarity with a request limit of 0 gets no cards.
        foreach (IRosterItem card in cards.Where(card => limits.GetRequest(card.GetRarity()) > 0))
            AddItem(card);
    }

    public void ClearItems() => m_Units.DestroyRows();

    public void AddItem(IRosterItem card)
    {
        DonationUnitItem item = m_ScrollRect.AddRow(m_ItemPrefab);
        item.Init(card, this);
        m_Units.Add(item);
    }

    public void OnItemSelected(DonationUnitItem selected)
    {
        // The selected card is left out because it opens its own button after this call.
        foreach (DonationUnitItem item in m_Units.Where(item => item != selected))
            item.HideRequestPopup();
    }

    public void OnExitClicked() => Close();
}
