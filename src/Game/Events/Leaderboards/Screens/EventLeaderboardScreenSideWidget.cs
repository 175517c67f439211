/*
 * Holds one set of cards for players and one for alliances, and shows the set that fits the active
 * collection. During the reward walk it moves the own standing under the screen's input blocker,
 * so that it alone can be pressed, and puts it back afterwards. The screen also calls
 * RestoreLocalWidgets when it closes, in case a sequence was cut short.
 */
namespace Ironvale.Game.UI;

/// <summary>The panel beside an event leaderboard: the player's own standing and the best entry of each faction.</summary>
public sealed class EventLeaderboardScreenSideWidget : Behaviour
{
    [Authored] private Cards m_Solo = null!, m_Alliance = null!;

    /// <summary>
    /// Asks both standings, since either kind can have a claim running.
    /// </summary>
    public bool IsCollecting => m_Solo.Local.IsCollecting || m_Alliance.Local.IsCollecting;

    public void Setup(EventLeaderboardCollection collection)
    {
        Object.Active = true;
        m_Solo.Container.Active = collection is EventLeaderboardUserCollection;
        // Anything that is not a player collection counts as an alliance one, here and in CardsOf.
        m_Alliance.Container.Active = !m_Solo.Container.Active;
        CardsOf(collection).Setup(collection);
    }

    /// <summary>Lifts the own standing above the blocker until the player has collected its reward.</summary>
    public void DoRewardCollectionSequence(EventLeaderboardCollection collection, Transform blocker, Action onComplete)
    {
        Log.Info(collection is EventLeaderboardUserCollection ? "SOLO REWARD SEQUENCE" : "ALLIANCE REWARD SEQUENCE");
        // Fills and activates the cards before the standing is moved, since a hidden container
        // would leave its state out of date.
        Setup(collection);
        CardsOf(collection).Local.Transform.SetParent(blocker);
        CardsOf(collection).Local.DoRewardCollectionSequence(() =>
        {
            // Putting the standing back comes before onComplete, as the walk may lift the next one
            // right away.
            RestoreLocalWidgets();
            onComplete();
        });
    }

    /// <summary>
    /// Sets both parents whether or not they were changed, so it can be called at any time.
    /// </summary>
    public void RestoreLocalWidgets()
    {
        m_Solo.Local.Transform.SetParent(m_Solo.Container.Transform);
        m_Alliance.Local.Transform.SetParent(m_Alliance.Container.Transform);
    }

    public void UpdateLocalWidgetButtonVisibility()
    {
        m_Solo.Local.UpdateButtonVisibility();
        m_Alliance.Local.UpdateButtonVisibility();
    }

    private Cards CardsOf(EventLeaderboardCollection collection) => collection is EventLeaderboardUserCollection ? m_Solo : m_Alliance;

    /// <summary>The cards of one kind of leaderboard.</summary>
    public sealed class Cards
    {
        public SceneObject Container = null!;
        public EventLeaderboardScreenLocalWidget Local = null!;
        public EventLeaderboardScreenTopWidget TopBrask = null!, TopSkarn = null!, TopAny = null!;

        public void Setup(EventLeaderboardCollection collection)
        {
            Local.Setup(collection);
            ILeaderboardEntry? brask = collection.GetTopMatchingEntry<ILeaderboardEntry>(static entry => entry.Faction == Faction.Brask);
            ILeaderboardEntry? skarn = collection.GetTopMatchingEntry<ILeaderboardEntry>(static entry => entry.Faction == Faction.Skarn);
            // Two faction cards need an entry from each side and a track open to both. If only
            // Brask has entries, skarn is null and the single card appears instead.
            bool showsBoth = brask != null && skarn != null
                && LeaderboardComponentDB.Get(collection.LeaderboardID)?.GetTrack()?.Faction == EventFaction.Both;
            TopBrask.Object.Active = TopSkarn.Object.Active = showsBoth;
            TopAny.Object.Active = !showsBoth;
            // All three cards are set up, hidden ones too, and a missing entry turns into the
            // empty card.
            TopBrask.Setup(collection, brask);
            TopSkarn.Setup(collection, skarn);
            // Ranks start at 0, so this is the leader of the whole board, whatever the faction.
            TopAny.Setup(collection, collection.GetEntryByRank<ILeaderboardEntry>(0));
        }
    }
}
