namespace Ironvale.Game.UI;

/// <summary>The best player or alliance of a faction.</summary>
public sealed class EventLeaderboardScreenTopWidget : EventStandingWidget
{
    public void Setup(EventLeaderboardCollection collection, LeaderboardEntry? entry)
    {
        if (entry == null)
        {
            SetupAsEmpty(collection);
            return;
        }

        string id = collection.LeaderboardID;
        Show(LeaderboardComponentDB.Get(id)!, entry, LeaderboardRewardDB.Instance.GetRewardForRank(id, entry.Rank, collection.TotalEntries));
    }

    private void SetupAsEmpty(EventLeaderboardCollection collection) =>
        ShowNobody(collection is EventLeaderboardUserCollection ? "Text_Leaderboards_NoPlayerFound" : "Text_Leaderboards_NoAllianceFound");
}
