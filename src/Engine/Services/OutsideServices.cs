namespace Ironvale.Engine;

/// <summary>External services, each with a replaceable local default.</summary>
public sealed class OutsideServices
{
    /// <summary>Connects one player to real-time messaging.</summary>
    public Func<MessagingSettings, IMessaging> Messaging { get; set; } = static settings => new SocketMessaging(settings);

    /// <summary>The player's platform account.</summary>
    public ISignIn FirstParty { get; set; } = new LocalSignIn("player");

    /// <summary>A social network; signed in only when the player connects it.</summary>
    public ISignIn SocialNetwork { get; set; } = new LocalSignIn("player@network");

    /// <summary>Switches to separate identities for a third-party server, whose operator could otherwise reuse them elsewhere.</summary>
    public void SignInOnlyAt(string server)
    {
        FirstParty = new LocalSignIn(FirstParty.UserName, server);
        SocialNetwork = new LocalSignIn(SocialNetwork.UserName, server);
    }
}
