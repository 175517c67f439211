using System.Text.Json.Serialization;

namespace Ironvale.Server;

/// <summary>The part of a player's state that exists once per faction.</summary>
internal sealed class Side
{
    private const int REMEMBERED_OPPONENTS = 20;

    [JsonIgnore]
    public int Trophies { get; set; }

    [JsonIgnore]
    public int Tier { get; set; } = 1;

    public int Exp { get; set; }
    public int BaseArea { get; set; }
    public SortedDictionary<int, Building> Buildings { get; init; } = [];
    public TrapNetwork Traps { get; set; } = new();

    /// <summary>Core names of the posted cards; empty if there is none.</summary>
    public string Hero { get; set; } = "";
    public string AirUnit { get; set; } = "";

    /// <summary>By slot, see <see cref="CrateSlots"/>.</summary>
    public SortedDictionary<int, Crate> Crates { get; init; } = [];

    /// <summary>Prizes that can be won only once and found no empty slot. The oldest moves into the next slot that becomes empty.</summary>
    public List<Crate> WaitingCrates { get; init; } = [];

    /// <summary>Areas of the world map that were bought.</summary>
    public SortedSet<int> Areas { get; init; } = [];

    /// <summary>Enemies by map node.</summary>
    public SortedDictionary<string, Invasion> Invasions { get; init; } = [];
    public long LastInvasion { get; set; }

    /// <summary>Players and challenges take turns at invading.</summary>
    public bool IsPlayersTurn { get; set; }

    /// <summary>The last invaders, oldest first: user ids, and ids of challenges.</summary>
    public List<string> RecentOpponents { get; init; } = [];

    /// <summary>Raids up to this time have been planned.</summary>
    public long LastLogin { get; set; }
    public Siege? Siege { get; set; }

    /// <summary>The last attacks on the base, oldest first.</summary>
    public List<Defence> Defences { get; init; } = [];

    /// <summary>Attacks that have not been reported to the player yet.</summary>
    public List<Raid> Raids { get; init; } = [];
    public CargoCharges Cargo { get; init; } = new();

    /// <summary>Determines which crate the next victory awards.</summary>
    public int CratesWon { get; set; }
    public CreditBoat Boat { get; init; } = new();
    public Statistics Statistics { get; init; } = new();

    public void RememberOpponent(string id)
    {
        RecentOpponents.Add(id);
        RecentOpponents.RemoveRange(0, Math.Max(0, RecentOpponents.Count - REMEMBERED_OPPONENTS));
    }
}
