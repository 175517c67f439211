using System.Text.Json.Nodes;

namespace Ironvale.Game.Graph;

/// <summary>Base class for the battles of a survival map.</summary>
public abstract class WorldMapBattleNode : WorldMapNode
{
    /// <summary>The squad that is lent for the battle; empty for the player's own.</summary>
    [Authored] public string CustomSquadDataID { get; private set; } = "";

    public override JsonObject ToJson() => With(base.ToJson(), ("CustomSquadDataID", CustomSquadDataID));
}
