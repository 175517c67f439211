/*
 * Turns a command, given as an array of strings, into a reply that can be printed. Run passes the
 * array to Choose, which picks the action by name and number of arguments, and wraps either the
 * resulting text or the failure in a KeeperReply. Most actions get their transaction from the
 * ledger.
 */
using System.Text;

namespace Ironvale.Server;

/// <summary>Carries out the commands of whoever runs the server.</summary>
internal sealed class Keeper(Ledger ledger, AccountFiles files, RemovedAccounts removed, HurtfulTexts texts, ServerLog log)
{
    /// <summary>
    /// The left join keeps players without an alliance, and accounts with a last_seen of 0 are left
    /// out. The aliases supply the properties of Row that are named differently from their columns.
    /// </summary>
    private const string PLAYERS = """
        select a.userid, a.name, a.created, a.last_seen as LastSeen, p.level, l.name as Alliance
        from account a join player p using (userid) left join alliance l on l.id = p.alliance_id
        where a.simulated = 0 and a.last_seen > 0 order by a.last_seen desc
        """;

    /// <param name="command">Its name, then its arguments.</param>
    public async Task<KeeperReply> Run(string[] command)
    {
        try
        {
            // Awaiting inside the try matters: if the task were returned as it is, its later
            // failures would bypass the handlers below.
            return new KeeperReply(true, await Choose(command));
        }
        catch (ArgumentException refused)
        {
            // An ArgumentException means that the command was refused, so its message goes to the
            // keeper without an entry in the log.
            return new KeeperReply(false, refused.Message);
        }
        catch (Exception e)
        {
            log.Error("A command on accounts", e);
            return new KeeperReply(false, e.Message);
        }
    }

    /// <summary>
    /// A wrong number of arguments also ends in the last case, as with "remove" without an id. The
    /// argument of "import" is the account's JSON text, not a path, because the sender has already
    /// read the file.
    /// </summary>
    private Task<string> Choose(string[] command) => command switch
    {
        ["players"] => ledger.Run(List),
        ["remove", string userId] => removed.Remove(userId),
        ["erase", string text] => ledger.Run(data => texts.Erase(data, text)),
        ["export", string userId] => ledger.Run(data => AccountFiles.Export(data, userId)),
        ["import", string file] => ledger.Run(data => Import(data, file)),
        ["reset", string userId] => ledger.Run(data => files.Reset(data, userId)),
        _ => throw new ArgumentException("The running server is of another version and doesn't know this command"),
    };

    private string Import(Transaction data, string file)
    {
        // Importing comes first because only its result tells which user id the file holds.
        string userId = files.Import(data, file);
        removed.Forgive(userId);
        return $"Imported {userId}";
    }

    private static string List(Transaction data)
    {
        // The widths have to equal those of the rows below; negative ones align to the left. With
        // no players, this heading is the whole reply.
        var text = new StringBuilder($"{"id",-10}{"created",-12}{"last played (UTC)",-19}{"level",5}  name, alliance");
        foreach (Row row in data.All<Row>(PLAYERS))
        {
            DateTime created = UnixTime.ToDate(row.Created), lastSeen = UnixTime.ToDate(row.LastSeen);
            // Each row begins with its line break, so the text ends without one and the console
            // adds the last.
            text.AppendLine().Append($"{row.UserId,-10}{created,-12:yyyy-MM-dd}{lastSeen,-19:yyyy-MM-dd HH:mm}{row.Level,5}  ")
                .Append(PlayerNameRules.IsUnnamed(row.Name) ? "(no name yet)" : row.Name)
                .Append(row.Alliance == null ? "" : ", " + row.Alliance);
        }

        return text.ToString();
    }

    private sealed class Row
    {
        public string UserId { get; init; } = "";
        public string Name { get; init; } = "";
        public long Created { get; init; }
        public long LastSeen { get; init; }
        public int Level { get; init; }
        public string? Alliance { get; init; }
    }
}
