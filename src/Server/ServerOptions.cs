using System.Net;

namespace Ironvale.Server;

/// <summary>The startup options of a game server.</summary>
public sealed record ServerOptions
{
    /// <summary>The folder for the database and the logs; created if missing.</summary>
    public required string DataFolder { get; init; }

    /// <summary>The design data; must be the same sheets that the clients have.</summary>
    public required ISheetSource Sheets { get; init; }

    /// <summary>The bundles, with one folder per platform; null if clients download nothing.</summary>
    public string? ContentFolder { get; init; }

    /// <summary>The only build of the game that may play; 0 accepts all. See <see cref="Ironvale.BuildNumber"/>.</summary>
    public int Build { get; init; }

    /// <summary>The version that appears in the content URL; 0 takes it from the content.</summary>
    internal int ContentVersion { get; init; }

    public IPAddress Address { get; init; } = IPAddress.Loopback;

    /// <summary>0 picks a free port.</summary>
    public int Port { get; init; }

    /// <summary>
    /// The key shared by this server and its clients. If set, all game requests are encrypted; required for remote clients.
    /// </summary>
    public string? Key { get; init; }

    /// <summary>Players are told to come back later.</summary>
    public bool Maintenance { get; init; }

    /// <summary>Enables the developer routes that grant resources and set the clock.</summary>
    public bool Developer { get; init; }

    /// <summary>New accounts start with the tutorial finished; for tests, benchmarks and developers.</summary>
    public bool SkipTutorial { get; init; }

    /// <summary>A file whose values override the built-in settings.</summary>
    public string? SettingsFile { get; init; }

    /// <summary>
    /// True for a single player's embedded server, whose key is private. It never locks the player out: a lost password is replaced.
    /// </summary>
    public bool IsPlayersOwn { get; init; }

    /// <summary>False lets nobody connect, for commands on accounts while no server is running.</summary>
    internal bool IsOpen { get; init; } = true;

    /// <summary>Fills a new world with simulated players and keeps them active.</summary>
    public bool IsPopulated { get; init; } = true;

    /// <summary>Fights the simulated raids on players; if null, chance decides them and they have no replay.</summary>
    public RaidCommand? RaidCommand { get; init; }

    /// <summary>The time on the server's clock at its start; null for the real time.</summary>
    public DateTime? StartTime { get; init; }

    /// <summary>How fast that clock runs; 0 for simulated play, which moves it by hand.</summary>
    internal double ClockSpeed { get; init; } = 1;

    /// <summary>Replaced in tests.</summary>
    internal TimeProvider ComputerClock { get; init; } = TimeProvider.System;

    /// <summary>An additional output for the log.</summary>
    public TextWriter? Console { get; init; }

    /// <summary>Throws if the options would expose the server insecurely.</summary>
    public void Check()
    {
        if (Key is { Length: < AesText.KEY_LENGTH })
            throw new ArgumentException($"The key needs at least {AesText.KEY_LENGTH} characters");
        if (IPAddress.IsLoopback(Address))
            return;
        if (Developer)
            throw new ArgumentException("Developer routes are for local access only: omit --dev or --address");
        if (Key == null)
            throw new ArgumentException("Remote access requires a key (--key)");
        if (ContentFolder == null)
            throw new ArgumentException("Players on other computers download their content from the server (--content)");
    }
}
