namespace Ironvale.Game;

/// <summary>Links the game account to external accounts, so that a player can recover it on another device.</summary>
public sealed partial class AccountsManager
{
    /// <summary>The platform names that screens use for the two kinds of external account.</summary>
    public const string FIRST_PARTY = "fp";
    public const string SOCIAL_NETWORK = GameWire.SOCIAL_PLATFORM;

    private const int SOCIAL_NETWORK_LINKED_KEY = 2000;

    private Action<SocialLinkResponse?>? m_LinkAccountCallback;
    private SocialLinkedAccount? m_CurrentlyLinking;

    public bool IsLinked { get; private set; }

    /// <summary>True if linking is deferred until a game account exists.</summary>
    public bool WaitForLogin { get; private set; }

    public SocialLinkResponse? FirstPartyBraskLink { get; private set; }

    public SocialLinkedAccount? FirstPartyLinkedAccountInfo { get; private set; }

    public SocialLinkResponse? FacebookBraskLink { get; private set; }

    public SocialLinkedAccount? FacebookLinkedAccountInfo { get; private set; }

    public string GetCurrentlyLinkingPlatformID => m_CurrentlyLinking?.PlatformID ?? "";

    public string GetCurrentlyLinkingPlatformString => m_CurrentlyLinking?.PlatformString ?? "";

    public string GetCurrentlyLinkingPlatformUserName => m_CurrentlyLinking?.UserName ?? "";

    /// <summary>The game account that the first-party account is linked to; empty if there is none.</summary>
    public string GetFirstPartyBraskID() => FirstPartyBraskLink?.userid ?? "";

    public string GetFacebookBraskID() => FacebookBraskLink?.userid ?? "";

    /// <summary>Checks once per session whether the player's external account is linked to a game account.</summary>
    public void Init(Action<SocialLinkResponse?> onConflict)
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

    /// <summary>
    /// Like <see cref="Init"/>, but may be repeated, since startup may have been interrupted before the response arrived.
    /// </summary>
    public void FindLinkedAccount(Action<SocialLinkResponse?> callback)
    {
        if (SocialLinkManager.Instance!.IsInitialized)
            TryToLinkFirstParty(callback);
        else
            Init(callback);
    }

    /// <summary>Adopts the linked account if this device can't log in by itself.</summary>
    public bool TryRecover(SocialLinkResponse? linked)
    {
        if (Str.IsEmpty(linked?.userid) || !NeedsAccount())
            return false;
        RecoverAccount(FIRST_PARTY, linked!);
        return true;
    }

    /// <summary>Every link request brings a new password. Returns false if there is none for this device's account, or it is in use.</summary>
    public bool TakeLinkedPassword()
    {
        if (FirstPartyBraskLink is not { password.Length: > 0 } linked
            || linked.userid != GetBraskPlayerID() || linked.password == GetBraskPlayerPassword())
            return false;
        SetBraskPlayerPassword(linked.password);
        return true;
    }

    public void TryToLinkFirstParty(Action<SocialLinkResponse?> callback)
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

    public void TryToLinkFacebook(Action<SocialLinkResponse?> callback)
    {
        m_LinkAccountCallback = callback;
        if (FBManager.Instance!.IsLoggedIn)
            OnFacebookLinkComplete(true);
        else
            FBManager.Instance.Login(OnFacebookLinkComplete);
    }

    /// <summary>Replaces this device's account with the linked one; a new login follows.</summary>
    public void RecoverAccount(string platform, SocialLinkResponse account)
    {
        Log.Info($"[AccountsManager] RecoverAccount - {platform}: {account.userid} replaces {GetBraskPlayerID()}");
        SetBraskPlayerAccount(account);
        if (platform == SOCIAL_NETWORK && GetFirstPartyBraskID().Length > 0)
            OverwriteFirstPartyServerSocialLink();
    }

    /// <summary>Relinks the external accounts to this device's account.</summary>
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
    /// Handles the response to a link request. If the server doesn't know the account, the login replaces it and the new one is linked
    /// then.
    /// </summary>
    public void OnServerLinkComplete(string platform, SocialLinkResponse reply)
    {
        if (Str.IsEmpty(reply.userid))
            WaitForLogin = true;
        else if (platform == SocialLinkManager.FIRST_PARTY)
            FirstPartyBraskLink = reply;
        else
            FacebookBraskLink = reply;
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

    private void OnGetFirstPartySocialComplete(SocialLinkResponse reply)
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

        if (isKnown || (success && Modes.InGame))
            GiveSocialNetworkKey();
    }

    private static void GiveSocialNetworkKey() => PlayerWallet.Get()?.AddTutorialKey(SOCIAL_NETWORK_LINKED_KEY);

    private void OnGetFacebookSocialComplete(SocialLinkResponse reply)
    {
        FacebookLinkedAccountInfo = new SocialLinkedAccount(FBManager.Instance!.UserID, SOCIAL_NETWORK, "");
        FacebookBraskLink = reply;
        if (Str.IsEmpty(reply.userid))
        {
            FacebookBraskLink = GetBraskPlayerAccount();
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
    }

    private void OverwriteFacebookServerSocialLink()
    {
        Link(FacebookLinkedAccountInfo);
        FacebookBraskLink = null;
    }
}
