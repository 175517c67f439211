/*
 * Parses and checks the command line, then runs the one mode it asks for and returns the exit
 * code. Play tries the special modes first (raid, notices, scene, lines, fight) and otherwise
 * starts the game on a shared server or its own. Modes with a window or a fight pass through Begin
 * once the host runs: it applies the developer, prompt and notice settings, opens the scene, and
 * starts the walk last. Reach gives the client its server, and LoadLooks waits for the task in
 * s_Preparing before it touches materials.
 */
using System.CommandLine;
using System.CommandLine.Parsing;
using System.Diagnostics;
using Ironvale.Game.Developer;

namespace Ironvale;

/// <summary>The game's command line, including the options for developers and tests.</summary>
internal sealed partial class PlayCommand : RootCommand
{
    /// <summary>
    /// Also passed to Files.DefaultFolder, so changing it can change where saved data is looked
    /// for.
    /// </summary>
    private const string TITLE = "Ironvale";

    /// <summary>Reads classes and shaders while the window opens.</summary>
    private static Task s_Preparing = Task.CompletedTask;

    private readonly Option<string?> m_Scene = new("--scene") { Description = $"Opens a developer scene; {nameof(SceneMenu)} lists them" };
    private readonly Option<string[]> m_Lines = new("--lines")
    {
        Description = "Saves contact sheets of all lines of the tutorial and the conversations to --shots, in these languages",
        AllowMultipleArgumentsPerToken = true,
    };

    private readonly Option<string?> m_Walk = new("--walk") { Description = "Runs a script of simulated input, then quits" };
    private readonly Option<string> m_Shots = new("--shots") { Description = "Folder for a walk's screenshots", DefaultValueFactory = _ => "." };
    private readonly Option<string?> m_Stats = new("--stats") { Description = "Writes per-frame statistics to a file" };
    private readonly Option<string> m_Size = new("--size") { Description = "Window size in pixels", DefaultValueFactory = _ => "1280x720" };
    /// <summary>
    /// Takes precedence over the folder that --identity would choose.
    /// </summary>
    private readonly Option<string?> m_Data = new("--data") { Description = "Folder for saved data; a new one is a new device of the same player" };
    private readonly Option<string?> m_Identity = new("--identity") { Description = "Plays as another person on this computer, with separate saved data" };
    private readonly Option<string?> m_Sound = new("--sound") { Description = "Records the sound into a WAV file instead of playing it" };
    private readonly Option<bool> m_Prompts = new("--prompts") { Description = "Lets calendar, name entry and offer open by themselves in a walk" };
    private readonly Option<bool> m_Edit = new("--edit") { Description = "Reloads the content folder when it changes (with ./play)" };
    private readonly Option<bool> m_Headless = new("--headless") { Description = "Runs without window or sound; walks take no screenshots" };
    /// <summary>
    /// --scene turns on the game's developer features as well, but the own server gets them only
    /// through this option.
    /// </summary>
    private readonly Option<bool> m_Dev = new("--dev") { Description = "Enables developer requests and skipping time on game and server" };
    private readonly Option<bool> m_SkipTutorial = new("--skip-tutorial") { Description = "A new account starts with the tutorial finished" };
    private readonly Option<string?> m_Server = new("--server") { Description = "Address of a shared server to play on; by default the game runs its own" };
    private readonly Option<string?> m_Key = new("--key") { Description = "Encryption key of that server" };
    private readonly Option<int?> m_Seed = new("--seed") { Description = "Random seed, for repeatable runs" };
    private readonly Option<DateTimeOffset?> m_Date = new("--date") { Description = "Time at which game and own server begin, for repeatable runs" };
    /// <summary>
    /// Has an effect only together with --walk; without a walk the own server fights raids anyway.
    /// </summary>
    private readonly Option<bool> m_FightRaids = new("--fight-raids") { Description = "Lets the server fight raids during a walk, as it does in normal play" };
    private readonly Option<string?> m_Raid = new("--raid") { Description = "Fights the raid in a folder for a server", Hidden = true };
    /// <summary>
    /// DescribeCourier starts this program again with this option.
    /// </summary>
    private readonly Option<string?> m_Notices = new("--notices") { Description = "Shows the notifications of a list at their times", Hidden = true };
    private readonly FightArguments m_Fight = new();

    public PlayCommand() : base("Ironvale, a game of two islands and one harbour.")
    {
        // An option must be listed here to be recognised; the values are later looked up by these
        // same instances.
        Option[] options =
        [
            m_Scene, m_Lines, m_Walk, m_Shots, m_Stats, m_Size, m_Data, m_Identity, m_Sound, m_Edit, m_Headless, m_Dev, m_Server, m_Key, m_Seed, m_Date,
            m_SkipTutorial, m_Prompts, m_FightRaids, m_Raid, m_Notices, .. m_Fight.All,
        ];
        Array.ForEach(options, Add);
        m_Identity.Validators.Add(result =>
        {
            // ReadOptions uses the identity as a folder name, so separators and dots must not get
            // in: "guest2" passes, "a/b" and an empty name don't.
            if (result.GetValueOrDefault<string>() is not { Length: > 0 } name || !name.All(char.IsLetterOrDigit))
                result.AddError("Write the identity with letters and digits only");
        });
        m_Lines.Validators.Add(result =>
        {
            // An empty language name marks an unknown code. The first such code is reported; if
            // there is none, FirstOrDefault gives null and no error is added.
            if (result.GetValueOrDefault<string[]>()?.FirstOrDefault(static code => Game.LocUtil.GetLanguageForCode(code).Length == 0) is { } unknown)
                result.AddError($"The game doesn't know the language {unknown}");
        });
        m_Size.Validators.Add(result =>
        {
            // ReadOptions unwraps the result of ReadSize without a check and relies on this
            // validator.
            if (ReadSize(result.GetValueOrDefault<string>()) == null)
                result.AddError("Write the size as WIDTHxHEIGHT");
        });
        // Attached to the command and not to an option, because the check needs the address and
        // the key together.
        Validators.Add(CheckServer);
        SetAction(Play);
    }

    private int Play(ParseResult arguments)
    {
        // Comes before everything else, because FightRaid sets up its own host, server and data
        // folder.
        if (arguments.GetValue(m_Raid) is { } raid)
            return FightRaid(raid);
        // Shows notifications only, without opening the game or taking the folder lock.
        if (arguments.GetValue(m_Notices) is { } notices)
        {
            NoticeCourier.Run(notices, TITLE);
            return 0;
        }

        if (arguments.GetValue(m_Scene) is { } scene)
            return OpenScene(arguments, scene);
        if (arguments.GetValue(m_Lines) is { Length: > 0 } languages)
            return SaveLines(arguments, languages);

        // CheckServer has already refused an unreadable address, so null means that no server was
        // named.
        Uri? server = ReadAddress(arguments.GetValue(m_Server));
        HostOptions options = ReadOptions(arguments, server == null ? [] : ["servers", NameOf(server)]);
        // Runs beside the opening of the window; LoadLooks waits for it.
        s_Preparing = Task.Run(Game.GameWorld.RegisterMaterials);
        Game.UI.Skin.Prepare();
        // Needs no folder lock, because PlayFight works in a temporary folder of its own.
        if (m_Fight.Read(arguments, options.Seed) is { } fight)
            return PlayFight(arguments, options, fight);
        // The lock and the own server's data must use the same folder as the host, including when
        // no folder was given.
        string folder = options.DataFolder ?? Files.DefaultFolder(options.Title);
        try
        {
            // A second game's login would end the first game's session.
            using IDisposable? folderLock = FolderLock.Take(folder, "game.lock");
            if (folderLock == null)
            {
                Explain(arguments, static () => Game.LocUtil.Localize("Text_ERROR_Running"));
                // Exit code 2 tells a start that was refused from a failure, which gives 1.
                return 2;
            }

            if (server != null)
                PlayOnSharedServer(arguments, options, server);
            else
                PlayOnOwnServer(arguments, options, folder);
            return Walker.ExitCode;
        }
        catch (Exception problem)
        {
            Log.Exception(problem);
            Explain(arguments, () => StartProblem.Explain(problem, folder));
            return 1;
        }
    }

    /// <summary>Says why there is no game. A player who started it with a double click has no console.</summary>
    private void Explain(ParseResult arguments, Func<string> text)
    {
        // The game may have failed before LoadLooks ran, so the languages are loaded here. The
        // text comes as a function so that it is looked up only after this.
        Game.GameStartManager.InitializeLanuages();
        // Nobody may be there to close a message box in these runs, so the text goes to the error
        // stream.
        if (arguments.GetValue(m_Headless) || IsScripted(arguments))
            Console.Error.WriteLine(text());
        else
            MessageBox.Show(TITLE, text());
    }

    /// <summary>
    /// The seed doesn't affect whether Read returns null, so none is passed.
    /// </summary>
    private bool IsScripted(ParseResult arguments) => arguments.GetValue(m_Walk) != null || m_Fight.Read(arguments, null) != null;

    private int OpenScene(ParseResult arguments, string scene)
    {
        // Checked before the host starts, so a wrong name opens no window. Upper and lower case
        // matter.
        if (!DeveloperScenes.Names.Contains(scene, StringComparer.Ordinal))
        {
            Console.Error.WriteLine($"There is no scene {scene}; there are {string.Join(", ", DeveloperScenes.Names)}");
            return 2;
        }

        Host.Run(ReadOptions(arguments, ["scenes"]), () => Begin(arguments, () => DeveloperScenes.Open(scene)));
        return Walker.ExitCode;
    }

    private int SaveLines(ParseResult arguments, string[] languages)
    {
        (Lines.Folder, Lines.Languages) = (arguments.GetRequiredValue(m_Shots), languages);
        // The sheets need a fixed window, so --size has no effect here.
        HostOptions options = ReadOptions(arguments, ["scenes"]) with { Width = Lines.WINDOW_WIDTH, Height = Lines.WINDOW_HEIGHT };
        // --scene is unset on this path, so Begin adds the debug display only with --dev.
        Host.Run(options, () => Begin(arguments, () => DeveloperScenes.Open(nameof(Lines))));
        return 0;
    }

    /// <param name="dataFolder">Names of folders inside the player's data folder; empty for that folder itself.</param>
    private HostOptions ReadOptions(ParseResult arguments, string[] dataFolder)
    {
        string? identity = arguments.GetValue(m_Identity);
        // With --identity guest2 and no --data this is identities/guest2 in the default folder.
        // With neither option it stays null, which stands for the default folder.
        string? data = arguments.GetValue(m_Data) ?? (identity == null ? null : FolderInside(null, "identities", identity));
        (int width, int height) = ReadSize(arguments.GetRequiredValue(m_Size))!.Value;
        bool isHeadless = arguments.GetValue(m_Headless), isDeveloper = arguments.GetValue(m_Dev) || arguments.GetValue(m_Scene) != null;
        return new HostOptions
        {
            Title = TITLE,
            Width = width,
            Height = height,
            DataFolder = dataFolder.Length == 0 ? data : FolderInside(data, dataFolder),
            SoundTo = arguments.GetValue(m_Sound),
            Headless = isHeadless,
            Seed = arguments.GetValue(m_Seed),
            Clock = arguments.GetValue(m_Date) is { } date ? StartClock(date.UtcDateTime) : null,
            QuietConsole = !isDeveloper && !isHeadless && arguments.GetValue(m_Walk) == null,
            WhenNoWindow = () => Explain(arguments, static () => Game.LocUtil.Localize("Text_ERROR_Graphics")),
        };
    }

    private void PlayOnSharedServer(ParseResult arguments, HostOptions options, Uri server)
    {
        // The key can be missing here only for a server on this computer; CheckServer demands it
        // for others.
        Reach(server, arguments.GetValue(m_Key));
        Host.Run(options, () =>
        {
            // The key survives a change of the server's address, so the player keeps their account.
            Host.Services.UseLocalIdentity(arguments.GetValue(m_Identity), arguments.GetValue(m_Key) ?? NameOf(server));
            Begin(arguments, StartGame);
        });
    }

    private void PlayOnOwnServer(ParseResult arguments, HostOptions options, string folder)
    {
        bool isDeveloper = arguments.GetValue(m_Dev), skipTutorial = arguments.GetValue(m_SkipTutorial);
        // True in normal play, false in a walk unless --fight-raids is given.
        bool fightsRaids = arguments.GetValue(m_Walk) == null || arguments.GetValue(m_FightRaids);
        // Set before the host runs, so it is in place when StartGame loads the splash scene.
        if (skipTutorial)
            Game.GameSplashManager.FirstLevel = "Ironvale_Level01";
        // The function runs only when Start is called. Disposal follows the end of Host.Run and
        // waits for a server that is still starting.
        using var server = new OwnServer(folder, () => new LocalServer(folder, isDeveloper, skipTutorial, fightsRaids: fightsRaids, clock: options.Clock));
        Host.Run(options, () =>
        {
            Host.Services.UseLocalIdentity(arguments.GetValue(m_Identity));
            Game.EndpointManager.EmbeddedServer = server;
            // MoveClock is only handed on here. Calling it requires that Start has run, and it
            // blocks until the server is up.
            Begin(arguments, StartGame, isDeveloper ? server.MoveClock : null);
            // Comes last, so that the scene is opened first and the server starts behind it.
            server.Start();
        });
    }

    /// <summary>
    /// Developer scenes and remote servers get separate data folders: a server gives an unknown player a new account, which would overwrite
    /// the local one.
    /// </summary>
    private static string FolderInside(string? data, params string[] names) => Path.Combine([data ?? Files.DefaultFolder(TITLE), .. names]);

    /// <summary>
    /// The port keeps two servers on one host apart: host "harbour" with port 8080 gives
    /// harbour-8080. Colons, as in IPv6 addresses, aren't allowed in Windows folder names.
    /// </summary>
    private static string NameOf(Uri server) => $"{server.IdnHost}-{server.Port}".Replace(':', '-');

    /// <summary>Rejects settings that can't work or would send passwords over the network unencrypted.</summary>
    private void CheckServer(CommandResult result)
    {
        string? address = result.GetValue(m_Server);
        string? key = result.GetValue(m_Key);
        // A key without a server is ignored.
        if (address == null)
            return;
        // The order matters: a key that is too short is refused even for this computer, while a
        // missing key is refused only for others.
        if (ReadAddress(address) is not { } server)
            result.AddError("Write the address of the server as http://HOST:PORT");
        else if (key is { Length: < AesText.KEY_LENGTH })
            result.AddError($"The key of a server must have at least {AesText.KEY_LENGTH} characters");
        else if (key == null && !server.IsLoopback)
            result.AddError("A server on another computer needs its key (--key)");
    }

    /// <summary>The scheme is optional.</summary>
    private static Uri? ReadAddress(string? text)
    {
        if (text == null)
            return null;
        // Without the prefix, "harbour:8080" would be read as a URI whose scheme is "harbour".
        string full = text.Contains("://", StringComparison.Ordinal) ? text : "http://" + text;
        if (!Uri.TryCreate(full, UriKind.Absolute, out Uri? address))
            return null;
        // Other schemes, such as ftp, count as unreadable.
        return address.Scheme == Uri.UriSchemeHttp || address.Scheme == Uri.UriSchemeHttps ? address : null;
    }

    /// <summary>
    /// Every mode that talks to a server calls this; the own server does so only once it runs,
    /// through OwnServer.
    /// </summary>
    internal static void Reach(Uri server, string? key)
    {
        Game.GameClientRPC.DefaultEncryptionKey = key ?? "";
        // Resolved as a relative address: the path /game/ becomes /game/endpoints/, but /game
        // becomes /endpoints/, since the part after the last slash is replaced.
        Game.EndpointManager.EndpointURL = new Uri(server, "endpoints/").ToString();
    }

    /// <summary>Whatever the last run left pending is cancelled at once, even if this one never logs in.</summary>
    private void UseDesktopNotices()
    {
        // On Windows a separate courier delivers the notices; elsewhere this program is started
        // again to do it.
        Host.Services.Notices = new DesktopNotices(Files.Resolve("notices"), OperatingSystem.IsWindows() ? WindowsCourier.Describe : DescribeCourier);
        Host.Services.Notices.CancelAll();
    }

    private ProcessStartInfo DescribeCourier(string list)
    {
        string program = Environment.ProcessPath!;
        // When started as "dotnet program.dll", the process is dotnet itself, so the path of the
        // DLL must precede --notices among the arguments.
        bool isStartedByDotnet = Path.GetFileNameWithoutExtension(program) == "dotnet";
        return new ProcessStartInfo(program, [.. isStartedByDotnet ? [Environment.GetCommandLineArgs()[0]] : Array.Empty<string>(), m_Notices.Name, list]);
    }

    private static void StartGame()
    {
        LoadLooks();
        // Otherwise the window would stay empty.
        if (Resources.Load<RawAsset>(Game.LocUtil.ASSET_NAME) == null)
            throw new InvalidDataException("The content next to the program is incomplete");
        Scenes.Load("Splash");
    }

    internal static void LoadLooks()
    {
        // Keeps the registration below from running at the same time as the one in the background,
        // and rethrows a failure of that one.
        s_Preparing.Wait();
        // In a raid nothing was started in the background, so this call does all the work.
        Game.GameWorld.RegisterMaterials();
        Game.UI.Skin.Load();
        Game.UI.Skin.Use(Rules.Faction.Brask);
        Game.GameStartManager.InitializeLanuages();
    }

    private void Begin(ParseResult arguments, Action open, Action<TimeSpan>? moveClock = null)
    {
        if (arguments.GetValue(m_Stats) is { } stats)
            FrameStats.Record(stats);
        if (arguments.GetValue(m_Dev) || arguments.GetValue(m_Scene) != null)
        {
            // Must precede the check for desktop notices below, which reads it.
            Game.Core.DebugOption.IsDeveloperRun = true;
            World.Create("DebugHUD").Add<DebugHUD>();
        }

        bool isScripted = IsScripted(arguments);
        // Prompts that open by themselves would get in the way of simulated input, so a scripted
        // run has to ask for them.
        Game.UI.EntryPrompts.Enabled = !isScripted || arguments.GetValue(m_Prompts);
        // Only ordinary play in a window replaces the notices, so tests and developer runs leave
        // the player's pending ones alone.
        if (!isScripted && !Game.Core.DebugOption.IsDeveloperRun && !Host.Options.Headless)
            UseDesktopNotices();
        if (arguments.GetValue(m_Edit))
            World.Create("Content").Add<ContentWatch>();
        open();
        // Started after open, so that the walk finds the scene or fight already begun.
        if (arguments.GetValue(m_Walk) is { } walk)
        {
            Walker.Start(new WalkOptions
            {
                File = walk, Shots = arguments.GetRequiredValue(m_Shots), MoveClock = moveClock, Give = Game.ServerInterface.GiveCard,
                Follow = TutorialFollower.Walk, IsServerBusy = static () => Game.GameClientRPC.Instance?.IsBusy == true,
                Inspect = static () => TextAudit.FindCut(World.All<Text>()),
            });
        }
    }

    private static Func<DateTime> StartClock(DateTime date)
    {
        // A stopwatch isn't affected by changes of the system time. Host and own server share the
        // returned function, so both count from this moment: five seconds after a start at
        // 12:00:00 it gives 12:00:05.
        var watch = Stopwatch.StartNew();
        return () => date + watch.Elapsed;
    }

    private static (int Width, int Height)? ReadSize(string? text)
    {
        // Needs exactly two whole numbers around a small x; "1280", "1280X720" and "1x2x3" all
        // give null, as does a missing text.
        if (text?.Split('x') is not [var first, var second] || !int.TryParse(first, out int width) || !int.TryParse(second, out int height))
            return null;
        // Zero and negative sizes are refused too, so "0x720" gives null.
        return width > 0 && height > 0 ? (width, height) : null;
    }
}
