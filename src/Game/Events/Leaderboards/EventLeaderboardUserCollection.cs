/*
 * Gives the shared paging of the base class its player-specific parts: the typed own entry, the
 * title and the request for a page.
 */
namespace Ironvale.Game;

/// <summary>An event leaderboard that ranks players.</summary>
public sealed class EventLeaderboardUserCollection(string leaderboardID) : EventLeaderboardCollection(leaderboardID)
{
    public EventLeaderboardUser? LocalUserEntry => (EventLeaderboardUser?)LocalEntry;

    public override string LocalizedName => LocUtil.Localize("TXT_EventLeaderboard_Solo_Title");

    public void UpdateFromServer(GetUserEventLeaderboardResponse<EventLeaderboardUser> page) =>
        StoreFirstPage(page.entriesCount, page.localUserEntry, page.eventLeaderboard);

    /// <summary>
    /// The reply doesn't say where its page begins, so startIndex is captured and handed to
    /// OnGetEntries along with the rows.
    /// </summary>
    protected override void GetEntriesInternal(int startIndex, GetEntriesDelegate onComplete) => ServerInterface.GetUserEventLeaderboard(
        startIndex, LeaderboardID, (total, own, entries) => OnGetEntries(onComplete, startIndex, total, own, entries));
}
