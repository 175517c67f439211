/*
 * Runs the startup sequence as one coroutine, each step waiting for the one before it. Consent
 * comes first, then the static managers, endpoints, account link, content update, conflict popup
 * and finally login. The account link reports through a callback, which hands its result to the
 * coroutine in two fields: a flag that ends the wait and the reply, kept only if the accounts
 * conflict.
 */
using System.Collections;

namespace Ironvale.Game;

/// <summary>Runs the steps from startup to login: consent, server, account and content.</summary>
public sealed class Bootstrap : Behaviour
{
    private const float SHARE_OF_BAR = 0.15f;

    /// <summary>
    /// Stays null unless the linked account differs from the local one and could not be recovered.
    /// </summary>
    private SocialLinkResponse? m_SocialConflictResponse;
    /// <summary>
    /// Set by the callback and polled by Begin, which can't go on to the content update without it.
    /// </summary>
    private bool m_SocialLinkingDone;

    /// <summary>The managers that live for the whole session.</summary>
    [Authored]
    public Template? StaticManagersPrefab { get; private set; }

    [Authored]
    public UI.GDPRPolicyPopup? GDPRScreen { get; private set; }

    [Authored]
    public SocialLinkingAccountsScreen? AccountConflictPopup { get; private set; }

    protected override void WhenStarted() => Run(Begin());

    private IEnumerator Begin()
    {
        Log.Info("[Bootstrap] Start");
        GameFlowManager flow = GameFlowManager.Get();
        LoadingPercent progress = GameFlowManager.Progress;
        progress.ResetPercent();
        progress.ReservePercent(SHARE_OF_BAR);
        yield return WaitForConsent();
        // From here on an error may leave this scene, so the managers must already exist.
        SetUpStaticManagers();

        Log.Info("[Bootstrap] Initializing endpoints");
        progress.SetPercent(0.2f);
        yield return GameFlowManager.InitializeEndpoints();

        Log.Info("[Bootstrap] Social link");
        progress.SetPercent(0.3f);
        AccountsManager.Instance!.Init(OnSocialAccountLinkComplete);
        yield return LongWait.For(() => m_SocialLinkingDone, static () => "the linked account");
        yield return Wait.FrameEnd;

        Log.Info("[Bootstrap] Initialize asset source");
        progress.SetPercent(0.7f);
        yield return flow.HotfixFlowUpdate();
        // Asked before the login, so the player has dealt with the popup by the time the login
        // flow starts.
        yield return HandleSocialLinkingConflicts();

        Log.Info("[Bootstrap] Login");
        progress.SetPercent(1);
        yield return flow.LoginFlowUpdate();
        Log.Info("[Bootstrap] Complete");
    }

    private void SetUpStaticManagers()
    {
        Log.Info("[Bootstrap] Setup static managers");
        AudioManager.Instance?.SetGameState(AudioManager.GameState.LOADING, false);
        World.Copy(StaticManagersPrefab!).KeepAcrossScenes();
    }

    private IEnumerator WaitForConsent()
    {
        // A player who accepted earlier skips the wait. The screen is switched off explicitly
        // because it may be active in the scene.
        if (AccountsManager.GetGDPRAccepted())
        {
            GDPRScreen!.Object.Active = false;
            yield break;
        }

        Log.Info("[Bootstrap] Wait for GDPR accept");
        // The loading text is hidden while the terms are shown and comes back only after
        // acceptance.
        LoadingScreen.SetLoadingTextEnabled(false);
        GDPRScreen!.Object.Active = true;
        yield return Wait.Until(static () => AccountsManager.GetGDPRAccepted());
        LoadingScreen.SetLoadingTextEnabled(true);
    }

    private void OnSocialAccountLinkComplete(SocialLinkResponse? reply)
    {
        // Set before the null check, because a reply of null just means that nothing was linked
        // and startup must still continue.
        m_SocialLinkingDone = true;
        if (reply == null)
        {
            Log.Info("[Bootstrap] OnSocialAccountLinkComplete callback was null. Seems we didn't socially link on login.");
            return;
        }

        // Read before TryRecover, so the comparison below uses the ID held before any recovery.
        string local = AccountsManager.GetBraskPlayerID();
        Log.Info($"[Bootstrap] OnSocialAccountLinkComplete we linked with the following id: {reply.userid}");
        // TryRecover runs for every reply that isn't null, and one it handles is no conflict.
        // Otherwise, local "A" with linked "B" is stored as a conflict, while linked "A" or an
        // empty ID is not.
        if (!AccountsManager.Instance!.TryRecover(reply) && !Str.IsEmpty(reply.userid) && reply.userid != local)
            m_SocialConflictResponse = reply;
    }

    /// <summary>The player chooses which of the two accounts to keep; the link is updated to match.</summary>
    private IEnumerator HandleSocialLinkingConflicts()
    {
        if (m_SocialConflictResponse is not { } linked)
            yield break;
        Log.Info($"[Bootstrap] We are mismatching our local account with id: {AccountsManager.GetBraskPlayerID()} and linked id: {linked.userid}");
        AccountConflictPopup!.Show();
        yield return Wait.Until(() => !AccountConflictPopup.Object.Active);
    }
}
