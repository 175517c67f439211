namespace Ironvale.Server;

/// <summary>A player's whole state, as one request sees and changes it.</summary>
internal sealed class Player
{
    public required string UserId { get; init; }
    public required string Name { get; set; }
    public int Level { get; set; } = 1;
    public Faction Faction { get; set; } = Faction.Brask;
    public int? AllianceId { get; set; }
    public int AllianceRank { get; set; }
    public long AllianceJoined { get; set; }
    public required Belongings Belongings { get; init; }

    /// <summary>The heroes' faction comes first.</summary>
    public required Side[] Sides { get; init; }

    /// <summary>The row that holds this state, for <see cref="PlayerStore"/> to see what has changed.</summary>
    public object? Stored { get; set; }

    public Wallet Wallet => Belongings.Wallet;

    public Side Played => this[Faction];

    public Side this[Faction faction] => Sides[(int)faction - 1];

    public bool Owns(int key) => Belongings.Keys.ContainsKey(key);

    /// <param name="home">The active faction's.</param>
    public PlayerProgress GetProgress(Home home) => new(Faction, Level, this[Faction.Brask].Tier, this[Faction.Skarn].Tier, home.HqLevel);

    /// <summary>Adds a completed building to its faction's base and returns its id.</summary>
    public int AddBuilding(BuildingData row, float x, float z, long now)
    {
        do
            Belongings.LastBuildingId++;
        while ((ushort)Belongings.LastBuildingId == 0);

        this[row.m_Faction].Buildings.Add(
            Belongings.LastBuildingId, new Building { Type = row.m_FullName, X = x, Z = z, CountedAt = now });
        return Belongings.LastBuildingId;
    }
}
