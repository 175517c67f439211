/*
 * Joins the states of a track's map nodes with its attempt counters;
 * SurvivalEventUserStateResponse nests it by instance and component.
 */
using System.Text.Json.Serialization;

namespace Ironvale.Messages;

/// <summary>The player's progress in one survival track.</summary>
public class EventSurvivalState
{
    [JsonPropertyName("survivalComponentID")]
    public string SurvivalComponentID { get; set; } = "";

    [JsonPropertyName("nodeStates")]
    public Dictionary<string, NodeState> NodeStates { get; set; } = [];

    /// <summary>
    /// Starts with zero counters, so it can be updated without a null check.
    /// </summary>
    [JsonPropertyName("attemptState")]
    public EventSurvivalAttemptState AttemptState { get; set; } = new();
}
