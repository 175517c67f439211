/*
 * Signs the player in through the host's social network service and, on success, hands the
 * identity to SocialLinkManager.
 */
namespace Ironvale.Game;

/// <summary>The player's account at the social network.</summary>
public sealed class FBManager : Singleton<FBManager>
{
    public bool IsLoggedIn => Host.Services.SocialNetwork.IsSignedIn;

    public string UserID => Host.Services.SocialNetwork.UserId;

    public void Login(Action<bool>? onFinished)
    {
        // Callers check IsLoggedIn first, as TryToLinkFacebook does, because onFinished runs only
        // after an authentication attempt.
        if (IsLoggedIn)
        {
            Log.Info("Already logged into fb");
            return;
        }

        Log.Info("Starting FB login");
        Host.Services.SocialNetwork.Authenticate((success, message) =>
        {
            // The account is added before onFinished runs, so the callback finds it registered.
            if (success)
                SocialLinkManager.Instance?.AddAccount(new SocialLinkedAccount(UserID, SocialLinkManager.SOCIAL_NETWORK, Host.Services.SocialNetwork.UserName));
            else
                Log.Info($"FB Login failed: {message}");
            onFinished?.Invoke(success);
        });
    }
}
