/*
 * Fills one page from two possible sources: the wallet while m_Info is null, otherwise the
 * response given to Init. Populate writes what has arrived and sets m_Populated once the members
 * are there too; until then PostLoadUpdate keeps calling it. ForceUpdate, Refresh and ClearInfo
 * reset that flag to have the data read again. The log and donation button belong to the main tab,
 * the member list and leave button to the other, and a click hides one group before it shows the
 * other.
 */
using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>Shows an alliance with its members: the player's own, with log and buttons, or another one without them.</summary>
public sealed class AllianceTabPanel : LoadingClientBehaviour
{
    [Authored] private AllianceSummary m_AllianceBasicInfo = null!;
    [Authored] private Text m_Rank = null!;
    [Authored] private Text m_Trophies = null!;
    [Authored] private Text? m_Gifts;
    [Authored] private SceneObject m_AllianceInfoParent = null!;
    [Authored] private SceneObject m_TextFetchingAllianceInfo = null!;
    [Authored] private AllianceMembersList m_MembersList = null!;
    [Authored] private AllianceLogPanel? m_AllianceLogPanel;
    [Authored] private TabButton? m_ButtonMainTab;
    [Authored] private TabButton? m_ButtonMembersTab;
    [Authored] private SceneObject? m_ButtonLeave;
    [Authored] private SceneObject? m_ButtonEdit;
    [Authored] private Button? m_ButtonDonationRequest;
    [Authored] private SceneObject? m_RequestText;
    [Authored] private SceneObject? m_Timer;
    [Authored] private Text? m_TimerText;

    /// <summary>Takes the clicks while the button is disabled, so that they can be explained.</summary>
    [Authored] private SceneObject? m_DonationButtonTooltipMask;

    /// <summary>Null for the player's own alliance, which is read from the wallet.</summary>
    private AllianceInfoResponse? m_Info;
    private bool m_Populated;

    public Faction Faction { get; private set; } = Faction.Brask;

    private static PlayerWallet Wallet => PlayerWallet.Get()!;

    /// <summary>New members must wait before they can ask for cards.</summary>
    public static long GetSecondsUntilEligible() =>
        AllianceUIManager.HasBeenInAllianceLongEnoughToRequestDonations(out int delay, out long timeInAlliance)
        || BraskDebugOptions.CheatIgnoreJoinedDonationRequestTimer.IsSet()
            ? 0
            : delay - timeInAlliance;

    public static void OnChatTabClicked()
    {
        ScreenManager.Get().CloseScreen(ScreenType.AllianceUI);
        ScreenManager.Get().OpenScreen(ScreenType.Social);
    }

    /// <summary>Shows another alliance, or that it is being fetched if the response is empty.</summary>
    public void Init(AllianceInfoResponse response)
    {
        // Nothing in this class sets it back to null, so from here on Populate no longer takes the
        // alliance from the wallet.
        m_Info = response;
        // Keeps the list from filling itself with the player's own alliance.
        m_MembersList.LoadOtherAlliance = true;
        m_MembersList.Populate(response.memberInfo ?? [], response.allianceInfo?.faction ?? -1);
        // Shows the fetching message first; Populate takes it away in the same call if the
        // response has an alliance and members. After an empty response it stays.
        ClearInfo();
        Populate();
    }

    public void ForceUpdate()
    {
        m_Populated = false;
        Populate();
    }

    /// <summary>
    /// Leaves the reading to the next update, unlike ForceUpdate, and has the log ask the server
    /// again.
    /// </summary>
    public void Refresh()
    {
        m_Populated = false;
        m_AllianceLogPanel?.QueueRefresh();
    }

    /// <summary>Hides the previous alliance until the next one has been fetched.</summary>
    public void ClearInfo()
    {
        m_Populated = false;
        m_AllianceBasicInfo.Clear();
        ShowFetching(true);
    }

    /// <summary>The player has just joined.</summary>
    public void Welcome() => m_AllianceBasicInfo.Celebrate();

    public void OnMainTabClicked()
    {
        HideMembersTab();
        ShowMainTab();
    }

    public void OnMembersTabClicked()
    {
        HideMainTab();
        ShowMembersTab();
    }

    public void ShowMainTab()
    {
        m_ButtonMainTab?.Select();
        m_AllianceLogPanel?.Object.Active = true;
        ShowDonationRequestButton();
    }

    public void HideMainTab()
    {
        m_AllianceLogPanel?.Object.Active = false;
        HideDonationRequestButton();
    }

    public void ShowMembersTab()
    {
        m_ButtonMembersTab?.Select();
        m_MembersList.Object.Active = true;
        m_ButtonLeave?.Active = true;
    }

    public void HideMembersTab()
    {
        m_MembersList.Object.Active = false;
        m_ButtonLeave?.Active = false;
    }

    public void ShowDonationRequestButton()
    {
        // The button is optional, but where it is assigned, the request text, timer, timer text
        // and mask are used without a check and must be assigned as well.
        if (m_ButtonDonationRequest == null)
            return;
        // After 80000 seconds of a delay of 86400, the wait is 6400. The player can ask once it is
        // 0 or less and they have no request running.
        long wait = GetSecondsUntilEligible();
        bool canAsk = wait <= 0 && !Wallet.PlayerHasDonationRequest();
        m_ButtonDonationRequest.Object.Active = true;
        m_ButtonDonationRequest.Interactable = canAsk;
        m_RequestText!.Active = canAsk;
        m_DonationButtonTooltipMask!.Active = m_Timer!.Active = !canAsk;
        // The wait of a new member goes first; otherwise the time left until the request timer is
        // shown. A timer of 1060 at time 1000 gives 60 seconds, and one that has passed gives 0.
        if (!canAsk)
            m_TimerText!.Value = UI.Util.SecondsToString(Math.Max(wait > 0 ? wait : Wallet.GetDonationRequestTimer() - ServerTime.UtcNowTimestamp, 0));
    }

    public void HideDonationRequestButton() => m_ButtonDonationRequest?.Object.Active = false;

    public void ShowJoinedTimerTooltip() =>
        Tips.Explain("DONATION_REQUEST_JOINED_TIMER_", m_ButtonDonationRequest!.Rect, "Text_TIP_Alliance_NewAllianceRequestCooldown");

    public void ShowWrongFactionTooltip() => Tips.Explain(
        "DONATION_REQUEST_WRONG_FACTION_", m_ButtonDonationRequest!.Rect, "Text_Tip_Alliance_WrongFactionRequest", AllianceTexts.GetFaction(Faction));

    protected override void WhenEnabled()
    {
        // The event below doesn't reach a disabled panel, so the data may have changed since it
        // was last shown.
        m_Populated = false;
        AllianceManager.OnMembersReceived += ForceUpdate;
    }

    protected override void WhenDisabled() => AllianceManager.OnMembersReceived -= ForceUpdate;

    protected override void PostLoadUpdate()
    {
        if (!m_Populated)
            Populate();
        // Until changes have been saved, the form would show, and save again, what they replace.
        m_ButtonEdit?.Active = Wallet.GetAllianceRank() >= PlayerWallet.Rank.Officer && !GameClientRPC.Instance!.IsPending(Routes.ALLIANCE_UPDATE_INFO);
        m_Gifts?.Value = UI.Util.ShareToString(Wallet.GetDonationTotal(), Wallet.GetDonationLimit());
        // Repeated on each update, so that the countdown moves and the button becomes usable when
        // it ends. The check keeps the button from coming back while the members tab is shown.
        if (m_AllianceLogPanel is { Object.Active: true })
            ShowDonationRequestButton();
    }

    private void Populate()
    {
        // A response without an alliance does not fall back on the wallet, or the player's own
        // alliance would appear on the page of another.
        if ((m_Info != null ? m_Info.allianceInfo : Wallet.GetAllianceInfo()) is not { } alliance)
            return;
        Faction = AllianceTexts.ToFaction(alliance.faction);
        m_AllianceBasicInfo.PopulatePrimary(alliance.name, Faction, alliance.banner, alliance.description);
        // Without members, the name and banner are already written, but m_Populated stays false
        // and the next update tries again.
        if ((m_Info != null ? m_Info.memberInfo : Wallet.GetAllianceMembers()) is not { } members)
            return;
        m_AllianceBasicInfo.PopulateSecondary(alliance.id, members.Length, isPrivate: alliance.visible != 0);
        // Ranks count from 0, so 0 shows as 1, and a negative rank shows as a dash.
        m_Rank.Value = alliance.rank < 0 ? "-" : $"{alliance.rank + 1}";
        m_Trophies.Value = Core.Util.FormatNumber(members.Sum(static member => member.numTrophies));
        m_Populated = true;
        ShowFetching(false);
    }

    private void ShowFetching(bool isFetching)
    {
        m_TextFetchingAllianceInfo.Active = isFetching;
        m_AllianceInfoParent.Active = !isFetching;
    }
}
