using System.Text.Json.Nodes;

namespace Ironvale.Game.Graph;

/// <summary>A battle against a player whose headquarters and trophies lie within offsets from the attacker's.</summary>
[NodeGraphObject("PVP Node")]
public sealed class WorldMapPvpNode : WorldMapBattleNode
{
    [Authored] public int MinHqOffset { get; private set; }
    [Authored] public int MaxHqOffset { get; private set; }
    [Authored] public int MinTrophyOffset { get; private set; }
    [Authored] public int MaxTrophyOffset { get; private set; }

    public override JsonObject ToJson() => With(
        base.ToJson(), ("MinHqOffset", MinHqOffset), ("MaxHqOffset", MaxHqOffset), ("MinTrophyOffset", MinTrophyOffset), ("MaxTrophyOffset", MaxTrophyOffset));
}
