namespace Ironvale.Engine;

/// <summary>External services, each with a replaceable local default.</summary>
public sealed class OutsideServices
{
    private const string DEFAULT_IDENTITY = "player", NETWORK_SUFFIX = "@network";

    public OutsideServices()
    {
        DataStream = Server;
        Attribution = new LocalAttribution(Server);
        SupportDesk = new LocalSupportDesk(Server);
    }

    /// <summary>The game server, which also answers the region lookup and receives the log.</summary>
    public ServerSink Server { get; } = new();

    public IDataStream DataStream { get; set; }

    public IAttribution Attribution { get; set; }

    public IGameAnalytics GameAnalytics { get; set; } = new NoGameAnalytics();

    public ISupportDesk SupportDesk { get; set; }

    public IPushMessages PushMessages { get; set; } = new LocalPushMessages();

    /// <summary>Connects one player to real-time messaging.</summary>
    public Func<MessagingSettings, IMessaging> Messaging { get; set; } = static settings => new SocketMessaging(settings);

    /// <summary>The player's platform account.</summary>
    public ISignIn FirstParty { get; set; } = new LocalSignIn(DEFAULT_IDENTITY);

    /// <summary>A social network; signed in only when the player connects it.</summary>
    public ISignIn SocialNetwork { get; set; } = new LocalSignIn(DEFAULT_IDENTITY + NETWORK_SUFFIX);

    public IPlatformAchievements Achievements { get; set; } = new LocalAchievements();

    public IDeviceNotices Notices { get; set; } = new RecordedNotices();

    public IAds Ads { get; set; } = new LocalAds();

    public IPurchases Purchases { get; set; } = new NoPurchases();

    /// <param name="name">Distinguishes people who share a computer; null for the default.</param>
    /// <param name="server">A third-party server gets identities of its own, since its operator could reuse them elsewhere.</param>
    public void UseLocalIdentity(string? name, string server = "")
    {
        name ??= DEFAULT_IDENTITY;
        FirstParty = new LocalSignIn(name, server);
        SocialNetwork = new LocalSignIn(name + NETWORK_SUFFIX, server);
    }
}
