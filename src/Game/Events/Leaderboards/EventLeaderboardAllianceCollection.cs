/*
 * Fetches pages of an alliance leaderboard and hands them to the base class together with the
 * player's own alliance.
 */
namespace Ironvale.Game;

/// <summary>An event leaderboard that ranks alliances.</summary>
public sealed class EventLeaderboardAllianceCollection(string leaderboardID) : EventLeaderboardCollection(leaderboardID)
{
    /// <summary>
    /// The cast relies on both ways of storing a page passing an alliance as the own entry; null
    /// passes through.
    /// </summary>
    public EventLeaderboardAlliance? LocalAllianceEntry => (EventLeaderboardAlliance?)LocalEntry;

    public override string LocalizedName => LocUtil.Localize("TXT_EventLeaderboard_Alliance_Title");

    public void UpdateFromServer(GetAllianceEventLeaderboardResponse<EventLeaderboardAlliance> page) =>
        StoreFirstPage(page.entriesCount, page.localAllianceEntry, page.eventLeaderboard);

    /// <summary>
    /// The answer goes through OnGetEntries instead of straight to onComplete, so that LocalEntry
    /// is set before the page is stored.
    /// </summary>
    protected override void GetEntriesInternal(int startIndex, GetEntriesDelegate onComplete) => ServerInterface.GetAllianceEventLeaderboard(
        startIndex, LeaderboardID, (total, own, entries) => OnGetEntries(onComplete, startIndex, total, own, entries));
}
