/*
 * Switches the alliance screen between its panels by setting Active on their objects. Join,
 * advanced search and create go through ShowTab and HideTab, which also keep the tab highlight and
 * the shared row of buttons in step. Hiding one of these panels hides that row as well, so the
 * click handlers hide the old panel first and show the new one last. The background doubles as the
 * record that the menu is open.
 */
using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>Switching between the panels.</summary>
public sealed partial class AllianceUIManager
{
    /// <summary>
    /// HandleLeaveAlliance closes these once the player has left, because they act on, or were
    /// opened from, an alliance that is no longer theirs.
    /// </summary>
    private static readonly ScreenType[] s_Popups =
    [
        ScreenType.DonationUnitSelector, ScreenType.AllianceBannerPicker, ScreenType.AllianceUpdate, ScreenType.AllianceLeave,
        ScreenType.OtherPlayerProfile,
    ];

    [Authored] private SceneObject m_Background = null!;
    [Authored] private SceneObject m_SplashPanel = null!;
    [Authored] private SceneObject m_JoinSearchCreateButtons = null!;
    /// <summary>
    /// Stands for both the join and the advanced search panel, so hiding either one deselects it.
    /// </summary>
    [Authored] private TabButton m_SearchAllianceButton = null!;
    [Authored] private TabButton m_CreateAllianceButton = null!;
    [Authored] private AllianceJoinPanel m_JoinPanel = null!;
    [Authored] private AllianceAdvancedSearchPanel m_AdvancedSearchPanel = null!;
    [Authored] private AllianceCreatePanel m_CreatePanel = null!;
    [Authored] private AllianceInfoPanel m_InfoPanel = null!;
    [Authored] private AllianceTabPanel m_MainTab = null!;

    public void Initialize() => HidePanels();

    public bool IsAllianceMenuOpen() => m_Background.Active;

    public void ShowSplashPanel()
    {
        m_Background.Active = true;
        UIZoopAnimation.StartZoop(m_SplashPanel, true);
    }

    public void HideSplashPanel()
    {
        if (m_SplashPanel.Active)
            UIZoopAnimation.StartZoop(m_SplashPanel, false);
    }

    public void ShowJoinPanel()
    {
        m_Background.Active = true;
        ShowTab(m_JoinPanel, m_SearchAllianceButton);
    }

    public void HideJoinPanel() => HideTab(m_JoinPanel, m_SearchAllianceButton);

    public void ShowCreatePanel() => ShowTab(m_CreatePanel, m_CreateAllianceButton);

    public void HideCreatePanel() => HideTab(m_CreatePanel, m_CreateAllianceButton);

    public void ShowAdvancedSearchPanel() => ShowTab(m_AdvancedSearchPanel, m_SearchAllianceButton);

    public void HideAdvancedSearchPanel() => HideTab(m_AdvancedSearchPanel, m_SearchAllianceButton);

    public void ShowJoinSearchCreateButtons() => m_JoinSearchCreateButtons.Active = true;

    public void HideSearchButtons() => m_JoinSearchCreateButtons.Active = false;

    public void ShowMainTab()
    {
        m_Background.Active = true;
        m_MainTab.Object.Active = true;
        m_MainTab.OnMainTabClicked();
        // The wallet must already hold the alliance record, or this throws. EnterAlliance stores
        // it before HandleJoinAlliance leads here.
        m_SelectedLanguage = Wallet.GetAllianceInfo()!.language;
        AllianceInfoScreen.Get()?.SetScreenToUpdate();

        // The member list is as old as the login.
        RefreshLogs();
    }

    public void HideMainTab() => m_MainTab.Object.Active = false;

    public void HideAllianceInfoPanel() => m_InfoPanel.HideInfoPanel();

    public void ShowOtherAllianceDetails(AllianceSearchInfo2 alliance)
    {
        m_Background.Active = true;
        m_InfoPanel.Object.Active = true;
        m_InfoPanel.Populate(alliance);
        // The list panel underneath stays active, so leaving the details only has to bring this
        // row back.
        HideSearchButtons();
    }

    /// <summary>The panels stay until the screen has faded out.</summary>
    public void HideAll()
    {
        // Switched off at once, so IsAllianceMenuOpen is false during the fade and a join reply
        // that arrives then does not bring up the main tab.
        m_Background.Active = false;
        Screens.CloseScreen(ScreenType.AllianceUI);
    }

    public void HidePanels()
    {
        // Stopped first, so that no running animation acts on the panel after it is switched off
        // here.
        UIZoopAnimation.StopZooping(m_SplashPanel);
        m_SplashPanel.Active = false;
        HideJoinPanel();
        HideAdvancedSearchPanel();
        HideCreatePanel();
        HideAllianceInfoPanel();
        HideMainTab();
        m_Background.Active = false;
    }

    public void OnSearchButtonClicked()
    {
        HideCreatePanel();
        OnAdvancedSearchOff();
    }

    public void OnAdvancedSearchClicked()
    {
        if (m_AdvancedSearchPanel.Object.Active)
            OnAdvancedSearchOff();
        else
            OnAdvancedSearchOn();
    }

    public void OnAdvancedSearchOn()
    {
        HideJoinPanel();
        ShowAdvancedSearchPanel();
    }

    public void OnAdvancedSearchOff()
    {
        // Both panels share one tab button and the button row. In the reverse order, the hide
        // would deselect the tab and remove the row that the show had just set.
        HideAdvancedSearchPanel();
        ShowJoinPanel();
    }

    public void OnCreateButtonClicked()
    {
        HideJoinPanel();
        HideAdvancedSearchPanel();
        ShowCreatePanel();
    }

    /// <summary>The back key presses this button too, unless a popup covers it.</summary>
    public void OnExitButtonClicked()
    {
        // With the details open, the first press only returns to the list and a second one closes
        // the screen.
        if (m_InfoPanel.IsOpen())
            m_InfoPanel.OnExitClicked();
        else
            HideAll();
    }

    private void ShowTab(Behaviour panel, TabButton tab)
    {
        panel.Object.Active = true;
        ShowJoinSearchCreateButtons();
        tab.Select();
    }

    private void HideTab(Behaviour panel, TabButton tab)
    {
        panel.Object.Active = false;
        tab.Deselect();
        HideSearchButtons();
    }
}
