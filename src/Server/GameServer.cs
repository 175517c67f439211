using System.Net;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Hosting;
using Microsoft.AspNetCore.Hosting.Server;
using Microsoft.AspNetCore.Hosting.Server.Features;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.HttpOverrides;
using Microsoft.Extensions.DependencyInjection;
using Microsoft.Extensions.Hosting;

namespace Ironvale.Server;

/// <summary>
/// A running game server. The game embeds one for a single player; as a standalone program it serves many. Either way, clients only reach
/// it through its address.
/// </summary>
public sealed class GameServer : IDisposable
{
    /// <summary>The largest replay, and the form around it.</summary>
    private const int LARGEST_UPLOAD = (4 * 1024 + 256) * 1024;

    /// <summary>The memory that a waiting request can occupy.</summary>
    private const int READ_BUFFER = 64 * 1024;

    /// <summary>How long a stopping server waits for requests that are still being sent.</summary>
    private static readonly TimeSpan s_LastRequests = TimeSpan.FromSeconds(3);

    /// <summary>A player whose connection has broken silently would otherwise count as connected, and be spared raids, for many minutes.</summary>
    private static readonly TimeSpan s_SocketTimeout = TimeSpan.FromSeconds(20);

    private static readonly Type[] s_Services =
    [
        typeof(AdRewards), typeof(AllianceStore), typeof(Calendars), typeof(Chat), typeof(ClockControl), typeof(DamagedWorld), typeof(EventBoards),
        typeof(EventScores), typeof(Gateway),
        typeof(Hub), typeof(LoginRecord), typeof(Loot), typeof(Mailbox), typeof(NewAccounts), typeof(Offers), typeof(Raids), typeof(Replays),
        typeof(Retention), typeof(Rewards), typeof(Router), typeof(ServerTexts), typeof(Settlement), typeof(Sinks), typeof(Spoils), typeof(TaskBook),
        typeof(Territory), typeof(ConnectionLimit), typeof(NewAccountLimit), typeof(RequestLimit), typeof(WorldTick),
        typeof(Households), typeof(Matchmaker), typeof(WorldSeed), typeof(Raiders), typeof(RaidProcess),
        typeof(AllianceFounders), typeof(AllianceMail), typeof(Arrivals), typeof(CrewCards), typeof(CrewChanges), typeof(CrewChat), typeof(Departures),
        typeof(Donations), typeof(JoinRequests), typeof(Phrasebook),
        typeof(AccountFiles), typeof(HurtfulTexts), typeof(Keeper), typeof(KeeperPipe), typeof(RemovedAccounts),
    ];

    private readonly WebApplication m_App;
    private readonly IDisposable m_FolderLock;

    private GameServer(WebApplication app, IDisposable folderLock)
    {
        m_App = app;
        m_FolderLock = folderLock;
    }

    /// <summary>The base address; the endpoints file is under "endpoints/".</summary>
    public Uri Address => field ??= new Uri(GetService<IServer>().Features.Get<IServerAddressesFeature>()!.Addresses.First());

    /// <summary>Set if the player's own database was damaged and something was lost.</summary>
    public LostWorld? LostWorld { get; private init; }

    /// <summary>Advances the clock and runs the ticks that are then due; only on a development server.</summary>
    public void MoveClock(TimeSpan by)
    {
        if (!m_App.Services.GetRequiredService<ServerOptions>().Developer)
            throw new InvalidOperationException("Only a developers' server has a clock that can be moved");
        Clock.Move(by);
        m_App.Services.GetRequiredService<WorldTick>().RunDue().Wait();
    }

    internal Ledger Ledger => m_App.Services.GetRequiredService<Ledger>();

    internal GameClock Clock => m_App.Services.GetRequiredService<GameClock>();

    internal T GetService<T>() where T : notnull => m_App.Services.GetRequiredService<T>();

    /// <summary>Returns once the server accepts requests.</summary>
    public static GameServer Start(ServerOptions options)
    {
        options.Check();
        if (options.ContentVersion == 0)
            options = options with { ContentVersion = ContentVersion.Of(options.ContentFolder) };
        CreateFolder(options.DataFolder);
        IDisposable folderLock = FolderLock.Take(options.DataFolder, "server.lock")
            ?? throw new IOException($"Another server, or a command on its accounts, is using the data in {options.DataFolder}");
        Task.Run(PlayerStore.Prepare);
        WebApplication? app = null;
        try
        {
            app = Build(options);
            if (options.StartTime is { } time)
                app.Services.GetRequiredService<GameClock>().Set(time, options.ClockSpeed);
            LostWorld? lost = app.Services.GetRequiredService<DamagedWorld>().Repair();
            app.Services.GetRequiredService<RemovedAccounts>().RemoveRestored().GetAwaiter().GetResult();
            if (options.IsOpen)
                Run(app, options);
            return new GameServer(app, folderLock) { LostWorld = lost };
        }
        catch
        {
            // The player may make space on the disk and try again.
            ((IDisposable?)app)?.Dispose();
            folderLock.Dispose();
            throw;
        }
    }

    /// <summary>Finishes pending requests and closes the database.</summary>
    public void Dispose()
    {
        m_App.StopAsync().GetAwaiter().GetResult();
        ((IDisposable)m_App).Dispose();
        m_FolderLock.Dispose();
    }

    private static WebApplication Build(ServerOptions options)
    {
        WebApplicationBuilder builder = WebApplication.CreateEmptyBuilder(new WebApplicationOptions());
        builder.WebHost.UseKestrelCore().UseSockets(sockets => sockets.MaxReadBufferSize = READ_BUFFER).ConfigureKestrel(kestrel =>
        {
            kestrel.AddServerHeader = false;
            kestrel.Limits.MaxRequestBodySize = LARGEST_UPLOAD;
            kestrel.Limits.MaxRequestBufferSize = READ_BUFFER;
            kestrel.Listen(options.Address, options.Port, listen => listen.Use(listen.ApplicationServices.GetRequiredService<ConnectionLimit>().Wrap));
        });
        AddServices(builder.Services, options);
        return builder.Build();
    }

    private static void Run(WebApplication app, ServerOptions options)
    {
        if (!options.IsPlayersOwn)
            app.Services.GetRequiredService<Ledger>().Run(data => Session.EndAllAfterNewKey(data, options.Key)).GetAwaiter().GetResult();
        app.Services.GetRequiredService<Retention>().Start();
        app.Services.GetRequiredService<Checkpoints>();
        app.Services.GetRequiredService<WorldTick>().Start();
        // Only a proxy on this computer is believed about the client's address and scheme.
        app.UseForwardedHeaders(new ForwardedHeadersOptions { ForwardedHeaders = ForwardedHeaders.XForwardedFor | ForwardedHeaders.XForwardedProto });
        app.Use(app.Services.GetRequiredService<RequestLimit>().Admit);
        app.UseWebSockets(new WebSocketOptions { KeepAliveInterval = s_SocketTimeout, KeepAliveTimeout = s_SocketTimeout });
        Addresses.Map(app, options);
        app.Start();
        var log = app.Services.GetRequiredService<ServerLog>();
        log.Write("Started");
        app.Lifetime.ApplicationStopped.Register(() => log.Write("Stopped"));
        if (options.IsPlayersOwn)
            app.Services.GetRequiredService<Gateway>().Rehearse(app.Services);
        else
            app.Services.GetRequiredService<KeeperPipe>().Open();
    }

    /// <summary>The database contains credentials, so other users of this computer must not have access.</summary>
    internal static void CreateFolder(string path)
    {
        if (OperatingSystem.IsWindows())
            Directory.CreateDirectory(path);
        else
            Directory.CreateDirectory(path, UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute);
    }

    private static void AddServices(IServiceCollection services, ServerOptions options)
    {
        services.AddRoutingCore();
        services.AddHttpContextAccessor();
        services.AddSingleton<IHostLifetime, EmbeddedLifetime>();
        services.Configure<HostOptions>(host => host.ShutdownTimeout = s_LastRequests);
        services.AddSingleton(options);
        services.AddSingleton(ServerSettings.Load(options.SettingsFile));
        services.AddSingleton(new GameClock(options.ComputerClock));
        services.AddSingleton(_ => new ServerLog(options.DataFolder, options.Console));
        services.AddSingleton(provider => new Journal(options.DataFolder, provider.GetRequiredService<GameClock>()));
        services.AddSingleton(provider =>
            new Ledger(
                Database.Open(options.DataFolder), provider.GetRequiredService<IHttpContextAccessor>(), provider.GetRequiredService<ServerLog>()));
        services.AddSingleton(provider =>
            new Checkpoints(Database.Open(options.DataFolder), provider.GetRequiredService<ServerLog>()));
        services.AddSingleton(provider => LoadTables(options.Sheets, provider.GetRequiredService<ServerLog>()));
        foreach (Type service in s_Services.Union(WorldTick.Types))
            services.AddSingleton(service);
    }

    /// <summary>
    /// Fails at startup if sheets are missing, since every request would be refused. Tables load in the background; a request that needs
    /// one earlier waits for it.
    /// </summary>
    private static DesignTables LoadTables(ISheetSource source, ServerLog log)
    {
        string[] missing = [.. Sheets.All.Select(sheet => sheet.Name).Distinct().Where(name => source.Read(name) == null)];
        if (missing.Length > 0)
            throw new InvalidOperationException("Sheets are missing: " + string.Join(", ", missing));

        var tables = new DesignTables(source, log.Write);
        Task.Run(tables.LoadAll);
        return tables;
    }
}
