using System.Text.Json.Nodes;

namespace Ironvale.Tests;

/// <summary>Reads what a server has written to its data folder, even while it runs.</summary>
internal sealed class SinkFiles(string serverFolder)
{
    public string Records => Read("records.jsonl");

    public string Logs => Read("client-logs.jsonl");

    /// <summary>The record lines of one stream, in the order received.</summary>
    public IEnumerable<string> GetStream(string name) => Lines(Records)
        .Select(static batch => JsonNode.Parse(batch)!)
        .Where(batch => (string?)batch["stream"] == name)
        .SelectMany(static batch => Lines((string)batch["records"]!));

    /// <summary>The sum of the changes to one balance that the server has booked since it created the account.</summary>
    public long SumJournal(string userId, FactionCurrency slot) => Lines(Read("wallets.log"))
        .Select(static line => line.Split(' ', 7))
        .Where(words => words[1] == userId && words[2] == slot.ToString() && words[6] != "new account")
        .Sum(static words => long.Parse(words[3], System.Globalization.CultureInfo.InvariantCulture));

    private static string[] Lines(string text) => text.Split('\n', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);

    private string Read(string name)
    {
        using var reader = new StreamReader(new FileStream(Path.Combine(serverFolder, name), FileMode.OpenOrCreate, FileAccess.Read, FileShare.ReadWrite));
        return reader.ReadToEnd();
    }
}
