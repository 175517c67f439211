/*
 * Adds the name of the base to the JSON that the battle node classes build up.
 */
using System.Text.Json.Nodes;

namespace Ironvale.Game.Graph;

/// <summary>A battle against one particular base.</summary>
[NodeGraphObject("Custom Node")]
public sealed class WorldMapCustomNode : WorldMapBattleNode
{
    [Authored] public string BaseAssetName { get; private set; } = "";

    public override JsonObject ToJson() => With(base.ToJson(), ("BaseAssetName", BaseAssetName));
}
