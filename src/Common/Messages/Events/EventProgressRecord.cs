/*
 * Holds counters and claims in string-keyed dictionaries, serialized under the names in the
 * attributes. The dictionaries start empty, so a new record can be filled without null checks.
 * GetEventProgressResponse returns arrays of this type or of a subclass.
 */
using System.Text.Json.Serialization;

namespace Ironvale.Messages;

/// <summary>The player's progress in one instance of an event.</summary>
public class EventProgressRecord
{
    [JsonPropertyName("eventID")]
    public string EventID { get; set; } = "";

    [JsonPropertyName("eventInstanceID")]
    public string EventInstanceID { get; set; } = "";

    [JsonPropertyName("userID")]
    public string UserID { get; set; } = "";

    [JsonPropertyName("progression")]
    public Dictionary<string, long> Progression { get; set; } = [];

    /// <summary>
    /// The JSON name is "rewards", so renaming the property leaves the format alone, but changing
    /// the attribute does not.
    /// </summary>
    [JsonPropertyName("rewards")]
    public Dictionary<string, bool> ProgressionRewards { get; set; } = [];

    [JsonPropertyName("leaderboardRanks")]
    public Dictionary<string, int> LeaderboardRanks { get; set; } = [];

    [JsonPropertyName("leaderboardRewards")]
    public Dictionary<string, bool> LeaderboardRewards { get; set; } = [];

    [JsonPropertyName("leaderboardPoints")]
    public Dictionary<string, long> LeaderboardPoints { get; set; } = [];

    [JsonPropertyName("purchases")]
    public Dictionary<string, int> Purchases { get; set; } = [];
}
