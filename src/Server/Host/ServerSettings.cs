using System.Text.Json;

namespace Ironvale.Server;

/// <summary>
/// The numbers that belong to this server and not to the design of the game. They stand in settings.json;
/// a file of the installation may replace some of them.
/// </summary>
internal sealed class ServerSettings
{
    private static readonly JsonSerializerOptions s_Json = new(JsonSerializerDefaults.Web)
    {
        ReadCommentHandling = JsonCommentHandling.Skip,
        AllowTrailingCommas = true,
    };

    public required NewAccountSettings NewAccount { get; init; }
    public required int[] ReportedKeys { get; init; }
    public required int FreeCrateHours { get; init; }
    public required int PictureCredits { get; init; }
    public required int SessionIdleHours { get; init; }
    public required int UnusedAccountDays { get; init; }
    public required int PasswordsPerAccount { get; init; }
    public required int MatchDays { get; init; }
    public required int LogItemsPerSide { get; init; }
    public required int ReplayDays { get; init; }
    public required int ReplayMegabytes { get; init; }
    public required int ChatLinesPerAlliance { get; init; }
    public required int AllianceLogEntries { get; init; }
    public required int ClosedDonationDays { get; init; }
    public required int EventScoreDays { get; init; }
    public required int MailDays { get; init; }

    /// <summary>Enemies that land at once on the first areas a side holds.</summary>
    public required int FirstInvasions { get; init; }
    public required int InvasionMinutes { get; init; }

    /// <summary>Price of another enemy by the level of the radar, from 1.</summary>
    public required int[] OtherEnemyCredits { get; init; }

    /// <summary>Most members of an alliance when the design does not say.</summary>
    public required int AllianceMembers { get; init; }

    /// <summary>How many more members than allowed a race between joining players may make.</summary>
    public required int JoinOverCap { get; init; }

    public static ServerSettings Load(string? replacements)
    {
        using Stream stream = typeof(ServerSettings).Assembly.GetManifestResourceStream("settings.json")!;
        Dictionary<string, JsonElement> values = JsonSerializer.Deserialize<Dictionary<string, JsonElement>>(stream, s_Json)!;
        if (replacements != null)
        {
            string text = File.ReadAllText(replacements);
            foreach ((string name, JsonElement value) in JsonSerializer.Deserialize<Dictionary<string, JsonElement>>(text, s_Json)!)
                values[name] = values.ContainsKey(name) ? value : throw new ArgumentException($"No setting is called '{name}'");
        }

        return JsonSerializer.SerializeToElement(values).Deserialize<ServerSettings>(s_Json)!;
    }
}
