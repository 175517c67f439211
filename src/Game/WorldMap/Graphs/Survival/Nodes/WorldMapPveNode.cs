using System.Text.Json.Nodes;

namespace Ironvale.Game.Graph;

/// <summary>A battle from a set, which has one for each headquarters level.</summary>
[NodeGraphObject("PVE Node")]
public sealed class WorldMapPveNode : WorldMapBattleNode
{
    [Authored] public string PveBattleSetID { get; private set; } = "";

    public override JsonObject ToJson() => With(base.ToJson(), ("PveBattleSetID", PveBattleSetID));
}
