/*
 * Shows the boards of a track and loads their pages on demand. Open leads to SetupInternal, which
 * looks up the shared collections, and SetActiveCollection then picks the one on display. Pages
 * are requested by GetNextEntries and come back through OnLeaderboardReceived, which adds rows
 * only for the active collection. The list must therefore show the first rows of that collection's
 * cache, without gaps, and ClearList has to run at every switch. The reward walk uses the same
 * setup but chooses the boards itself.
 */
namespace Ironvale.Game.UI;

/// <summary>The leaderboards of one track: a list that is paged in as the player scrolls, and a side panel with their own standing.</summary>
public sealed partial class EventLeaderboardScreen : Screen
{
    /// <summary>
    /// Pairs a kind of collection with its example row and the text for an empty board.
    /// </summary>
    [Authored] private LeaderboardScreen.CollectionExample[] m_CollectionExamples = [];
    [Authored] private Text m_TitleText = null!, m_EmptyText = null!;
    [Authored] private EventLeaderboardScreenSideWidget m_SideWidget = null!;
    [Authored] private SceneObject m_ButtonsContainer = null!;
    [Authored] private LeaderboardTabButton m_SoloLeaderboardButton = null!, m_AllianceLeaderboardButton = null!;
    [Authored] private ScrollBox2 m_ScrollBox = null!;

    /// <summary>
    /// Set by SetupInternal and read by the reward walk, to see which boards still have a reward to
    /// collect.
    /// </summary>
    private EventProgress? m_EventProgress;
    /// <summary>
    /// The first two are null when the track lacks that board. The last is null until a board is
    /// shown and after closing, which makes late pages miss the list.
    /// </summary>
    private EventLeaderboardCollection? m_SoloCollection, m_AllianceCollection, m_ActiveCollection;

    [Authored] public InspectProfilePopup ProfilePopup { get; private set; } = null!;

    /// <summary>The track's boards, that of the players first.</summary>
    private IEnumerable<EventLeaderboardCollection> Collections => new[] { m_SoloCollection, m_AllianceCollection }.OfType<EventLeaderboardCollection>();

    public static EventLeaderboardScreen? Get() => ScreenManager.Get().GetScreen<EventLeaderboardScreen>(ScreenType.EventLeaderboard);

    public override void Open(IScreenData? data, bool skipAnimation, Action? onClosed)
    {
        base.Open(data, skipAnimation, onClosed);
        // The collecting case must be tested first, because the second pattern matches every
        // request.
        if (data is EventLeaderboardRequest { CollectsRewards: true } collection)
            SetupAndCollectRewards(collection.Track, collection.OnCollected);
        else if (data is EventLeaderboardRequest request)
            Setup(request.Track);
    }

    public void Setup(ProgressionComponent track) => SetupInternal(track, getLeaderboards: true);

    public void SetupInternal(ProgressionComponent track, bool getLeaderboards)
    {
        m_EventProgress = EventProgressionManager.Instance!.GetCachedProgress(track.GetEventInstanceID());
        LeaderboardComponentDB boards = LeaderboardComponentDB.Instance;
        m_SoloCollection = CollectionOf(boards.GetSoloLeaderboard(track.ID), m_SoloLeaderboardButton, OnSoloLeaderboardButtonClicked);
        m_AllianceCollection = CollectionOf(boards.GetAllianceLeaderboard(track.ID), m_AllianceLeaderboardButton, OnAllianceLeaderboardButtonClicked);
        // Tabs make sense only if there are two boards to choose from.
        m_ButtonsContainer.Active = m_SoloCollection != null && m_AllianceCollection != null;
        // SetActiveCollection ignores the board that is already active, so without this reset a
        // second setup for the same track would leave the list cleared.
        m_ActiveCollection = null;
        LocUtil.AssignText(m_TitleText, track.LocalizedTitle);
        ClearList();
        if (!getLeaderboards)
            return;

        // Both boards are fetched, since the hub works out the player's rewards from them.
        foreach (EventLeaderboardCollection collection in Collections)
        {
            collection.Clear();
            GetNextEntries(collection);
        }

        // The request made above is still running at this point as a rule, so GetNextEntries won't
        // send a second one; its reply fills the list.
        if (Collections.FirstOrDefault() is { } first)
            SetActiveCollection(first);
        else
            Log.Error($"Open leaderboard screen without any leaderboards: {track.ID}");
    }

    public void SetActiveCollection(EventLeaderboardCollection collection)
    {
        // Keeps the rows and the scroll position when the active tab is pressed again.
        if (collection == m_ActiveCollection)
            return;
        m_ActiveCollection = collection;
        m_SoloLeaderboardButton.Select(collection == m_SoloCollection);
        m_AllianceLeaderboardButton.Select(collection == m_AllianceCollection);
        ClearList();
        // A board with no entries that has reached its end is known to be empty, so it goes to the
        // other branch and shows the empty text instead of asking again.
        if (collection is { Count: 0, ReachedMaxEntries: false })
            GetNextEntries(collection);
        else
            OnLeaderboardReceived(collection);
    }

    protected override void OnAwake() => m_ScrollBox.onScroll += OnScroll;

    protected override void OnClose()
    {
        m_ActiveCollection = null;
        ProfilePopup.Object.Active = false;
        EndCollection();
    }

    /// <summary>
    /// Ties a tab to its collection. Returns null, leaving the tab untouched, if the track has no
    /// such board or the manager holds no collection for it.
    /// </summary>
    private static EventLeaderboardCollection? CollectionOf(LeaderboardComponent? board, LeaderboardTabButton tab, Action onClicked)
    {
        if (board == null || EventLeaderboardManager.Instance!.GetCollection(board.ID) is not { } collection)
            return null;
        tab.Setup(collection, _ => onClicked());
        return collection;
    }

    /// <summary>
    /// The field is read at the click, so the handler follows the latest setup.
    /// </summary>
    private void OnSoloLeaderboardButtonClicked() => SwitchTo(m_SoloCollection!);

    private void OnAllianceLeaderboardButtonClicked() => SwitchTo(m_AllianceCollection!);

    /// <summary>A switch would hide the widget whose reward sequence is running, and end it.</summary>
    private void SwitchTo(EventLeaderboardCollection collection)
    {
        if (CanClose())
            SetActiveCollection(collection);
    }

    private void ClearList()
    {
        m_ScrollBox.Clear();
        // Otherwise the next board would open at the scroll position of the last one.
        m_ScrollBox.ScrollRect.Position = Vector2.UnitY;
        // All three stay hidden until OnLeaderboardReceived has something to show; the profile
        // popup waits for the player.
        m_EmptyText.Object.Active = m_SideWidget.Object.Active = ProfilePopup.Object.Active = false;
    }

    private void GetNextEntries(EventLeaderboardCollection collection)
    {
        // Scrolling calls this repeatedly, so a running request or a finished board must stop it.
        if (collection.ReachedMaxEntries || collection.GettingEntries)
            return;
        Log.Warning($"Getting leaderboard for {collection.ID} at rank {collection.MaxRank}");
        // MaxRank serves as the start index of the next page. The collection is captured, so the
        // reply is matched to the board it was requested for.
        collection.GetEntries(collection.MaxRank, (_, _, _) => OnLeaderboardReceived(collection));
    }

    /// <summary>Adds the rows that the list lacks. A page that arrives after a switch or after closing only goes into its collection.</summary>
    private void OnLeaderboardReceived(EventLeaderboardCollection collection)
    {
        // The screen may be destroyed before the reply comes, so its existence is tested first.
        if (!this.Exists() || collection != m_ActiveCollection)
            return;
        if (LeaderboardScreen.CollectionExample.Find(m_CollectionExamples, collection) is not { } rows)
            return;

        // Skips as many entries as the list has rows: with 50 rows shown and 100 entries cached,
        // the last 50 are added.
        m_ScrollBox.AddItems(collection.CreateScrollBoxData(collection.GetCachedEntries().Skip(m_ScrollBox.GetCount())), rows.ExampleWidget);
        m_SideWidget.Setup(collection);
        m_EmptyText.Object.Active = collection.TotalEntries == 0;
        LocUtil.LocalizeAndAssignText(m_EmptyText, rows.EmptyText);
    }

    private void OnScroll(ScrollBox2DataSource center)
    {
        // Asks for more before the end is reached. If ROWS_AHEAD were 10 and MaxRank 50, index 41
        // would trigger a request and index 40 would not.
        if (m_ActiveCollection is { } collection && center is ILeaderboardEntry entry && entry.Index > collection.MaxRank - LeaderboardScreen.ROWS_AHEAD)
            GetNextEntries(collection);
    }
}
