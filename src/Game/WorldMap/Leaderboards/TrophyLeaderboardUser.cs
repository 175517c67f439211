namespace Ironvale.Game;

/// <summary>A player on a trophy leaderboard.</summary>
public sealed class TrophyLeaderboardUser : LeaderboardUser, ILeaderboardEntry, ScrollBox2DataSource, ScrollBox2SizeOverride
{
    public bool IsUnplaced { get; private init; }

    Type ScrollBox2DataSource.ListItemType => typeof(UI.TrophyLeaderboardUserWidget);

    Vector2 ScrollBox2SizeOverride.Size => TrophyRow.SizeOf(Rank);

    /// <summary>Describes the local player while their place is unknown.</summary>
    /// <param name="wallet">The local player's.</param>
    /// <param name="fetched">How many players are known to be before them.</param>
    public static TrophyLeaderboardUser CreateUnplaced(PlayerWallet wallet, int fetched) => new()
    {
        UserID = wallet.GetUserID(),
        Name = wallet.GetPlayerName(),
        Level = wallet.GetPlayerLevel(),
        PvpTier = wallet.GetPvPTier(),
        AllianceID = wallet.GetPlayerAlliance(),
        AllianceName = wallet.GetAllianceInfo()?.name ?? "",
        FactionIndex = Factions.FactionToInt(wallet.GetPlayerFaction()),
        Points = wallet.GetTrophies(),
        Rank = fetched,
        IsUnplaced = true,
    };
}
