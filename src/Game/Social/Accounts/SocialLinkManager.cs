/*
 * Runs one platform sign-in per session and passes its outcome to the callback given to Init. Init
 * calls TryLink, and the service's answer goes through AuthenticateComplete to AddAccount, which
 * files the account and invokes the callback. AfterFrame takes the same path with null if no
 * answer has come by the deadline. IsComplete lets just the first of the two through to
 * AddAccount.
 */
namespace Ironvale.Game;

/// <summary>Signs the player in to the platform's game service once per session, and reports each external account.</summary>
public sealed class SocialLinkManager : Singleton<SocialLinkManager>
{
    public const string FIRST_PARTY = GameWire.FIRST_PARTY_PLATFORM;

    /// <summary>Only files the account here; the server knows this platform as <see cref="AccountsManager.SOCIAL_NETWORK"/>.</summary>
    public const string SOCIAL_NETWORK = "FB";

    private const float TIMEOUT = 16;

    private readonly Dictionary<string, SocialLinkedAccount> m_LinkedAccounts = [];
    private Action<SocialLinkedAccount?>? m_ContactServer;
    private string m_ActiveAccount = "";
    private bool m_ActiveSet;
    private bool m_Authenticating;
    /// <summary>
    /// Set when the service answers, not on a timeout. CanTryLogin therefore stays true while a
    /// request is open, and TryLink has to check m_Authenticating as well.
    /// </summary>
    private bool m_TriedAuthenticating;
    private double m_TimeOut;

    public bool IsInitialized { get; private set; }

    public bool IsComplete { get; private set; }

    public bool CanTryLogin => IsInitialized && !m_TriedAuthenticating;

    public SocialLinkedAccount? ActiveAccount => m_LinkedAccounts.GetValueOrDefault(m_ActiveAccount);

    public string PlatformString => ActiveAccount?.PlatformString ?? "";

    public void Init(Action<SocialLinkedAccount?> contactServer)
    {
        if (IsInitialized)
        {
            Log.Error("[SocialLinkManager] Should only be called once");
            return;
        }

        IsInitialized = true;
        m_ContactServer = contactServer;
        TryLink();
    }

    /// <summary>Reports immediately if the service can't be queried again.</summary>
    public void TryLink()
    {
        if (!CanTryLogin || m_Authenticating)
        {
            m_ContactServer?.Invoke(ActiveAccount);
            return;
        }

        // Set before the call, because an answer that came back synchronously would clear the flag
        // first and leave it stuck at true.
        m_Authenticating = true;
        m_TimeOut = Time.RealNow + TIMEOUT;
        ISignIn service = Host.Services.FirstParty;
        service.Authenticate((success, message) =>
        {
            m_TriedAuthenticating = true;
            m_Authenticating = false;
            Log.Info($"[SocialLinkManager] Authenticated: {success} {message}");
            AuthenticateComplete(success ? new SocialLinkedAccount(service.UserId, FIRST_PARTY, service.UserName) : null);
        });
    }

    public bool AccountTypeLinked(string platformString) => m_LinkedAccounts.ContainsKey(platformString);

    public void SetActiveAccount(string platformString)
    {
        m_ActiveAccount = platformString;
        m_ActiveSet = true;
    }

    /// <summary>Returns false if the account is already known; it is reported either way.</summary>
    public bool AddAccount(SocialLinkedAccount? account)
    {
        // Compares by reference, although records compare by value: a second object with equal
        // fields replaces the first and returns true. A null account returns false.
        bool isNew = account != null && !ReferenceEquals(m_LinkedAccounts.GetValueOrDefault(account.PlatformString), account);
        if (isNew)
        {
            m_LinkedAccounts[account!.PlatformString] = account;
            // Until SetActiveAccount has been called, the latest new account becomes the active
            // one.
            if (!m_ActiveSet)
                m_ActiveAccount = account.PlatformString;
            Log.Info($"[SocialLinkManager] Username: {account.UserName} Platform: {account.PlatformString}");
        }

        m_ContactServer?.Invoke(account);
        return isNew;
    }

    protected override void AfterFrame()
    {
        // With a start at 100 the deadline is 116, and the first frame at or after it gives up.
        // m_Authenticating stays true then, so IsComplete is what prevents a repeat on the next
        // frame.
        if (!m_Authenticating || IsComplete || Time.RealNow < m_TimeOut)
            return;
        Log.Warning($"[SocialLinkManager] Timed out {Time.RealNow:F1}");
        AuthenticateComplete(null);
    }

    /// <summary>A result that arrives after the timeout is ignored for this session.</summary>
    private void AuthenticateComplete(SocialLinkedAccount? account)
    {
        if (IsComplete)
        {
            Log.Info("[SocialLinkManager] Already completed, this should only happen once per attempt");
            m_ContactServer?.Invoke(null);
            return;
        }

        IsComplete = true;
        AddAccount(account);
    }
}
