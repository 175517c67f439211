/*
 * Combines the player's figures, fixed at construction, with node states that change as the map is
 * played. The requirements read the figures, and WorldMapGraph reads the states to find the next
 * nodes. States are keyed by node id, so ids must be unique within the graph.
 */
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Ironvale.Game.Graph;

/// <summary>A player's levels, tier and cards, and how far they have come on a survival map.</summary>
public sealed class WorldMapGraphContext(int playerLevel, int hqLevel, int pvpTier, Dictionary<string, int> cardLevels) : INodeGraphContext
{
    private readonly Dictionary<string, NodeState> m_NodeStates = [];

    public int PlayerLevel => playerLevel;

    public int HqLevel => hqLevel;

    public int PvpTier => pvpTier;

    public static WorldMapGraphContext FromUserData()
    {
        PlayerWallet wallet = PlayerWallet.Get()!;
        Dictionary<string, int> levels = [];
        // The indexer lets a later card of the same name replace an earlier one, where Add would
        // throw.
        foreach (IRosterItem card in wallet.GetAllRosterUnits().Concat<IRosterItem>(wallet.GetAllRosterSpells()))
            levels[card.GetSquadData().m_Name] = card.GetLevel();
        return new WorldMapGraphContext(wallet.GetPlayerLevel(), BraskUtil.GetPlayerHQLevel(), wallet.GetPvPTier(), levels);
    }

    public bool HasCard(string cardName) => cardLevels.ContainsKey(cardName);

    /// <summary>
    /// Gives 0 for a card that the player lacks.
    /// </summary>
    public int GetCardLevel(string cardName) => cardLevels.GetValueOrDefault(cardName);

    /// <summary>
    /// The entry counts as complete without a stored state; another node without one has the enum's
    /// zero value.
    /// </summary>
    public NodeState GetNodeState(Node node) => node.IsEntry ? NodeState.Complete : m_NodeStates.GetValueOrDefault(node.ID);

    /// <summary>Closes the ways not taken. Nodes completed earlier stay complete, since the way from the entry leads through them.</summary>
    public void SetNodeComplete(NodeGraph graph, Node node)
    {
        // Must come before the loop: the node isn't ahead of itself, so the loop visits it and
        // spares it only as complete.
        m_NodeStates[node.ID] = NodeState.Complete;
        // If the entry leads to A and B, A to C and B to D, completing A closes B and D and leaves
        // C as it was. GetNodes omits the exit, so its state isn't changed here.
        foreach (Node other in graph.GetNodes().Except(graph.GetTraversableNodesFrom(node)))
        {
            if (GetNodeState(other) != NodeState.Complete)
                SetNodeUnuseable(other);
        }
    }

    public void SetNodeUnuseable(Node node) => m_NodeStates[node.ID] = NodeState.Unuseable;

    public JsonObject ToJson() => new()
    {
        ["PlayerLevel"] = PlayerLevel,
        ["HqLevel"] = HqLevel,
        ["PvpTier"] = PvpTier,
        ["NodeStates"] = JsonSerializer.SerializeToNode(m_NodeStates),
        ["CardLevels"] = JsonSerializer.SerializeToNode(cardLevels),
    };
}
