/*
 * Stores node states by node id together with the track's attempts. EventSurvivalManager keeps
 * these objects and calls UpdateFromServer on them, which overwrites the listed nodes and passes
 * the attempts on to AttemptState.
 */
using System.Text.Json.Serialization;

namespace Ironvale.Game;

/// <summary>The player's progress in one survival track.</summary>
public sealed class EventSurvivalState
{
    [JsonPropertyName("survivalComponentID")]
    public string SurvivalComponentID { get; set; } = "";

    [JsonPropertyName("nodeStates")]
    public Dictionary<string, NodeState> NodeStates { get; set; } = [];

    [JsonPropertyName("attemptState")]
    public EventSurvivalAttemptState AttemptState { get; set; } = new();

    [JsonIgnore]
    public SurvivalComponent? Component => SurvivalComponentDB.Get(SurvivalComponentID);

    /// <summary>
    /// A node without an entry counts as Useable; asking for it adds none.
    /// </summary>
    public NodeState GetNodeState(string nodeID) => NodeStates.GetValueOrDefault(nodeID, NodeState.Useable);

    public void SetNodeState(string nodeID, NodeState state) => NodeStates[nodeID] = state;

    /// <summary>Nodes that the server doesn't list keep their state.</summary>
    public void UpdateFromServer(EventSurvivalState fromServer)
    {
        foreach ((string nodeID, NodeState state) in fromServer.NodeStates)
            SetNodeState(nodeID, state);
        // Copied into the existing AttemptState, so references to it remain valid.
        AttemptState.UpdateFromServer(fromServer.AttemptState);
    }
}
