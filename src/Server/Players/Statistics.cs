namespace Ironvale.Server;

/// <summary>A faction's public statistics.</summary>
internal sealed class Statistics
{
    public int Wins { get; set; }
    public int ThreeStarWins { get; set; }
    public int Defenses { get; set; }
    public int Donations { get; set; }
    public int HighestTrophies { get; set; }

    /// <summary>How often each card was taken into battle, by core name.</summary>
    public Dictionary<string, int> Deployed { get; init; } = [];
    public List<string> LastSquad { get; init; } = [];
}
