using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>What bars, signs, effects and figures remember about the units until the battle ends.</summary>
internal sealed class BattleMemory
{
    /// <summary>What the bars show, by squad and card.</summary>
    public Dictionary<(int Squad, int Card), SquadHealth> SquadHealths { get; } = [];

    /// <summary>Until when players remember what a status is called, by its key.</summary>
    public Dictionary<string, double> NamedStatuses { get; } = [];

    /// <summary>Where and when each sign that ends by itself was last shown, and how much that unit matters.</summary>
    public Dictionary<Template, (Vector3 Place, double Time, float Rank)> LatestNews { get; } = [];

    /// <summary>When the latest leading hit on each building began, and how heavy it is.</summary>
    public Dictionary<BuildingUnit, (double Time, float Size)> LeadingHits { get; } = [];

    /// <summary>Of an average soldier.</summary>
    public float Neighbours { get; set; }
}
