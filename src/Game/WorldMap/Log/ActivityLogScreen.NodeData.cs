/*
 * Turns a map node held by an invader into a log entry. The constructor takes the name and level
 * from the camp's map or from the opposing player, depending on the node's type. If these can't be
 * found, it logs an error and leaves an empty name and level 0, but the entry still counts as
 * valid as long as it has a node ID.
 */
namespace Ironvale.Game;

public sealed partial class ActivityLogScreen
{
    /// <summary>An invader who currently holds a node of the map.</summary>
    public sealed class NodeData : Data
    {
        private readonly string m_NodeID;
        private readonly int m_Level;

        public NodeData(MapNode node) : base(node.elapsedTime)
        {
            m_NodeID = node.node;
            switch (node.oppType)
            {
                // The condition applies to both strings. If the lookup fails, the switch goes on
                // to the same strings without a condition below, so that order must stay.
                case "camp" or "pve" when PveMapDB.Get(node.oppID) is { } map:
                    Name = map.GetTextName();
                    m_Level = map.m_Level;
                    break;
                case "camp" or "pve":
                    Log.Error("ActivityLogScreen.NodeData() Cannot find pve data " + node.oppID);
                    break;
                case "pvp" when node.oppData is { } opponent:
                    Name = opponent.name;
                    m_Level = opponent.level;
                    break;
                case "pvp":
                    Log.Error("ActivityLogScreen.NodeData() No PvP opponent info " + node.oppID);
                    break;
                default:
                    Log.Error("ActivityLogScreen.NodeData() Unrecognized node type " + node.oppType);
                    break;
            }
        }

        public override ActivityType GetActivityType() => ActivityType.InvasionDetected;

        /// <summary>An invasion costs no trophies; only a lost battle does.</summary>
        public override int GetDeltaTrophies() => 0;

        public override int GetLevel() => m_Level;

        public override string GetNodeID() => m_NodeID;
    }
}
