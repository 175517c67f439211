using System.Text.Json.Nodes;

namespace Ironvale.Game.Graph;

/// <summary>Base class for the tests of a survival map: some level of the player must lie in a range, both ends included.</summary>
public abstract class WorldMapRequirement(int highestLevel = 30) : Requirement<WorldMapGraphContext>
{
    [Authored] public int MinLevel { get; set; } = 1;

    [Authored] public int MaxLevel { get; set; } = highestLevel;

    public override JsonObject ToJson() => With(base.ToJson(), ("MinLevel", MinLevel), ("MaxLevel", MaxLevel));

    protected bool IsInRange(int level) => MinLevel <= level && level <= MaxLevel;
}
