using System.Text.Json.Nodes;

namespace Ironvale.Game.Graph;

/// <summary>Tests the level of a card, which the player must own.</summary>
/// <remarks>Unused: no map area requires a card.</remarks>
[NodeGraphObject("Owns Card Req"), AllowMultipleRequirement]
public sealed class OwnsCardRequirement : WorldMapRequirement
{
    [Authored] public string CoreID { get; set; } = "";

    public override JsonObject ToJson() => With(base.ToJson(), ("CoreID", CoreID));

    protected override bool MeetsRequirement(WorldMapGraphContext context) => context.HasCard(CoreID) && IsInRange(context.GetCardLevel(CoreID));
}
