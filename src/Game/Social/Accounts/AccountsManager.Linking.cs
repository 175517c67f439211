namespace Ironvale.Game;

/// <summary>Ties the game account to outside accounts, so that a player finds it again on another device.</summary>
public sealed partial class AccountsManager
{
    /// <summary>How screens call the two kinds of outside accounts.</summary>
    public const string FIRST_PARTY = "fp";
    public const string SOCIAL_NETWORK = "fb";

    private const int SOCIAL_NETWORK_LINKED_KEY = 2000;

    private Action<ServerInterface.SocialLinkResponse?>? m_LinkAccountCallback;
    private SocialLinkedAccount? m_CurrentlyLinking;

    public bool IsLinked { get; private set; }

    /// <summary>The outside account is linked once there is a game account.</summary>
    public bool WaitForLogin { get; private set; }

    public ServerInterface.SocialLinkResponse? FirstPartyBraskLink { get; private set; }

    public SocialLinkedAccount? FirstPartyLinkedAccountInfo { get; private set; }

    public ServerInterface.SocialLinkResponse? FacebookBraskLink { get; private set; }

    public SocialLinkedAccount? FacebookLinkedAccountInfo { get; private set; }

    /// <summary>Asks once a run whether the player's outside account knows a game account.</summary>
    public void Init(Action<ServerInterface.SocialLinkResponse?> onConflict)
    {
        SocialLinkManager links = SocialLinkManager.Instance!;
        if (!IsSocialLinkingEnabled())
        {
            Log.Info("[AccountsManager] Init - Starting the game with social linking disabled");
            onConflict(null);
        }
        else if (links.IsInitialized)
        {
            Log.Error("[AccountsManager] Init - We are trying to initialize when we already have done it!");
            onConflict(null);
        }
        else
        {
            m_LinkAccountCallback = onConflict;
            links.Init(OnInitializeComplete);
        }
    }

    /// <summary>As <see cref="Init"/>, but may ask again: the start may have been cut short before there was an answer.</summary>
    public void FindLinkedAccount(Action<ServerInterface.SocialLinkResponse?> callback)
    {
        if (SocialLinkManager.Instance!.IsInitialized)
            TryToLinkFirstParty(callback);
        else
            Init(callback);
    }

    /// <summary>The linked account becomes this device's when it can't log in by itself.</summary>
    public bool TryRecover(ServerInterface.SocialLinkResponse? linked)
    {
        if (Str.IsEmpty(linked?.userid) || !NeedsAccount())
            return false;
        RecoverAccount(FIRST_PARTY, linked!);
        return true;
    }

    public void TryToLinkFirstParty(Action<ServerInterface.SocialLinkResponse?> callback)
    {
        m_LinkAccountCallback = callback;
        if (IsLinked)
        {
            Log.Info("[AccountsManager] TryToLinkFirstParty - We are not going to link, as we have done so already.");
            callback(null);
        }
        else
        {
            SocialLinkManager.Instance!.TryLink();
        }
    }

    public void TryToLinkFacebook(Action<ServerInterface.SocialLinkResponse?> callback)
    {
        m_LinkAccountCallback = callback;
        if (FBManager.Instance!.IsLoggedIn)
            OnFacebookLinkComplete(true);
        else
            FBManager.Instance.Login(OnFacebookLinkComplete);
    }

    /// <summary>The linked account takes the place of this device's; a new login follows.</summary>
    public void RecoverAccount(string platform, ServerInterface.SocialLinkResponse account)
    {
        Log.Info($"[AccountsManager] RecoverAccount - {platform}: {account.userid} replaces {GetBraskPlayerID()}");
        SetBraskPlayerAccount(account);
        if (platform == SOCIAL_NETWORK && !Str.IsEmpty(FirstPartyBraskLink?.userid))
            OverwriteFirstPartyServerSocialLink();
    }

    /// <summary>The outside accounts point to this device's account from now on.</summary>
    public void KeepCurrentAccountAndOverrideLink(string platform)
    {
        Log.Info($"[AccountsManager] KeepCurrentAccountAndOverrideLink - {platform}: {GetBraskPlayerID()}");
        OverwriteFirstPartyServerSocialLink();
        if (platform == SOCIAL_NETWORK && FacebookBraskLink != null)
            OverwriteFacebookServerSocialLink();
    }

    public void OnLoggedIn()
    {
        if (!WaitForLogin)
            return;
        WaitForLogin = false;
        IsLinked = true;
        m_LinkAccountCallback = null;
        TellServerWeSociallyLinked();
        if (FacebookBraskLink != null)
            GiveSocialNetworkKey();
        FacebookBraskLink = null;
    }

    /// <summary>
    /// Every answer to a request that links the account. An account that the server doesn't know is replaced by the login,
    /// and the new one is linked then.
    /// </summary>
    public void OnServerLinkComplete(ServerInterface.SocialLinkResponse reply)
    {
        if (Str.IsEmpty(reply.userid))
            WaitForLogin = true;
        m_LinkAccountCallback?.Invoke(reply);
        Log.Info($"[AccountsManager] Linked {reply.userid}, this device plays {GetBraskPlayerID()}");
    }

    private void OnInitializeComplete(SocialLinkedAccount? account)
    {
        if (account == null)
        {
            Log.Info("[AccountsManager] OnInitializeComplete - We weren't able to link.");
            m_LinkAccountCallback?.Invoke(null);
            return;
        }

        m_CurrentlyLinking = account;
        if (account.PlatformString == SocialLinkManager.SOCIAL_NETWORK)
            return;
        FirstPartyLinkedAccountInfo = account;
        ServerInterface.GetSavedSocialLinkForBrask(account.PlatformString, account.PlatformID, reply =>
        {
            OnGetFirstPartySocialComplete(reply);
            return true;
        });
    }

    private void OnGetFirstPartySocialComplete(ServerInterface.SocialLinkResponse reply)
    {
        FirstPartyBraskLink = reply;
        if (Str.IsEmpty(reply.userid) && NeedsAccount())
        {
            WaitForLogin = true;
        }
        else if (Str.IsEmpty(reply.userid))
        {
            TellServerWeSociallyLinked();
            IsLinked = true;
        }

        m_LinkAccountCallback?.Invoke(reply);
    }

    private void OnFacebookLinkComplete(bool success)
    {
        bool isKnown = FacebookBraskLink != null;
        if (success)
        {
            ServerInterface.GetSavedSocialLinkForBrask(SOCIAL_NETWORK, FBManager.Instance!.UserID, reply =>
            {
                OnGetFacebookSocialComplete(reply);
                return true;
            });
        }
        else
        {
            m_LinkAccountCallback?.Invoke(null);
        }

        if (isKnown || (success && GameFlowManager.InGame()))
            GiveSocialNetworkKey();
    }

    private static void GiveSocialNetworkKey() => PlayerWallet.Get()?.AddTutorialKey(SOCIAL_NETWORK_LINKED_KEY);

    private void OnGetFacebookSocialComplete(ServerInterface.SocialLinkResponse reply)
    {
        FacebookLinkedAccountInfo = new SocialLinkedAccount(FBManager.Instance!.UserID, SOCIAL_NETWORK, "");
        FacebookBraskLink = reply;
        if (Str.IsEmpty(reply.userid))
        {
            FacebookBraskLink = new ServerInterface.SocialLinkResponse
            {
                userid = GetBraskPlayerID(),
                username = GetBraskPlayerName(),
                level = GetBraskPlayerLevel(),
            };
            m_CurrentlyLinking = FacebookLinkedAccountInfo;
            TellServerWeSociallyLinked();
            IsLinked = true;
        }

        m_LinkAccountCallback?.Invoke(reply);
    }

    private void TellServerWeSociallyLinked() => Link(m_CurrentlyLinking);

    private static void Link(SocialLinkedAccount? account)
    {
        if (account != null)
            ServerInterface.SetSavedSocialLinkForBrask(account.PlatformString, account.PlatformID, GetBraskPlayerID(), GetBraskPlayerPassword());
    }

    private void OverwriteFirstPartyServerSocialLink()
    {
        if (FirstPartyBraskLink == null)
        {
            Log.Info("[AccountsManager] OverwriteServerSocialLink - We don't have first party account info to override.");
            return;
        }

        Link(FirstPartyLinkedAccountInfo);
        FirstPartyBraskLink = null;
        FirstPartyLinkedAccountInfo = null;
    }

    private void OverwriteFacebookServerSocialLink()
    {
        Link(FacebookLinkedAccountInfo);
        FacebookBraskLink = null;
        FacebookLinkedAccountInfo = null;
    }
}
