using System.Text.Json;

namespace Ironvale.Server;

/// <summary>
/// Settings of this server, as opposed to game design data. The defaults are in settings.json; an installation's own file may override
/// them.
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
    public required int SessionIdleDays { get; init; }
    public required int UnusedAccountDays { get; init; }
    public required int PasswordsPerAccount { get; init; }

    public required int NewAccountsPerAddressAndHour { get; init; }
    public required int MatchDays { get; init; }
    public required int ReplayDays { get; init; }
    public required int ReplayMegabytes { get; init; }
    public required int ClosedDonationDays { get; init; }
    public required int EventScoreDays { get; init; }
    public required int MailDays { get; init; }

    /// <summary>In ascending order of player level.</summary>
    public required SupplyMail[] SupplyMail { get; init; }

    /// <summary>The absence after which a player gets the return mail.</summary>
    public required int ReturnMailDays { get; init; }
    public required Letter ReturnMail { get; init; }
    public required bool EventNews { get; init; }

    /// <summary>The number of enemies that immediately invade a faction's first areas.</summary>
    public required int FirstInvasions { get; init; }
    public required int InvasionMinutes { get; init; }

    /// <summary>The price of a new opponent, by radar level starting at 1.</summary>
    public required int[] OtherEnemyCredits { get; init; }

    /// <summary>The maximum size of an alliance if the design data defines none.</summary>
    public required int AllianceMembers { get; init; }

    /// <summary>How far an alliance may exceed its maximum size when players join simultaneously.</summary>
    public required int JoinOverCap { get; init; }

    public int GetMemberCap(DesignTables tables) => tables.AllianceSettings.Get("AllianceMembers_Max")?.m_Value ?? AllianceMembers;

    public static ServerSettings Load(string? replacements)
    {
        using Stream stream = typeof(ServerSettings).Assembly.GetManifestResourceStream("settings.json")!;
        Dictionary<string, JsonElement> values = JsonSerializer.Deserialize<Dictionary<string, JsonElement>>(stream, s_Json)!;
        if (replacements != null)
        {
            string text = File.ReadAllText(replacements);
            foreach ((string name, JsonElement value) in JsonSerializer.Deserialize<Dictionary<string, JsonElement>>(text, s_Json)!)
                values[name] = values.ContainsKey(name) ? value : throw new ArgumentException($"Unknown setting '{name}'");
        }

        return JsonSerializer.SerializeToElement(values).Deserialize<ServerSettings>(s_Json)!;
    }
}
