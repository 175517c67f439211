using System.Net;

namespace Ironvale.Server;

/// <summary>How a game server is started.</summary>
public sealed record ServerOptions
{
    /// <summary>Where the world and the logs are kept; created when it is missing.</summary>
    public required string DataFolder { get; init; }

    /// <summary>The design of the game: the same sheets that the clients have.</summary>
    public required ISheetSource Sheets { get; init; }

    /// <summary>The bundles, with one folder for each platform; none when nobody downloads anything.</summary>
    public string? ContentFolder { get; init; }

    /// <summary>The version that players see in the address of the content.</summary>
    public int ContentVersion { get; init; } = 1;

    public IPAddress Address { get; init; } = IPAddress.Loopback;

    /// <summary>0 takes a free one.</summary>
    public int Port { get; init; }

    /// <summary>
    /// The key text that this server and its clients share. With it all game requests are encrypted; beyond this
    /// computer it is required.
    /// </summary>
    public string? Key { get; init; }

    /// <summary>Players are told to come back later.</summary>
    public bool Maintenance { get; init; }

    /// <summary>Opens the paths that grant things and set the clock.</summary>
    public bool Developer { get; init; }

    /// <summary>A file with values that replace those of the built-in settings.</summary>
    public string? SettingsFile { get; init; }

    /// <summary>
    /// The only player's own server, whose key nobody else knows. It never keeps him out: of a damaged world
    /// goes on what can be read, and a password that his device has lost is replaced.
    /// </summary>
    public bool IsPlayersOwn { get; init; }

    /// <summary>Where the log is shown besides its file.</summary>
    public TextWriter? Console { get; init; }

    /// <summary>Throws when the options would open the world to strangers.</summary>
    public void Check()
    {
        const int LEAST_KEY = 16;
        if (Key is { Length: < LEAST_KEY })
            throw new ArgumentException($"The key needs at least {LEAST_KEY} characters");
        if (IPAddress.IsLoopback(Address))
            return;
        if (Developer)
            throw new ArgumentException("Developer paths are for this computer only: leave out --dev or --address");
        if (Key == null)
            throw new ArgumentException("Beyond this computer the server needs a key (--key)");
        if (ContentFolder == null)
            throw new ArgumentException("Players on other computers download their content from the server (--content)");
    }
}
