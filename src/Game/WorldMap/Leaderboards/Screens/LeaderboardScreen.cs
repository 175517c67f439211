/*
 * Runs a tabbed list over paged collections. Setup empties the collections, makes a tab for each
 * and selects the first. Selecting a tab shows its cached rows or requests a page, whose arrival
 * adds rows and rebuilds the player's own row below the list; scrolling near the end requests the
 * next page. Requests and tab changes share m_GettingLeaderboard, which admits neither while a
 * page is on its way. Setup has to run before the tabs and the list have anything to show.
 */
namespace Ironvale.Game.UI;

/// <summary>Shows leaderboards as tabs over one list, which fetches the next page as the player nears its end.</summary>
public sealed class LeaderboardScreen : Screen, IArrangesHud
{
    /// <summary>The next page is requested when fewer rows than this are left below the centre of the view.</summary>
    public const int ROWS_AHEAD = 25;

    private const int ROWS_IN_VIEW = 7;
    private const float GAP_ABOVE_OWN_ROW = 10;

    private readonly Dictionary<LeaderboardEntryCollection, LeaderboardTabButton> m_TabButtons = [];

    [Authored] private CollectionExample[] m_CollectionExamples = [];

    /// <summary>The badges of the first places; the last one serves all others.</summary>
    [Authored] private Sprite[] m_RankSprites = [];
    [Authored] private ScrollBox2 m_ScrollBox = null!;
    [Authored] private Transform m_TabButtonParent = null!;
    [Authored] private LeaderboardTabButton m_TabButtonExample = null!;
    [Authored] private Text m_EmptyText = null!;

    /// <summary>Holds a copy of the player's own row, which may be far down the list.</summary>
    [Authored] private RectTransform m_OwnRow = null!;

    private LeaderboardEntryCollection? m_ActiveCollection;
    private bool m_GettingLeaderboard;

    [Authored] public InspectProfilePopup ProfilePopup { get; private set; } = null!;

    public static LeaderboardScreen? Get() => ScreenManager.Get().GetScreen<LeaderboardScreen>(ScreenType.Leaderboard);

    /// <summary>Starts every collection from its first page, and shows the first collection.</summary>
    public void Setup(IReadOnlyList<LeaderboardEntryCollection>? collections)
    {
        CleanUp();
        if (collections is not { Count: > 0 })
        {
            Log.Error(collections == null ? "Received a null leaderboard collection list" : "Received an empty leaderboard collection list");
            return;
        }

        m_TabButtonParent.Object.Active = collections.Count > 1;
        foreach (LeaderboardEntryCollection collection in collections)
        {
            // Clear also makes the collection drop a page still under way, so an old reply can't
            // add rows to the new list.
            collection.Clear();
            LeaderboardTabButton tab = m_TabButtons[collection] = World.Copy(m_TabButtonExample, m_TabButtonParent);
            tab.Setup(collection, OnTabButtonClicked);
        }

        OnTabButtonClicked(collections[0]);
    }

    /// <summary>
    /// Clamping gives every rank a badge: with four sprites, ranks 0 to 2 get their own and rank 3
    /// or 50 gets the fourth.
    /// </summary>
    public Sprite? GetRankSprite(int rank) => m_RankSprites.Length == 0 ? null : m_RankSprites[Math.Clamp(rank, 0, m_RankSprites.Length - 1)];

    public Surroundings Arrange(Surroundings below) => Surroundings.Nothing;

    protected override void OnAwake() => m_ScrollBox.onScroll += OnScroll;

    protected override void OnClose() => ProfilePopup.Object.Active = false;

    private void CleanUp()
    {
        // A page dropped by Clear never reaches OnLeaderboardReceived, so without this reset
        // Setup's own call of OnTabButtonClicked would return at once.
        m_GettingLeaderboard = false;
        m_ScrollBox.Clear();
        foreach (LeaderboardTabButton tab in m_TabButtons.Values)
            World.DestroyNow(tab.Object);
        m_TabButtons.Clear();
    }

    private void OnTabButtonClicked(LeaderboardEntryCollection collection)
    {
        // The page under way is added to whatever collection is active when it arrives, so the tab
        // must not change before then.
        if (m_GettingLeaderboard)
            return;
        foreach ((LeaderboardEntryCollection board, LeaderboardTabButton tab) in m_TabButtons)
            tab.Select(board == collection);
        m_ActiveCollection = collection;
        ProfilePopup.Object.Active = false;
        m_ScrollBox.Clear();
        m_ScrollBox.ScrollRect.Position = Vector2.UnitY;
        m_EmptyText.Object.Active = false;
        HideOwnRow();
        // An empty collection that has reached its end goes to AddRows instead, which shows the
        // empty text without another request.
        if (collection.Count == 0 && !collection.ReachedMaxEntries)
            GetNextEntries();
        else
            AddRows(collection.GetCachedEntries());
    }

    private void GetNextEntries()
    {
        if (m_ActiveCollection is not { ReachedMaxEntries: false } collection || m_GettingLeaderboard)
            return;
        Log.Warning($"Getting leaderboard for {collection.ID} at rank {collection.MaxRank}");
        // Set before the call, because GetEntries may invoke the callback at once, and the flag
        // would then stay set.
        m_GettingLeaderboard = true;
        collection.GetEntries(collection.MaxRank, OnLeaderboardReceived);
    }

    private void OnLeaderboardReceived(int startIndex, int totalEntries, ILeaderboardEntry[] entries)
    {
        m_GettingLeaderboard = false;

        // The collections outlive the scene.
        if (this.Exists())
            AddRows(entries);
    }

    private void AddRows(IEnumerable<ILeaderboardEntry?> entries)
    {
        if (CollectionExample.Find(m_CollectionExamples, m_ActiveCollection!) is not { } rows)
            return;

        m_ScrollBox.AddItems(m_ActiveCollection!.CreateScrollBoxData(entries), rows.ExampleWidget);
        m_EmptyText.Object.Active = m_ScrollBox.GetCount() == 0;
        LocUtil.LocalizeAndAssignText(m_EmptyText, rows.EmptyText);
        ShowOwnRow(rows);
    }

    private void ShowOwnRow(CollectionExample rows)
    {
        HideOwnRow();
        if (m_ScrollBox.GetCount() <= ROWS_IN_VIEW)
            return;
        // Searches the whole cache, not only the new page, so a later page can replace the
        // unplaced entry made below with the real one.
        ILeaderboardEntry? own = m_ActiveCollection!.GetTopMatchingEntry<ILeaderboardEntry>(static entry => entry.IsOwn);
        // A player not yet fetched gets an entry ranked after the cached ones: with 100 cached,
        // Rank is 100. An alliance has no such entry, so its row stays hidden until it is fetched.
        if (own == null && m_ActiveCollection is not TrophyLeaderboardAllianceCollection)
            own = TrophyLeaderboardUser.CreateUnplaced(PlayerWallet.Get()!, m_ActiveCollection.Count);
        if (own is ScrollBox2DataSource data)
        {
            World.Copy(rows.ExampleWidget, m_OwnRow).Get<ScrollBox2ListItem>()!.Fill(data);
            EndList(m_OwnRow.Size.Y + GAP_ABOVE_OWN_ROW);
        }
    }

    private void HideOwnRow()
    {
        foreach (Transform row in m_OwnRow.Children.ToArray())
            World.DestroyNow(row.Object);
        EndList(0);
    }

    /// <summary>Lets the list reach down to so far above the lower edge of the own row.</summary>
    private void EndList(float above)
    {
        var list = (RectTransform)m_ScrollBox.Transform;
        // Only the lower edge moves: with the own row's edge at 20 and a height of 60, adding 60 +
        // 10 gives 90.
        list.OffsetMin = list.OffsetMin with { Y = m_OwnRow.OffsetMin.Y + above };
    }

    private void OnScroll(ScrollBox2DataSource center)
    {
        // With MaxRank 100, index 76 is the first to request a page; without an active collection
        // the comparison is with null and false.
        if (center is ILeaderboardEntry entry && entry.Index > m_ActiveCollection?.MaxRank - ROWS_AHEAD)
            GetNextEntries();
    }

    /// <summary>How the entries of one kind of collection are shown.</summary>
    public sealed class CollectionExample : TypeGameObjectTuple
    {
        [TextKey] public string EmptyText = "Text_Leaderboards_NoPlayerFound";

        public static CollectionExample? Find(CollectionExample[] examples, LeaderboardEntryCollection collection)
        {
            // Types must match exactly, and the last of several matches wins.
            CollectionExample? found = Array.FindLast(examples, example => example.Type == collection.GetType());
            if (found == null)
                Log.Error($"No example defined for leaderboard collection of type {collection.GetType()}");
            return found;
        }
    }
}
