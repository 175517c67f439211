/*
 * Keeps the counters of one survival component. They hold what was used, so a remaining number
 * must be derived from a limit that is held elsewhere.
 */
using System.Text.Json.Serialization;

namespace Ironvale.Messages;

/// <summary>Attempts and lives used in a survival track.</summary>
public class EventSurvivalAttemptState
{
    [JsonPropertyName("survivalComponentID")]
    public string SurvivalComponentID { get; set; } = "";

    [JsonPropertyName("attemptsUsed")]
    public int AttemptsUsed { get; set; }

    [JsonPropertyName("livesUsed")]
    public int LivesUsed { get; set; }

    /// <summary>
    /// Unix time, as the JSON name says and the property's name does not.
    /// </summary>
    [JsonPropertyName("lastRefreshUnixTimestamp")]
    public long LastRefreshTimestamp { get; set; }
}
