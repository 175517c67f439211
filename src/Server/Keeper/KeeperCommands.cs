/*
 * Defines the command line for managing accounts and carries each command to a server. The actions
 * end in Send, which tries the pipe of a running server first and starts a temporary one only if
 * none answers. Both ways yield the same KeeperReply, whose text is printed or, for an export,
 * written to a file.
 */
using System.CommandLine;
using System.Text;

namespace Ironvale.Server;

/// <summary>
/// The commands that manage accounts. The running server carries them out, so that players can go on playing; if there is none, one is
/// started for the moment that lets nobody play.
/// </summary>
internal sealed class KeeperCommands(Option<string> data, Option<string> sheets, Option<string?> settings)
{
    /// <summary>
    /// These argument objects are shared by the commands, and serve both to declare an argument and
    /// to look up its parsed value.
    /// </summary>
    private readonly Argument<string> m_Account = new("account") { Description = "Id of the account, as listed by \"players\"" };
    private readonly Argument<string> m_File = new("file") { Description = "JSON file of an account" };
    private readonly Argument<string> m_Text = new("text") { Description = "A player's or an alliance's whole name, or a part of a message" };

    /// <summary>
    /// The file of an import is read here, so its path is relative to where the command was typed,
    /// and the server receives only the content.
    /// </summary>
    public Command[] Create() =>
    [
        Define("players", "List all players and when they last played", parsed => Print(parsed, "players")),
        Define("remove", "Remove a player for good, also from restored copies",
            parsed => Print(parsed, "remove", parsed.GetRequiredValue(m_Account)), m_Account),
        Define("erase", "Erase a hurtful name or message", parsed => Print(parsed, "erase", parsed.GetRequiredValue(m_Text)), m_Text),
        Define("reset", "Reset an account to its initial state", parsed => Print(parsed, "reset", parsed.GetRequiredValue(m_Account)), m_Account),
        Define("export", "Export an account to a file", Export, m_Account, m_File),
        Define("import", "Import an account from a file", parsed => Print(parsed, "import", File.ReadAllText(parsed.GetRequiredValue(m_File))), m_File),
    ];

    /// <summary>
    /// The order of the arguments is their order on the command line: "export" takes the account,
    /// then the file. An action can only read arguments that are added here.
    /// </summary>
    private static Command Define(string name, string description, Action<ParseResult> action, params Argument[] arguments)
    {
        var command = new Command(name, description);
        Array.ForEach(arguments, command.Add);
        command.SetAction(parsed => ServerCommand.Guard(() => action(parsed)));
        return command;
    }

    private void Print(ParseResult parsed, params string[] command) => Console.WriteLine(Send(parsed, command));

    /// <summary>The file opens the account to whoever can read it.</summary>
    private void Export(ParseResult parsed) => SafeFile.Write(
        parsed.GetRequiredValue(m_File), Encoding.UTF8.GetBytes(Send(parsed, "export", parsed.GetRequiredValue(m_Account))), isPrivate: true);

    private string Send(ParseResult parsed, params string[] command)
    {
        string folder = parsed.GetRequiredValue(data);
        // This has to precede the sending, because a mistyped folder has no server either and
        // would get as far as starting one.
        if (WorldCheck.IsEmpty(Database.PathIn(folder)))
            throw new ArgumentException($"There is no server's database in {folder}, or it belongs to another user");

        // Only null, meaning that nobody listens, leads to a start. Other failures are thrown, so
        // that no second server opens the data of one that may be running.
        KeeperReply reply = KeeperPipe.Send(folder, command) ?? StartAndRun(parsed, folder, command);
        // Throwing also keeps a refused export from writing the refusal into the account's file.
        return reply.IsDone ? reply.Text : throw new ArgumentException(reply.Text);
    }

    private KeeperReply StartAndRun(ParseResult parsed, string folder, string[] command)
    {
        // Disposal runs in reverse, so the server ends before the sheets that its options refer
        // to.
        using var pack = new SheetPack(parsed.GetRequiredValue(sheets));
        var options = new ServerOptions { DataFolder = folder, Sheets = pack, SettingsFile = parsed.GetValue(settings), IsOpen = false };
        using GameServer server = GameServer.Start(options);
        // Blocking here keeps the server alive until the command has finished; returning the task
        // would dispose of the server too early.
        return server.GetService<Keeper>().Run(command).GetAwaiter().GetResult();
    }
}
