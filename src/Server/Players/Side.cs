using System.Text.Json.Serialization;

namespace Ironvale.Server;

/// <summary>What a player has once for each of the two sides.</summary>
internal sealed class Side
{
    [JsonIgnore]
    public int Trophies { get; set; }

    [JsonIgnore]
    public int Tier { get; set; } = 1;

    public int Exp { get; set; }
    public int BaseArea { get; set; }
    public SortedDictionary<int, Building> Buildings { get; init; } = [];
    public TrapNetwork Traps { get; set; } = new();

    /// <summary>Core names of the cards posted at home; empty for nobody.</summary>
    public string Hero { get; set; } = "";
    public string AirUnit { get; set; } = "";

    /// <summary>By slot, see <see cref="CrateSlots"/>.</summary>
    public SortedDictionary<int, Crate> Crates { get; init; } = [];

    /// <summary>Areas of the world map that were bought.</summary>
    public SortedSet<int> Areas { get; init; } = [];

    /// <summary>Enemies by the node on which they stand.</summary>
    public SortedDictionary<string, Invasion> Invasions { get; init; } = [];
    public long LastInvasion { get; set; }

    /// <summary>Attacks that the player has not been told of.</summary>
    public List<Raid> Raids { get; init; } = [];
    public CargoCharges Cargo { get; init; } = new();

    /// <summary>Decides which crate the next victory brings.</summary>
    public int CratesWon { get; set; }
    public CreditBoat Boat { get; init; } = new();
    public Statistics Statistics { get; init; } = new();
}
