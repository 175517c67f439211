namespace Ironvale.Game.UI;

/// <summary>The panel beside an event leaderboard: the player's own standing and the best entry of each faction.</summary>
public sealed class EventLeaderboardScreenSideWidget : Behaviour
{
    [Authored] private EventLeaderboardScreenTopWidget m_TopBraskWidget = null!, m_TopSkarnWidget = null!, m_TopAnyWidget = null!;

    [Authored] public EventLeaderboardScreenLocalWidget LocalWidget { get; private set; } = null!;

    public void Setup(EventLeaderboardCollection collection)
    {
        Object.Active = true;
        LocalWidget.Setup(collection);
        LeaderboardEntry? brask = collection.GetTopMatchingEntry<LeaderboardEntry>(static entry => entry.Faction == Faction.Brask);
        LeaderboardEntry? skarn = collection.GetTopMatchingEntry<LeaderboardEntry>(static entry => entry.Faction == Faction.Skarn);
        bool showsBoth = brask != null && skarn != null
            && LeaderboardComponentDB.Get(collection.LeaderboardID)?.GetTrack()?.Faction == EventFaction.Both;
        m_TopBraskWidget.Object.Active = m_TopSkarnWidget.Object.Active = showsBoth;
        m_TopAnyWidget.Object.Active = !showsBoth;
        m_TopBraskWidget.Setup(collection, brask);
        m_TopSkarnWidget.Setup(collection, skarn);
        m_TopAnyWidget.Setup(collection, collection.GetEntryByRank<LeaderboardEntry>(0));
    }
}
