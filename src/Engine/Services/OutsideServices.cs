namespace Ironvale.Engine;

/// <summary>The services that live outside the game, each with a local one that can be replaced.</summary>
public sealed class OutsideServices
{
    /// <summary>Connects one player to the real-time messages.</summary>
    public Func<MessagingSettings, IMessaging> Messaging { get; set; } = static settings => new SocketMessaging(settings);

    /// <summary>The account that the player's system gives him.</summary>
    public ISignIn FirstParty { get; set; } = new LocalSignIn("player");

    /// <summary>A social network; signed in only when the player connects it.</summary>
    public ISignIn SocialNetwork { get; set; } = new LocalSignIn("player@network");

    /// <summary>The player gets identities of their own for a server that others keep, who could use them elsewhere.</summary>
    public void SignInOnlyAt(string server)
    {
        FirstParty = new LocalSignIn(FirstParty.UserName, server);
        SocialNetwork = new LocalSignIn(SocialNetwork.UserName, server);
    }
}
