using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>The hub of the alliance screen: it decides which panel shows, and passes responses and selections on to the panels.</summary>
public sealed partial class AllianceUIManager : Behaviour
{
    private static AllianceUIManager? s_Singleton;

    [Authored] private AllianceLogPanel m_LogPanel = null!;
    [Authored] private BadgeNotification m_LogBadge = null!;
    [Authored] private AllianceMembersList m_MemberList = null!;
    private int m_SelectedBannerID;
    private int m_SelectedLanguage;

    static AllianceUIManager() => Host.OnReset(static () => OnJoinAlliance = null);

    public delegate void JoinAllianceDelegate(int allianceID);

    public static event JoinAllianceDelegate? OnJoinAlliance;

    /// <summary>
    /// True until the request to found or join an alliance has been answered. Another one would move the player on to the second alliance, and
    /// end one that they have just paid for.
    /// </summary>
    public static bool IsEntering =>
        GameClientRPC.Instance!.IsPending(Routes.ALLIANCE_CREATE) || GameClientRPC.Instance.IsPending(Routes.ALLIANCE_JOIN_PUBLIC_ALLIANCE);

    private static ScreenManager Screens => ScreenManager.Get();

    private static PlayerWallet Wallet => PlayerWallet.Get()!;

    public static AllianceUIManager? Get() => s_Singleton.Exists() ? s_Singleton : null;

    public static int GetMemberCap() => AllianceTunableDB.Get("AllianceMembers_Max")?.m_Value ?? 50;

    public static void OpenAllianceScreen()
    {
        Wallet.AddTutorialKey((int)TutorialKey.OpenAlliance);
        Screens.OpenScreen(ScreenType.AllianceUI);
    }

    /// <summary>Both results are in seconds.</summary>
    public static bool HasBeenInAllianceLongEnoughToRequestDonations(out int delay, out long timeInAlliance)
    {
        delay = (AllianceTunableDB.Get("Alliance_CardRequestCooldown_Hours")?.m_Value ?? 0) * ServerTime.SECONDS_PER_HOUR;
        timeInAlliance = ServerTime.UtcNowTimestamp - Wallet.GetAllianceJoinTime();
        return timeInAlliance >= delay;
    }

    public int GetSelectedLanguage() => m_SelectedLanguage;

    public int GetSelectedBanner() => m_SelectedBannerID;

    public bool DoesPlayerHaveDonationRequest() => m_LogPanel.DoesPlayerHaveDonationRequest();

    public void OnBannerSelected(int bannerID)
    {
        m_SelectedBannerID = bannerID;
        GetOpenForm()?.SetBanner(bannerID);
        Screens.CloseScreen(ScreenType.AllianceBannerPicker);
    }

    public void OnLanguageSelected(int languageIndex)
    {
        m_SelectedLanguage = languageIndex;
        GetOpenForm()?.SetLanguage(languageIndex);
    }

    public void AddAllianceForJoin(AllianceSearchInfo2 alliance) => m_JoinPanel.AddAlliance(alliance);

    public void JoinAlliance(int allianceID)
    {
        if (!IsEntering)
            ServerInterface.Get()!.JoinAlliance(allianceID, static id => Get()?.HandleJoinAlliance(id), HandleJoinRefused);
    }

    /// <summary>Also follows founding an alliance.</summary>
    public void HandleJoinAlliance(int allianceID)
    {
        // The player may have gone to another screen while the request was on its way.
        if (IsAllianceMenuOpen())
        {
            HidePanels();
            m_MainTab.ClearInfo();
            ShowMainTab();
            m_MainTab.Welcome();
        }

        OnJoinAlliance?.Invoke(allianceID);
    }

    public void LeaveAlliance()
    {
        AllianceManager.Instance!.LeaveAlliance(HandleLeaveAlliance);
        OnExitButtonClicked();
    }

    /// <summary>A player who looks for another alliance by the time the response arrives is left alone.</summary>
    public void HandleLeaveAlliance()
    {
        if (!this.Exists())
            return;
        SocialScreen.Get()?.ClearAllianceMessages();
        if (!m_MainTab.Object.Active)
            return;
        m_MainTab.ClearInfo();
        foreach (ScreenType popup in s_Popups)
            Screens.CloseScreen(popup);
        HideAll();
    }

    public void Refresh()
    {
        m_MemberList.Refresh();
        m_MainTab.Refresh();
    }

    public void RefreshLogs() => m_LogPanel.QueueRefresh();

    public void UpdateDonationRequest(DonationStatus status) => m_LogPanel.UpdateDonationRequest(status);

    public void OnZeroDonationLogs() => m_LogPanel.OnZeroDonationRequests();

    public void ClearAllianceLogs() => m_LogPanel.ClearLogs();

    public void ClearAllianceMembers() => m_MemberList.ClearMembers();

    /// <summary>Ignores a log from before a gift that is still on its way to the server: it would offer the same card again.</summary>
    public void OnGetAllianceLogs(AllianceLogResponse response)
    {
        if (GameClientRPC.Instance!.IsPending(Routes.ALLIANCE_DONATE))
            return;
        ClearAllianceLogs();
        AllianceLog[] entries = [.. (response.logs ?? []).OfType<AllianceLog>()];
        foreach (AllianceLog entry in entries)
            m_LogPanel.AddLog(entry);
        int pending = entries.Count(AllianceLogPanel.AwaitsAction);
        m_LogBadge.Push(pending);
        if (entries.Length > 0)
            NonCombatHud.Get()?.PushAllianceActionBadge(pending);
        foreach (AllianceDonationRequest request in (response.donations?.donations ?? []).Where(static one => one != null))
            m_LogPanel.AddDonationRequestLog(request);
        m_LogPanel.SortLogs();
    }

    public void OnDonationRequestClicked()
    {
        if (Wallet.PlayerHasDonationRequest())
            NotificationPanel.Notify(LocUtil.Localize("Text_Alliance_DonationRequestBusy_Notification"));
        else if (Wallet.GetPlayerFaction() != m_MainTab.Faction)
            m_MainTab.ShowWrongFactionTooltip();
        else if (AllianceTabPanel.GetSecondsUntilEligible() > 0)
            m_MainTab.ShowJoinedTimerTooltip();
        else
            Screens.OpenScreen<DonationUnitSelector>(ScreenType.DonationUnitSelector)?.Initialize();
    }

    public void OnEditAllianceButtonClicked()
    {
        if (Screens.IsScreenOpen(ScreenType.AllianceUpdate) || Wallet.GetAllianceInfo() is not { } alliance)
            return;
        m_SelectedLanguage = alliance.language;
        Screens.OpenScreen<AllianceUpdateScreen>(ScreenType.AllianceUpdate)?.Populate(alliance);
    }

    public static void OnBannerEditClicked() => Screens.OpenScreen(ScreenType.AllianceBannerPicker);

    public static void OnLeaveAllianceClicked() => Screens.OpenScreen(ScreenType.AllianceLeave);

    public void OnAllianceStoreButtonClicked()
    {
        HideAll();
        Screens.OpenScreen<StoreScreen>(ScreenType.Store)?.Initialize("Alliance", StorePage.Alliance, CurrencyType.None);
    }

    protected override void WhenCreated()
    {
        s_Singleton = this;
        m_SelectedLanguage = LocUtil.GetCurrentLanguageIndex();
    }

    /// <summary>The alliance has closed, filled up or ended since it was listed, so the list is fetched again.</summary>
    private void HandleJoinRefused()
    {
        NotificationPanel.Notify(LocUtil.Localize("Text_Alliance_JoinRefused"));
        if (!this.Exists() || !m_InfoPanel.IsOpen())
            return;
        m_InfoPanel.OnExitClicked();
        AllianceJoinPanel list = m_AdvancedSearchPanel.Object.Active ? m_AdvancedSearchPanel : m_JoinPanel;
        list.OnSearchClicked();
    }

    private AllianceForm? GetOpenForm() => m_CreatePanel.Object.Active
        ? m_CreatePanel.Form
        : Screens.GetScreen<AllianceUpdateScreen>(ScreenType.AllianceUpdate) is { } screen && screen.IsOpen() ? screen.Form : null;
}
