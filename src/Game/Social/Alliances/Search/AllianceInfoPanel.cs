/*
 * Shows one search result in full and starts a join or a join request from it. Populate fills the
 * texts from the search record at once, while the member list comes later through ShowMembers. The
 * record's visibility decides which of the two buttons shows, and both clicks pass
 * ValidateJoinOrRequest before anything is sent.
 */
using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>The details of an alliance from the search list, with the button to join it or to ask for a place.</summary>
public sealed class AllianceInfoPanel : Behaviour
{
    [Authored] private AllianceSummary m_Summary = null!;
    [Authored] private Text m_MinTrophiesText = null!;
    [Authored] private AllianceMembersList m_MemberList = null!;
    [Authored] private Button m_JoinButton = null!;
    [Authored] private Button m_SendRequestButton = null!;
    private AllianceSearchInfo2 m_Alliance = new();

    private bool IsPublic => m_Alliance.visibility == 0;

    /// <summary>
    /// Tooltips point at whichever button is visible, since the other one is inactive.
    /// </summary>
    private RectTransform ShownButton => (IsPublic ? m_JoinButton : m_SendRequestButton).Rect;

    public bool IsOpen() => Object.Active;

    public void Populate(AllianceSearchInfo2 alliance)
    {
        // Stored before the request goes out, because ShowMembers compares the reply with this id.
        m_Alliance = alliance;
        // Emptied now, so the members of the previous alliance do not stand under the new name
        // while the request is on its way.
        m_MemberList.ClearMembers();
        ServerInterface.GetPlayerAllianceInfo(alliance.id, ShowMembers);
        m_Summary.PopulatePrimary(alliance.name, AllianceTexts.ToFaction(alliance.faction), alliance.banner, alliance.description);
        m_Summary.PopulateSecondary(alliance.id, alliance.num_members, isPrivate: !IsPublic);
        m_MinTrophiesText.Value = Core.Util.FormatNumber(alliance.pvpTier);
        m_JoinButton.Object.Active = IsPublic;
        m_SendRequestButton.Object.Active = !IsPublic;
        // Grey is only a look: a click still reaches OnSendJoinRequest, which explains the
        // duplicate in a tooltip.
        UI.Util.SetGreyscale(m_SendRequestButton.Face!, AllianceManager.Instance!.HasRequestedJoinThisSession(alliance.id));
    }

    public void HideInfoPanel() => Object.Active = false;

    public void OnExitClicked()
    {
        // HideInfoPanel alone leaves the button row hidden, which suits HidePanels. Going back to
        // the list needs the row again.
        HideInfoPanel();
        AllianceUIManager.Get()?.ShowJoinSearchCreateButtons();
    }

    /// <summary>Explains a refusal in a tooltip.</summary>
    public bool ValidateJoinOrRequest()
    {
        // Works on the member count from the search, not on a fresh one. With a cap of 50, 49
        // members pass and 50 do not; having exactly the required trophies is enough.
        if (m_Alliance.num_members >= AllianceUIManager.GetMemberCap())
            ShowTooltip("ALLIANCE_FULL", "Text_Alliance_ToolTip_AllianceFull_Title", "Text_Alliance_ToolTip_AllianceFull");
        else if (PlayerWallet.Get()!.GetTrophies() < m_Alliance.pvpTier)
            AllianceListItem.ShowTrophyTooltip(ShownButton, m_Alliance.pvpTier);
        else
            return true;
        return false;
    }

    public void OnJoinClicked()
    {
        if (ValidateJoinOrRequest())
            AllianceUIManager.Get()?.JoinAlliance(m_Alliance.id);
    }

    public void OnSendJoinRequest()
    {
        if (!ValidateJoinOrRequest())
            return;
        if (AllianceManager.Instance!.HasRequestedJoinThisSession(m_Alliance.id))
        {
            ShowTooltip("ALREADY_SENT_ALLIANCE_JOIN_REQUEST", "Text_BTN_Alliance", "Text_Btn_Alliance_JoinDisabled_DuplicateRequest");
            return;
        }

        // The panel closes without waiting for a reply.
        AllianceManager.Instance.SendJoinRequest(m_Alliance.id);
        NotificationPanel.Notify(LocUtil.Localize("Text_Alliance_RequestSent"));
        OnExitClicked();
    }

    /// <summary>The panel may show another alliance by now. One that has ended meanwhile has no members.</summary>
    private bool ShowMembers(AllianceInfoResponse response)
    {
        if (this.Exists() && response.allianceInfo is { } alliance && alliance.id == m_Alliance.id)
            m_MemberList.Populate(response.memberInfo ?? [], alliance.faction);
        return true;
    }

    private void ShowTooltip(string id, string titleKey, string textKey) =>
        Tips.Show(id, ShownButton, LocUtil.Localize(titleKey), LocUtil.Localize(textKey));
}
