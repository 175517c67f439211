/*
 * Defines the command line and runs the server in the foreground. Serve turns the parsed arguments
 * into ServerOptions, starts the server through Listen, prints how to connect and blocks in
 * WaitForEnd until a signal arrives. The account and restore subcommands get the same option
 * objects as the root command, so they read the shared values in the same way. Guard wraps the
 * action and maps expected exceptions to a printed message and exit code 1.
 */
using System.CommandLine;
using System.Net;
using System.Net.Sockets;
using System.Runtime.InteropServices;
using System.Text.Json;
using Microsoft.Data.Sqlite;

namespace Ironvale.Server;

/// <summary>The server's command line: runs the server until it is stopped, or manages single accounts.</summary>
internal sealed class ServerCommand : RootCommand
{
    /// <summary>Not the folder of the game's own server, which on macOS has the same parent folder.</summary>
    private static readonly string s_HomeFolder = Path.Combine(
        Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify), "Ironvale", "shared-server");

    /// <summary>The build puts this program and the content next to the game.</summary>
    private static readonly string s_ContentFolder = Path.Combine(AppContext.BaseDirectory, "content");

    /// <summary>
    /// Recursive makes the option valid after a subcommand as well, which the restore command
    /// relies on to find the folder.
    /// </summary>
    private readonly Option<string> m_Data = new("--data")
    {
        Description = "Folder for the database and the logs",
        DefaultValueFactory = _ => s_HomeFolder,
        Recursive = true,
    };
    private readonly Option<string> m_Sheets = new("--sheets")
    {
        Description = "The design tables file written by the content build",
        DefaultValueFactory = _ => Path.Combine(s_ContentFolder, "sheets"),
        Recursive = true,
    };
    private readonly Option<string?> m_Settings = new("--settings")
    {
        Description = "JSON file that overrides built-in settings",
        Recursive = true,
    };
    /// <summary>
    /// Without a bundles folder the default is null, which ServerOptions.Check accepts only for a
    /// loopback address.
    /// </summary>
    private readonly Option<string?> m_Content = new("--content")
    {
        Description = "Folder of the bundles that players download",
        DefaultValueFactory = _ => Path.Combine(s_ContentFolder, "bundles") is var bundles && Directory.Exists(bundles) ? bundles : null,
    };
    /// <summary>
    /// Serve parses this with IPAddress.Parse, so it must be a numeric address: a host name such as
    /// localhost ends in a FormatException, which Guard prints.
    /// </summary>
    private readonly Option<string> m_Address = new("--address")
    {
        Description = "Address to listen on; 0.0.0.0 lets other computers connect without a proxy",
        DefaultValueFactory = _ => "127.0.0.1",
    };
    /// <summary>
    /// Since 0 leaves the choice open until the start, Serve prints the address that the running
    /// server reports, not this value.
    /// </summary>
    private readonly Option<int> m_Port = new("--port") { Description = "Port to listen on; 0 picks a free one", DefaultValueFactory = _ => 8080 };
    private readonly Option<string?> m_Key = new("--key")
    {
        Description = "Key shared with the players, at least 16 characters; by default the one in key.txt in the data folder, made at the first start",
    };
    private readonly Option<string?> m_KeyFile = new("--key-file")
    {
        Description = $"File with the key; like the variable {ServerKey.VARIABLE}, it doesn't show the key to other users of this computer",
    };
    private readonly Option<bool> m_Maintenance = new("--maintenance") { Description = "Maintenance mode: tell players to come back later" };
    private readonly Option<bool> m_Developer = new("--dev") { Description = "Enable the developer routes and clock control; local access only" };
    private readonly Option<bool> m_SkipTutorial = new("--skip-tutorial") { Description = "New accounts start with the tutorial finished" };
    private readonly Option<bool> m_RollRaids = new("--roll-raids") { Description = "Decide raids by chance instead of starting the game to fight them" };

    public ServerCommand() : base("The game server of Ironvale.")
    {
        // An option must be listed here to be recognized on the command line; declaring the field
        // isn't enough.
        Option[] options =
            [m_Data, m_Sheets, m_Settings, m_Content, m_Address, m_Port, m_Key, m_KeyFile, m_Maintenance, m_Developer, m_SkipTutorial, m_RollRaids];
        Array.ForEach(options, Add);
        // The result of Guard becomes the exit code of the process.
        SetAction(arguments => Guard(() => Serve(arguments)));
        Array.ForEach(new KeeperCommands(m_Data, m_Sheets, m_Settings).Create(), Add);
        Add(new RestoreCommand(m_Data));
    }

    /// <summary>Prints the problems that a user can solve, and returns the exit code.</summary>
    public static int Guard(Action action)
    {
        // Only the listed exception types become a message and exit code 1; any other type passes
        // through to the caller. A new kind of user error must use one of these types, or be
        // converted as Listen does.
        try
        {
            action();
            return 0;
        }
        catch (Exception e) when (e is ArgumentException or InvalidOperationException or FormatException or IOException
            or UnauthorizedAccessException or JsonException or SqliteException)
        {
            Console.Error.WriteLine(e.Message);
            return 1;
        }
    }

    private void Serve(ParseResult arguments)
    {
        // Declared before the server, so it is disposed after it: the sheets stay open for as long
        // as the server may read them.
        using var sheets = new SheetPack(arguments.GetRequiredValue(m_Sheets));
        var options = new ServerOptions
        {
            DataFolder = arguments.GetRequiredValue(m_Data),
            Sheets = sheets,
            ContentFolder = arguments.GetValue(m_Content),
            Build = BuildNumber.Read(s_ContentFolder),
            Address = IPAddress.Parse(arguments.GetRequiredValue(m_Address)),
            Port = arguments.GetValue(m_Port),
            Key = FindKey(arguments),
            SettingsFile = arguments.GetValue(m_Settings),
            Maintenance = arguments.GetValue(m_Maintenance),
            Developer = arguments.GetValue(m_Developer),
            SkipTutorial = arguments.GetValue(m_SkipTutorial),
            RaidCommand = arguments.GetValue(m_RollRaids) ? null : RaidCommand.FindGame(),
            Console = Console.Out,
        };
        using GameServer server = Listen(options);
        // Reached only when listening has succeeded, so a failed start prints no address.
        Console.WriteLine($"Ironvale listens on {server.Address}");
        // The key is null only with --dev and no key given; there is then nothing to tell friends.
        if (options.Key is { } key)
            Console.WriteLine($"Friends start the game with: --server {DescribeAddress(server.Address)} --key {DescribeKey(key)}");
        // Returning from here disposes the server and then the sheets, which is the orderly
        // shutdown.
        WaitForEnd();
    }

    /// <returns>Null for developers, who are alone on their server.</returns>
    private string? FindKey(ParseResult arguments)
    {
        // The first source that yields a key wins: --key, then what ServerKey.Find returns for
        // --key-file. Developer mode doesn't discard a given key, so --dev together with --key
        // still uses that key.
        string? given = arguments.GetValue(m_Key) ?? ServerKey.Find(arguments.GetValue(m_KeyFile));
        // ReadOrMake may create a key in the data folder, so it runs only if no key was given and
        // the server isn't in developer mode.
        return given ?? (arguments.GetValue(m_Developer) ? null : ServerKey.ReadOrMake(arguments.GetRequiredValue(m_Data)));
    }

    /// <summary>
    /// SocketException doesn't derive from IOException and isn't among the types that Guard
    /// catches. It is rethrown as an IOException, with a text that names the option to change. For
    /// example, port 80 without the needed rights gives AccessDenied and the advice to choose a
    /// port above 1023.
    /// </summary>
    private static GameServer Listen(ServerOptions options)
    {
        try
        {
            return GameServer.Start(options);
        }
        catch (SocketException e)
        {
            throw new IOException(e.SocketErrorCode switch
            {
                SocketError.AccessDenied => $"Only an administrator may use port {options.Port}: choose one above 1023 with --port",
                SocketError.AddressNotAvailable => $"This computer doesn't have the address {options.Address}: choose another one with --address",
                _ => $"The server can't listen on {options.Address}, port {options.Port}: {e.Message}",
            });
        }
    }

    /// <summary>Friends can't reach a local address, only the proxy in front of it.</summary>
    private static string DescribeAddress(Uri address) =>
        address.IsLoopback ? "https://ADDRESS"
        : IPAddress.Parse(address.Host) is var ip && (ip.Equals(IPAddress.Any) || ip.Equals(IPAddress.IPv6Any)) ? $"http://ADDRESS:{address.Port}"
        : address.GetLeftPart(UriPartial.Authority);

    /// <summary>The output of a service ends up in a log.</summary>
    private static string DescribeKey(string key) => Console.IsOutputRedirected ? "KEY" : $"\"{key}\"";

    private static void WaitForEnd()
    {
        // Both signals share one event, and the registrations last only until this method returns.
        // They are disposed before the event, as using declarations unwind in reverse order.
        using var end = new ManualResetEventSlim();
        using PosixSignalRegistration interrupted = PosixSignalRegistration.Create(PosixSignal.SIGINT, Stop);
        using PosixSignalRegistration terminated = PosixSignalRegistration.Create(PosixSignal.SIGTERM, Stop);
        // The signal handlers run on another thread, so this one can simply block.
        end.Wait();

        void Stop(PosixSignalContext signal)
        {
            // Suppresses the default reaction, which would end the process before Serve could
            // dispose the server and the sheets.
            signal.Cancel = true;
            end.Set();
        }
    }
}
