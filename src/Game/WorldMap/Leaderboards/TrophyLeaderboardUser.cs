namespace Ironvale.Game;

/// <summary>A player on a trophy leaderboard.</summary>
public sealed class TrophyLeaderboardUser : LeaderboardUser, ILeaderboardEntry, ScrollBox2DataSource
{
    private const int UNPLACED = int.MaxValue;

    Type ScrollBox2DataSource.ListItemType => typeof(UI.TrophyLeaderboardUserWidget);

    /// <summary>A player without a place comes after those that have been fetched.</summary>
    string ILeaderboardEntry.DisplayRank => Rank == UNPLACED ? $"{PAGE}+" : $"{Rank + 1}";

    /// <summary>Describes the local player while their place is unknown.</summary>
    public static TrophyLeaderboardUser CreateUnplaced(PlayerWallet wallet) => new()
    {
        UserID = wallet.GetUserID(),
        Name = wallet.GetPlayerName(),
        Level = wallet.GetPlayerLevel(),
        PvpTier = wallet.GetPvPTier(),
        AllianceID = wallet.GetPlayerAlliance(),
        AllianceName = wallet.GetAllianceInfo()?.name ?? "",
        FactionIndex = Factions.FactionToInt(wallet.GetPlayerFaction()),
        Points = wallet.GetTrophies(),
        Rank = UNPLACED,
    };
}
