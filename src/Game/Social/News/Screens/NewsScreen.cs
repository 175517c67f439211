/*
 * Builds the news tab from the cache of NewsManager. Opening the tab and each arriving item
 * rebuild the whole feed through ShowFeed and then mark the cached news as seen. Clicks on a row
 * or on the featured panel come back to OpenNewsItem, which picks a popup or the browser by
 * PrefabStyle. Between rebuilds, a timer only redraws the panels.
 */
namespace Ironvale.Game;

/// <summary>The news tab: the featured item, the list of the others, and the popups that present an item.</summary>
public sealed class NewsScreen : Behaviour
{
    private float m_FrameTimer;

    [Authored] public Template? EntryPrefab { get; private set; }
    [Authored] public Template? SocialPanel { get; private set; }
    [Authored] public ScrollBox2? NewsScrollBox { get; private set; }
    [Authored] public NewsPanel? FeaturedItemPanel { get; private set; }
    [Authored] public NewsSimplePopup? SimpleItemPopup { get; private set; }
    [Authored] public NewsCardPopup? CardPopup { get; private set; }

    public void Open()
    {
        SimpleItemPopup!.Object.Active = CardPopup!.Object.Active = false;
        ShowFeed();
        NewsManager.Instance.SetNewsAsSeen();
    }

    public void AddIncomingNews(NewsItem item)
    {
        // Passing the item lets ShowFeed animate its row alone, while the rebuilt rows around it
        // appear at once.
        ShowFeed(arrival: item);
        NewsManager.Instance.SetNewsAsSeen();
        // The marks are written first, so that a check for unseen news already finds this item
        // seen.
        LoginRewardScreen.Get()?.CheckNewsBadge();
    }

    public void OnNewsPanelClicked(NewsScrollData data) => OpenNewsItem(data.newsData);

    public void OpenNewsItem(NewsItem item)
    {
        if (item.PrefabStyle == NewsType.simple)
            SimpleItemPopup!.Setup(item);
        else if (item.PrefabStyle == NewsType.unit)
            CardPopup!.Setup(item);
        else if (item.PrefabStyle == NewsType.video)
            App.OpenUrl(item.ExternalURL);
    }

    public void RefreshAll()
    {
        NewsScrollBox!.PerformActionOnEachVisibleData<NewsPanel>(static row => row.Refresh());
        FeaturedItemPanel!.Refresh();
    }

    protected override void WhenEnabled()
    {
        Open();
        NewsManager.OnNewsReceived += AddIncomingNews;
    }

    /// <summary>
    /// The event is static, so a handler left on it would go on rebuilding a hidden tab and marking
    /// its news as seen.
    /// </summary>
    protected override void WhenDisabled() => NewsManager.OnNewsReceived -= AddIncomingNews;

    protected override void EachFrame()
    {
        m_FrameTimer += Time.Step;
        // With steps of 0.4 seconds the sum runs 0.4, 0.8, 1.2 and the third frame refreshes. The
        // reset to 0 drops the extra 0.2, which doesn't matter for texts.
        if (m_FrameTimer <= 1)
            return;
        m_FrameTimer = 0;
        RefreshAll();
    }

    /// <summary>When all featured items have expired, the most important of the others takes their place.</summary>
    private void ShowFeed(NewsItem? arrival = null)
    {
        List<NewsItem> items = NewsManager.Instance.GetSortedCachedMessages();
        // Tuples compare Featured first, and true ranks above false: a featured item of priority 1
        // beats another of priority 9. On a tie the first one wins, which is the latest, as the
        // list is sorted. An empty list gives null.
        NewsItem? featured = items.MaxBy(static item => (item.Featured, item.Priority));
        FeaturedItemPanel!.Object.Active = featured != null;
        if (featured != null)
            FeaturedItemPanel.Setup(new NewsScrollData(featured, OnNewsPanelClicked));

        NewsScrollBox!.Clear();
        // The second condition keeps an ordinary item that stands in as featured from being listed
        // twice. Further featured items are not listed either.
        foreach (NewsItem item in items.Where(item => !item.Featured && item != featured))
            NewsScrollBox.AddItem(new NewsScrollData(item, OnNewsPanelClicked), EntryPrefab!, animated: arrival == null || item == arrival);
        if (NewsSocialButtons.HasLinks)
            NewsScrollBox.AddItem(new FakeNewsScrollData(), SocialPanel!);
    }
}
