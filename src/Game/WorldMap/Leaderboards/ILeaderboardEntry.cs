namespace Ironvale.Game;

/// <summary>One ranked player or alliance.</summary>
public interface ILeaderboardEntry
{
    string UniqueID { get; }

    string Name { get; }

    /// <summary>The server's number of the faction.</summary>
    int FactionIndex { get; }

    int AllianceID { get; }

    long Points { get; }

    /// <summary>0 for the first place.</summary>
    int Rank { get; }

    /// <summary>The position in the server's list, from 0.</summary>
    int Index { get; }

    /// <summary>The event leaderboard that it is on; empty on a trophy leaderboard.</summary>
    string LeaderboardID { get; set; }

    Faction Faction => Factions.IntToFaction(FactionIndex);

    /// <summary>Whether it is the local player or their alliance.</summary>
    bool IsOwn => this is LeaderboardUser ? UniqueID == PlayerWallet.Get()!.GetUserID() : AllianceID == PlayerWallet.Get()!.GetPlayerAlliance();

    string DisplayPoints => Core.Util.FormatNumber(Points);

    /// <summary>Whether its place is unknown, and its rank only counts those who are known to be before it.</summary>
    bool IsUnplaced => false;

    string DisplayRank => Rank < 0 ? "-"
        : IsUnplaced ? $"{Rank}+"
        : $"{Rank + 1}";
}
