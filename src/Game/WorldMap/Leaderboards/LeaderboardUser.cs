/*
 * Completes a player's record with an entry ID, an alliance label and a profile summary; an
 * alliance ID below 1 reads as no alliance.
 */
namespace Ironvale.Game;

/// <summary>A player on a leaderboard.</summary>
public abstract class LeaderboardUser : LeaderboardUserRecord, ILeaderboardEntry
{
    public string UniqueID => UserID;

    public string LeaderboardID { get; set; } = "";

    public string DisplayAllianceName => AllianceID < 1 ? LocUtil.Localize("Text_Alliance_None") : AllianceName;

    public PlayerSummary Summary => new(UserID, Name, AllianceName, Level, PvpTier, Factions.IntToFaction(FactionIndex));
}
