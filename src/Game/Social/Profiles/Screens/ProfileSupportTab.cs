/*
 * Connects the buttons of the settings tab to the managers that hold the settings, and shows their
 * state. WhenEnabled closes the popups, fills in the texts and registers ShowPage as the viewer of
 * the local support desk; WhenDisabled withdraws it. Toggles change the manager's value first and
 * then redraw from it, so the tab keeps no copy of a setting. The only state of its own is the
 * start time and start position of the credits, from which EachFrame works out where they are
 * while the about popup is active.
 */
namespace Ironvale.Game.UI;

/// <summary>The profile's settings tab: sound, language, the account and its links, legal pages, help and credits.</summary>
public sealed class ProfileSupportTab : Behaviour
{
    /// <summary>Tunables that hold addresses. A link without an address is hidden.</summary>
    private const string SUPPORT_ADDRESS = "Support_Email", SURVEY_ADDRESS = "Survey_Link", STUDIO_ADDRESS = "Studio_Link";

    /// <summary>In canvas units per second.</summary>
    private const float SCROLL_SPEED = 25;

    private double m_ScrollStartTime;
    private float m_ScrollStartY;

    /// <summary>Shown while the music is off, like the next ones for sounds and notifications.</summary>
    [Authored] public SceneObject? BGMusic { get; private set; }
    [Authored] public SceneObject? BGSFX { get; private set; }
    [Authored] public SceneObject? BGGameAlerts { get; private set; }
    [Authored] public Text? TextGameAlerts { get; private set; }
    [Authored] public Text? TextMusic { get; private set; }
    [Authored] public Text? TextSFX { get; private set; }
    [Authored] public Text? TextLanguage { get; private set; }
    [Authored] public Text? TextID { get; private set; }
    [Authored] public SceneObject? SurveyButton { get; private set; }
    [Authored] public SceneObject? StudioButton { get; private set; }
    [Authored] public SocialLinkingAccountsScreen? AccountConflictPopup { get; private set; }
    [Authored] public PageReader? Reader { get; private set; }
    [Authored] public SceneObject? AboutPopup { get; private set; }
    [Authored] public Text? GameVersion { get; private set; }

    /// <summary>The credits, which scroll upwards through their parent.</summary>
    [Authored] public RectTransform? ScrollContent { get; private set; }

    private static AudioManager Audio => AudioManager.Instance!;

    /// <summary>
    /// The credits' parent has to be a RectTransform, since its height serves as the window through
    /// which they scroll.
    /// </summary>
    private float CreditsWindowHeight => ((RectTransform)ScrollContent!.Parent!).Size.Y;

    public void ButtonMusicToggle()
    {
        Audio.SetMusicEnabled(!Audio.IsMusicEnabled());
        Audio.PlayButtonSound(AudioManager.ButtonType.TOGGLE);
        ShowSoundOptions();
    }

    public void ButtonSFXToggle()
    {
        Audio.SetSFXEnabled(!Audio.IsSFXEnabled());
        // Comes after the switch, so the new setting is in force when the sound is requested.
        Audio.PlayButtonSound(AudioManager.ButtonType.TOGGLE);
        ShowSoundOptions();
    }

    public void ButtonGameAlertsToggle()
    {
        BraskNotificationScheduler.CanSendNotifications = !BraskNotificationScheduler.CanSendNotifications;
        Audio.PlayButtonSound(AudioManager.ButtonType.TOGGLE);
        GameAlertsText(BraskNotificationScheduler.CanSendNotifications);
    }

    public void GameAlertsText(bool enabled)
    {
        // The label reads the same in both states; only this object, active while alerts are off,
        // tells them apart.
        BGGameAlerts!.Active = !enabled;
        LocUtil.LocalizeAndAssignText(TextGameAlerts, "Text_SETTINGS_AlertGame");
    }

    public static void ButtonLanguage() => ScreenManager.Get().OpenScreen(ScreenType.ChooseLanguage);

    public void ButtonCopyIDToClipboard(RectTransform button)
    {
        Clipboard.Text = TextID!.Value;
        Tips.Show("SETTINGS_COPIED_ID", button, LocUtil.Localize("Text_Settings_Copied"), TextID.Value);
    }

    public void ButtonTOS() => ShowPage(EndpointManager.TermsPage);

    public void ButtonPrivacyPolicy() => ShowPage(EndpointManager.PrivacyPage);

    /// <summary>Without the support desk and without an address to write to, there is still the server's help page.</summary>
    public void ButtonHelp()
    {
        // The pattern fails for a missing desk as well as for one that isn't initialized, and
        // either way the next choice is tried.
        if (SupportDeskManager.Instance is { Initialized: true } desk)
            desk.ShowFAQs();
        else if (GetAddress(SUPPORT_ADDRESS) is { Length: > 0 } address)
            Core.CoreWebUtil.OpenEmail(address, "Support USERID:" + TextID!.Value, "Platform:" + SocialLinkManager.Instance!.PlatformString);
        else
            ShowPage(EndpointManager.HelpPage);
    }

    public void ButtonAbout()
    {
        LocUtil.AssignText(GameVersion, App.Version);
        UIZoopAnimation.StartZoop(AboutPopup!, true);
        StartCredits(.5f);
    }

    public static void HideObject(SceneObject target) => UIZoopAnimation.StartZoop(target, false);

    public static void ButtonSurvey() => App.OpenUrl(GetAddress(SURVEY_ADDRESS));

    public static void ButtonStudio() => App.OpenUrl(GetAddress(STUDIO_ADDRESS));

    /// <summary>
    /// This and the next two buttons lead to the same popup, whichever platform was clicked.
    /// </summary>
    public void ConnectFacebook() => OpenAccountLinks();

    public void ConnectGameCenter() => OpenAccountLinks();

    public void ConnectGooglePlay() => OpenAccountLinks();

    protected override void WhenEnabled()
    {
        // A popup left open when the tab was disabled would otherwise be there again on the next
        // visit.
        AboutPopup!.Active = AccountConflictPopup!.Object.Active = Reader!.Object.Active = false;
        LocUtil.AssignText(TextID, AccountsManager.GetBraskPlayerID());
        LocUtil.LocalizeAndAssignText(TextLanguage, LocUtil.GetLanguageKeyFromCode(LocUtil.GetCurrentLanguageCode()));
        // GetAddress is read again on each enabling, and an empty text hides the button, so
        // ButtonSurvey isn't offered without an address to open.
        SurveyButton!.Active = GetAddress(SURVEY_ADDRESS).Length > 0;
        StudioButton!.Active = GetAddress(STUDIO_ADDRESS).Length > 0;
        GameAlertsText(BraskNotificationScheduler.CanSendNotifications);
        ShowSoundOptions();
        (Host.Services.SupportDesk as LocalSupportDesk)?.Viewer = ShowPage;
    }

    /// <summary>
    /// ShowPage works on this tab's reader, so the desk must not keep calling it once the tab is
    /// disabled.
    /// </summary>
    protected override void WhenDisabled() => (Host.Services.SupportDesk as LocalSupportDesk)?.Viewer = null;

    protected override void EachFrame()
    {
        if (!AboutPopup!.Active)
            return;
        // Worked out from the time elapsed since the start rather than added up per frame, so the
        // speed doesn't depend on the frame rate. The subtraction is done in double and only the
        // small difference is narrowed to float.
        float y = m_ScrollStartY + ((float)(Time.Now - m_ScrollStartTime) * SCROLL_SPEED);
        ScrollContent!.AnchoredPosition = ScrollContent.AnchoredPosition with { Y = y };
        // Past its own height, the content has left the window at the top. With credits 1000 high
        // and a window of 400, a repeat starts at -360 and ends beyond 1000, which takes 1360 / 25
        // = 54.4 seconds.
        if (y > ScrollContent.Size.Y)
            StartCredits(.9f);
    }

    private static string GetAddress(string tunable) => GlobalTunableDB.Instance.GetString(tunable);

    private void ShowSoundOptions()
    {
        BGMusic!.Active = !Audio.IsMusicEnabled();
        BGSFX!.Active = !Audio.IsSFXEnabled();
        LocUtil.LocalizeAndAssignText(TextMusic, Audio.IsMusicEnabled() ? "Text_SETTINGS_MusicOn" : "Text_SETTINGS_MusicOff");
        LocUtil.LocalizeAndAssignText(TextSFX, Audio.IsSFXEnabled() ? "Text_SETTINGS_fxOn" : "Text_SETTINGS_fxOff");
    }

    private void ShowPage(string address) => Reader!.Show(address);

    /// <param name="depth">How far below the top of their window the credits start, as a share of its height.</param>
    private void StartCredits(float depth)
    {
        m_ScrollStartTime = Time.Now;
        // Negative is below the top. A depth of .5 in a window 400 high gives -200, so the first
        // line reaches the top after 8 seconds. The start time must be set along with it, or
        // EachFrame would add the time of the previous run.
        m_ScrollStartY = -depth * CreditsWindowHeight;
    }

    private void OpenAccountLinks()
    {
        // While linking is disabled, the three connect buttons do nothing.
        if (AccountsManager.IsSocialLinkingEnabled())
            AccountConflictPopup!.Show();
    }
}
