/*
 * Displays one game account with the buttons that suit its state, and passes presses on to the
 * callbacks it was given. Each setup method goes through SetupPlatform, which sets title and icon
 * and hides all buttons and the linked mark, and then turns on what its case needs. The owning
 * screen reads SocialLink and PlatformString back from the row when a button is pressed.
 */
using static Ironvale.Game.ServerInterface;

namespace Ironvale.Game;

/// <summary>A row of the account links: this device or an identity, with the game account that it leads to.</summary>
public sealed class SocialAccountListItem : Behaviour
{
    public const string LOCAL = "local";

    private Action? m_ButtonConnectAction;
    private Action<SocialAccountListItem>? m_ButtonSwitchAction;
    private Action<SocialAccountListItem>? m_ButtonOverwriteAction;

    [Authored] public Text? Title { get; private set; }
    [Authored] public Text? BraskName { get; private set; }
    [Authored] public Text? BraskLevel { get; private set; }
    [Authored] public SceneObject? LevelFrame { get; private set; }
    [Authored] public SceneObject? ConnectButton { get; private set; }
    [Authored] public SceneObject? SelectButton { get; private set; }
    [Authored] public SceneObject? OverwriteButton { get; private set; }

    /// <summary>Shown on an identity that leads to this device's account.</summary>
    [Authored] public SceneObject? LinkedMark { get; private set; }
    [Authored] public Image? SocialIcon { get; private set; }
    [Authored] public Sprite? LocalSprite { get; private set; }
    [Authored] public Sprite? FirstPartySprite { get; private set; }
    [Authored] public Sprite? SocialNetworkSprite { get; private set; }

    public SocialLinkResponse? SocialLink { get; private set; }

    public string PlatformString { get; private set; } = "";

    public void SetupUnconnected(string platform, string title, Action connect)
    {
        SetupPlatform(platform, title);
        m_ButtonConnectAction = connect;
        // There is no account to show yet, so name and level give way to the Connect button.
        BraskName!.Object.Active = LevelFrame!.Active = false;
        ConnectButton!.Active = true;
    }

    public void SetupConnected(
        SocialLinkResponse link, string platform, string title, Action<SocialAccountListItem> recover, Action<SocialAccountListItem> overwrite)
    {
        // The ids decide: an equal id means that the identity already leads to this device's
        // account, so there is nothing to switch or overwrite.
        bool isLocal = link.userid == AccountsManager.GetBraskPlayerID();
        // For this device's account the stored name and level are shown instead of the link's. If
        // the link says level 5 and the device has 9, the row shows 9, while SocialLink still
        // holds the link.
        SetupOverwrite(platform, title, isLocal ? AccountsManager.GetBraskPlayerAccount() : link);
        SocialLink = link;
        m_ButtonSwitchAction = recover;
        m_ButtonOverwriteAction = overwrite;
        // Must come after SetupOverwrite, which hides these buttons and the mark.
        SelectButton!.Active = OverwriteButton!.Active = !isLocal;
        LinkedMark!.Active = isLocal;
    }

    public void SelfAccount()
    {
        SocialLink = AccountsManager.GetBraskPlayerAccount();
        SetupOverwrite(LOCAL, LocUtil.Localize("Text_Scripts_SocialLinking_LinkItem_Local"), SocialLink);
    }

    /// <summary>Shows an account without any buttons.</summary>
    public void SetupOverwrite(string platform, string title, SocialLinkResponse account)
    {
        SetupPlatform(platform, title);
        BraskName!.Object.Active = LevelFrame!.Active = true;
        // A missing name becomes an empty string first, and GetDisplayName puts the default name
        // in place of one that counts as unnamed.
        LocUtil.AssignText(BraskName, AccountsManager.GetDisplayName(account.username ?? ""));
        LocUtil.AssignText(BraskLevel, $"{account.level}");
    }

    public void OnConnectPressed() => m_ButtonConnectAction?.Invoke();

    public void OnSwitchPressed() => m_ButtonSwitchAction?.Invoke(this);

    public void OnOverwritePressed() => m_ButtonOverwriteAction?.Invoke(this);

    private void SetupPlatform(string platform, string title)
    {
        PlatformString = Object.Name = platform;
        LocUtil.AssignText(Title, title);
        SocialIcon!.Sprite = platform switch
        {
            AccountsManager.FIRST_PARTY => FirstPartySprite,
            AccountsManager.SOCIAL_NETWORK => SocialNetworkSprite,
            _ => LocalSprite,
        };
        // Starts from nothing visible, so a row that is set up again keeps no button from its
        // former state.
        ConnectButton!.Active = SelectButton!.Active = OverwriteButton!.Active = LinkedMark!.Active = false;
    }
}
