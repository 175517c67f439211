namespace Ironvale.Game;

/// <summary>Looks up a survival track and its nodes.</summary>
public static class EventSurvivalStateExtensions
{
    extension(EventSurvivalState track)
    {
        public SurvivalComponent? Component => SurvivalComponentDB.Get(track.SurvivalComponentID);

        public NodeState GetNodeState(string nodeID) => track.NodeStates.GetValueOrDefault(nodeID, NodeState.Useable);

        public void SetNodeState(string nodeID, NodeState state) => track.NodeStates[nodeID] = state;

        /// <summary>Nodes that the server doesn't list keep their state.</summary>
        public void UpdateFromServer(EventSurvivalState fromServer)
        {
            foreach ((string nodeID, NodeState state) in fromServer.NodeStates)
                track.SetNodeState(nodeID, state);
            track.AttemptState.UpdateFromServer(fromServer.AttemptState);
        }
    }
}
