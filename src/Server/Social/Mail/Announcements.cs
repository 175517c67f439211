namespace Ironvale.Server;

/// <summary>
/// Mails the text of a file in the data folder to all players, and renames the file. Its first line is the title. So whoever runs a shared
/// server can write to everybody.
/// </summary>
internal sealed class Announcements(Mailbox mailbox, ServerOptions options, ServerSettings settings, ServerLog log) : IWorldActivity
{
    public const string FILE = "mail.txt", SENT = "mail.sent.txt";
    private const int LONGEST = 10_000;

    public void Tick(Transaction data, long now)
    {
        string path = Path.Combine(options.DataFolder, FILE);

        // An empty file is still being written.
        if (new FileInfo(path) is not { Exists: true, Length: > 0 })
            return;

        string text = File.ReadAllText(path).Trim();
        File.Move(path, Path.Combine(options.DataFolder, SENT), overwrite: true);
        if (text.Length is 0 or > LONGEST)
        {
            log.Write($"{FILE} was not sent: it needs 1 to {LONGEST} characters");
            return;
        }

        string[] parts = text.Split('\n', 2, StringSplitOptions.TrimEntries);
        mailbox.SendToAll(data, new Letter(parts[0], parts.ElementAtOrDefault(1) ?? "") { HasLiteralTitle = true }, now, settings.MailDays);
    }
}
