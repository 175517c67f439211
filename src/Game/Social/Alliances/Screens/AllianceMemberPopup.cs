/*
 * Opens the profile card of a member and shows the buttons that the viewer's rank allows.
 * ReceiveInfo stores the ID on which the three actions work, and disabling the popup empties it,
 * so a late click does nothing. Promoting and demoting go straight to the wallet, while a kick
 * must be confirmed first.
 */
using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>The profile card of a member, with the actions that officers and the leader have over lower ranks.</summary>
public sealed class AllianceMemberPopup : InspectProfilePopup
{
    [Authored] private SceneObject m_PromoteButton = null!;
    [Authored] private SceneObject m_DemoteButton = null!;
    [Authored] private SceneObject m_KickButton = null!;
    private string m_PlayerID = "";

    private static PlayerWallet Wallet => PlayerWallet.Get()!;

    public void ReceiveInfo(string userID, AllianceMemberListItem row)
    {
        m_PlayerID = userID;
        var rank = (PlayerWallet.Rank)row.Member.rank;
        // The viewer must be at least an officer and also stand above the member, so an officer
        // has no authority over another officer.
        bool hasAuthority = Wallet.GetAllianceRank() >= PlayerWallet.Rank.Officer && Wallet.GetAllianceRank() > rank;
        // Promotion ends at officer, so for a member of that rank the demote button takes its
        // place.
        m_PromoteButton.Active = hasAuthority && rank < PlayerWallet.Rank.Officer;
        m_DemoteButton.Active = hasAuthority && rank == PlayerWallet.Rank.Officer;
        m_KickButton.Active = hasAuthority;
        OpenCard(row.Transform.Position, row.Member, Factions.IntToFaction(row.Faction), toggleCurrency: true);
    }

    public void OnPromote()
    {
        if (CanAct("ERROR:You cannot promote yourself. Nice try!"))
            Wallet.PromoteAllianceMember(m_PlayerID, PlayerWallet.Rank.Officer, sendServerMessage: true);
    }

    public void OnDemote()
    {
        if (CanAct("ERROR:You cannot demote yourself."))
            Wallet.PromoteAllianceMember(m_PlayerID, PlayerWallet.Rank.Soldier, sendServerMessage: true);
    }

    public void OnKick()
    {
        if (!CanAct("ERROR:You cannot kick yourself from the Alliance!"))
            return;
        // The callback runs only once the player confirms, and by then the popup may be disabled
        // and m_PlayerID empty. The local copy keeps the member who was asked about.
        string id = m_PlayerID;
        ConfirmationScreen.Instance?.Open(new ConfirmationInfo
        {
            LocalizedTitleText = LocUtil.Localize("Text_Alliance_Kick"),
            LocalizedDescriptionText = LocUtil.Localize("Text_Alliance_KickQuestion", Wallet.GetAllianceMember(id)?.username),
            LocalizedCancelButtonText = LocUtil.Localize("Text_UI_Cancel"),
            LocalizedConfirmButtonText = LocUtil.Localize("Text_Alliance_Kick"),
            ConfirmButtonCallback = () => Wallet.RemoveAllianceMember(id, sendServerMessage: true),
        });
    }

    protected override void WhenDisabled() => m_PlayerID = "";

    /// <summary>
    /// True only for a stored ID that is not the viewer's own. An empty ID is refused silently, the
    /// viewer's own with a notice.
    /// </summary>
    private bool CanAct(string refusalForSelf)
    {
        if (m_PlayerID != Wallet.GetUserID())
            return m_PlayerID.Length > 0;
        NotificationPanel.Notify(refusalForSelf);
        return false;
    }
}
