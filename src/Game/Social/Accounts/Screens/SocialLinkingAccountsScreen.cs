/*
 * Builds one row for this device and one for each identity, then reacts to what the player presses
 * in them. Connecting goes through AccountsManager and comes back in WhenDoneLinking, which
 * rebuilds the list. Switching or overwriting first remembers the row's account and opens a
 * confirmation popup; its button then runs RecoverConfirmed or OverwriteConfirmed. The remembered
 * accounts also tell whether a question is pending, and closing the popup clears them.
 */
using Ironvale.Game.UI;
using static Ironvale.Game.AccountsManager;
using static Ironvale.Game.ServerInterface;

namespace Ironvale.Game;

/// <summary>
/// Lists this device's account and the identities that can hold it. An identity that leads to another account offers to load that one, or
/// to be linked to this one instead. It is a panel inside the settings and the start-up scene.
/// </summary>
public sealed class SocialLinkingAccountsScreen : Behaviour
{
    private const float OVERLAY_OPACITY = .6f;

    private SocialLinkResponse? m_AccountToOverwrite;
    /// <summary>
    /// Also keeps WhenDoneLinking from rebuilding the list while a switch is pending or under way.
    /// </summary>
    private SocialLinkResponse? m_AccountToRecover;
    private string m_OverwritePlatformString = "";
    private Action? m_OverwritePopupCallback;

    [Authored] public Transform? LinkingLayout { get; private set; }
    [Authored] public Transform? OverwriteLayout { get; private set; }
    [Authored] public SocialAccountListItem? LinkingItem { get; private set; }
    [Authored] public SceneObject? OverwriteConfirmPopup { get; private set; }
    [Authored] public Text? OverwriteDescription { get; private set; }

    private static AccountsManager Accounts => AccountsManager.Instance!;

    public void Show()
    {
        UIZoopAnimation.StartZoop(Object, true);
        SetupLinkedAccounts();
    }

    public void SetupLinkedAccounts()
    {
        // Rebuilding drops any open question, since the rows it was asked about are about to be
        // destroyed.
        CloseOverwritePopup();
        Clear(LinkingLayout!);
        AddRow(LinkingLayout!).SelfAccount();
        // The first-party row appears only if it has a link to show or a login can be tried; the
        // social network's row is always there.
        if (GetLink(FIRST_PARTY) != null || SocialLinkManager.Instance!.CanTryLogin)
            AddIdentity(FIRST_PARTY, ConnectGooglePlay);
        AddIdentity(SOCIAL_NETWORK, ConnectFacebook);
    }

    public void ConnectFacebook() => Connect(SOCIAL_NETWORK, Accounts.TryToLinkFacebook);

    public void ConnectGameCenter() => Connect(FIRST_PARTY, Accounts.TryToLinkFirstParty);

    public void ConnectGooglePlay()
    {
        // Does nothing if the identity leads to another account, which is settled with that row's
        // own buttons. With no link it connects; with a link to this device's account, Connect
        // shows the tooltip.
        if (GetLink(FIRST_PARTY) is not { } link || link.userid == GetBraskPlayerID())
            ConnectGameCenter();
    }

    /// <summary>The account manager keeps this callback, so it may be called after the panel is gone.</summary>
    public void WhenDoneLinking(SocialLinkResponse? link)
    {
        LoadingScreenManager.Instance?.HideLoadingOverlay();
        // SetupLinkedAccounts would close the popup and forget the account to recover, so it is
        // skipped while one is set. The overlay is hidden regardless.
        if (this.Exists() && m_AccountToRecover == null)
            SetupLinkedAccounts();
    }

    public void OpenAccountLinkedTooltip() => Tips.Show(
        $"SOCIAL_LINKING_LINKED_{Transform.Id}", (RectTransform)Transform, LocUtil.Localize("TXT_SocialLinking_AlreadyLinked_Title"),
        LocUtil.Localize("TXT_SocialLinking_AlreadyLinked_Description"));

    /// <summary>The popup lists the accounts that will no longer be reachable.</summary>
    public void OnRecoverAccount(SocialAccountListItem row)
    {
        m_AccountToRecover = row.SocialLink;
        // Ask empties the popup's list, so rows are added only after it.
        Ask(row, RecoverConfirmed, "Text_Scripts_SocialLinking_SwitchPopup_AreYouSure", row.SocialLink!.username ?? "");
        AddRow(OverwriteLayout!).SelfAccount();
        // Switching through the social network also relinks the first-party identity to the
        // recovered account, so the account it led to is listed as well.
        if (row.PlatformString == SOCIAL_NETWORK)
            ListInPopup(FIRST_PARTY);
    }

    public void OnOverwriteAccount(SocialAccountListItem row)
    {
        m_AccountToOverwrite = row.SocialLink;
        Ask(row, OverwriteConfirmed, "Text_Scripts_SocialLinking_SwitchPopup_DeleteSavedProgress", GetBraskPlayerName());
        // Mirrors KeepCurrentAccountAndOverrideLink: the first-party identity is relinked in
        // either case, the social network only if its own row was chosen.
        if (row.PlatformString == SOCIAL_NETWORK)
            ListInPopup(SOCIAL_NETWORK);
        ListInPopup(FIRST_PARTY);
    }

    /// <summary>Runs the question's action once, however often the button is pressed.</summary>
    public void OverwriteConfirmedButton()
    {
        Action? confirmed = m_OverwritePopupCallback;
        // Cleared before the call, so a second press finds nothing to run.
        m_OverwritePopupCallback = null;
        confirmed?.Invoke();
    }

    public void RecoverConfirmed()
    {
        if (m_AccountToRecover == null)
            return;
        Accounts.RecoverAccount(m_OverwritePlatformString, m_AccountToRecover);
        // The new id and password are stored by now, and the login mode signs in with them.
        Modes.Request(GameMode.Login);
    }

    public void OverwriteConfirmed()
    {
        if (m_AccountToOverwrite != null)
            Accounts.KeepCurrentAccountAndOverrideLink(m_OverwritePlatformString);
        CloseOverwritePopup();
        ClosePopup();
    }

    public void CloseOverwritePopup()
    {
        OverwriteConfirmPopup!.Active = false;
        m_AccountToOverwrite = m_AccountToRecover = null;
    }

    public void ClosePopup() => Object.Active = false;

    /// <summary>Null while the identity leads to no account.</summary>
    private static SocialLinkResponse? GetLink(string platform)
    {
        SocialLinkResponse? link = platform == FIRST_PARTY ? Accounts.FirstPartyBraskLink : Accounts.FacebookBraskLink;
        // A reply with a null or empty userid means that the server knows no account for this
        // identity, so it counts as no link.
        return link is { userid.Length: > 0 } ? link : null;
    }

    private static string GetTitle(string platform) => LocUtil.LocalizeUpper(
        platform == FIRST_PARTY ? "Text_Scripts_SocialLinking_LinkItem_GooglePlay" : "Text_Scripts_SocialLinking_LinkItem_Facebook");

    /// <summary>
    /// Inactive rows are included, so none survive into the next list.
    /// </summary>
    private static void Clear(Transform layout) => layout.Object.GetAllBelow<SocialAccountListItem>(inactive: true).ToList().DestroyRows();

    private SocialAccountListItem AddRow(Transform layout) => World.Copy(LinkingItem!, layout);

    private void AddIdentity(string platform, Action connect)
    {
        if (GetLink(platform) is { } link)
            AddRow(LinkingLayout!).SetupConnected(link, platform, GetTitle(platform), OnRecoverAccount, OnOverwriteAccount);
        else
            AddRow(LinkingLayout!).SetupUnconnected(platform, GetTitle(platform), connect);
    }

    private void Connect(string platform, Action<Action<SocialLinkResponse?>> tryToLink)
    {
        if (GetLink(platform) != null)
        {
            OpenAccountLinkedTooltip();
            return;
        }

        // The overlay has to be up before the attempt starts: TryToLinkFirstParty calls back at
        // once if linking is already done, and an overlay shown after that would stay.
        LoadingScreenManager.Instance?.ShowLoadingOverlay(OVERLAY_OPACITY);
        tryToLink(WhenDoneLinking);
    }

    private void Ask(SocialAccountListItem row, Action confirmed, string questionKey, string name)
    {
        m_OverwritePlatformString = row.PlatformString;
        m_OverwritePopupCallback = confirmed;
        Clear(OverwriteLayout!);
        // The name is the account that the question is about: the one to load for a switch, this
        // device's for an overwrite.
        LocUtil.LocalizeAndAssignText(OverwriteDescription, questionKey, GetDisplayName(name));
        Object.GetAbove<Canvas>()!.SuspendInput();
        UIZoopAnimation.StartZoop(OverwriteConfirmPopup!, true);
    }

    private void ListInPopup(string platform)
    {
        if (GetLink(platform) is { } link)
            AddRow(OverwriteLayout!).SetupOverwrite(platform, GetTitle(platform), link);
    }
}
