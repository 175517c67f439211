/*
 * Holds the card being dragged and answers what kind it is; before Initialize the kind queries
 * return false and the getters null.
 */
namespace Ironvale.Game.UI;

/// <summary>The card that follows the pointer during a drag.</summary>
public sealed class PreBattleDragPanel : Behaviour
{
    private IRosterItem? m_RosterItem;

    [Authored] private SquadCardFace m_Face = null!;

    public IRosterItem? GetItem() => m_RosterItem;

    public SquadData? GetCardData() => m_RosterItem?.GetSquadData();

    public bool IsUnit() => m_RosterItem is RosterUnit;

    public bool IsSpell() => m_RosterItem is RosterSpell;

    public bool IsLeader() => m_RosterItem?.IsLeader() == true;

    public void Initialize(IRosterItem card)
    {
        m_RosterItem = card;
        UpdateDisplay();
    }

    /// <summary>
    /// Needs a card, so Initialize stores it before calling this.
    /// </summary>
    public void UpdateDisplay() => m_Face.Show(m_RosterItem!);
}
