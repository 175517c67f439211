/*
 * Gathers a player's account, progress, currencies, buildings and units in one message. The
 * nullable members stay null when the data has no such entry, which differs from an empty one.
 * System.Text.Json skips public fields like these unless the options include fields or an
 * attribute does.
 */
using System.Text.Json.Serialization;

namespace Ironvale.Messages;

public class PlayerUpdate
{
    public string? userid;
    public string? password;
    public int[]? trophies;
    public int[]? pvp_tier;
    public int[]? baseArea;
    public long exp;
    public long exp1;
    public int level;
    public long[]? currency;
    public string? name;
    public string? json;

    /// <summary>The login response has its own.</summary>
    [JsonIgnore(Condition = JsonIgnoreCondition.WhenWritingDefault)]
    public long serverTime;
    public int currentFaction;
    public int lastLevelRewarded;

    /// <summary>By server id.</summary>
    [JsonConverter(typeof(EntryWiseConverter<BuildingUpdate>))]
    public Dictionary<string, BuildingUpdate>? buildings;

    /// <summary>Cards and items.</summary>
    [JsonConverter(typeof(EntryWiseConverter<CardUpdate>))]
    public Dictionary<string, CardUpdate>? units;
    /// <summary>
    /// The array and its single slots can both be null, so check each.
    /// </summary>
    public CargoServerUpdate?[]? crates;
    public UserAllianceInfo? allianceinfo;
    /// <summary>
    /// The int keys are written as text, since JSON property names are strings.
    /// </summary>
    public Dictionary<int, int>? keys;
    public CurrencyDisplayModifier[]? currencyDisplayModifiers;
}
