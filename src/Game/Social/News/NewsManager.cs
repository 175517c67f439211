/*
 * Caches the news items by NewsID and tells listeners about each one. Initialize registers for
 * pushed items and calls Fetch, whose reply comes back to OnGetMessages. Fetched and pushed items
 * both end in OnNewsReceivedHandler, which reads the seen mark, stores the item and raises
 * OnNewsReceived. Callers read the feed through GetSortedCachedMessages, which first drops what
 * has expired. The seen marks are kept in Prefs, so they outlast the cache, which is cleared by
 * every fetch and on return to login.
 */
namespace Ironvale.Game;

/// <summary>The news feed: fetches it at login, adds news that arrive later, and remembers on this device which were seen.</summary>
public sealed class NewsManager
{
    private static readonly string[] s_NewsTypes = ["featureNews", "news"];
    /// <summary>
    /// The NewsID is appended, so item 42 uses the key News_Seen_With_ID_42.
    /// </summary>
    private static readonly string s_NewsSeenPlayerPref = "News_Seen_With_ID_";

    private readonly Dictionary<int, NewsItem> m_CachedMessages = [];

    /// <summary>
    /// A reset replaces the instance and drops the subscribers, since static state would otherwise
    /// carry over.
    /// </summary>
    static NewsManager() => Host.OnReset(static () =>
    {
        Instance = new NewsManager();
        OnNewsReceived = null;
    });

    /// <summary>Raised for each item that is added or replaced.</summary>
    public static event Action<NewsItem>? OnNewsReceived;

    public static NewsManager Instance { get; private set; } = new();

    public static string GetDisplayStringForCategory(NewsCategory category) => Localize("Text_SCRIPTS_News_Category_", category);

    public static string GetCallToActionForCategory(NewsCategory category) => Localize("Text_SCRIPTS_News_CallToAction_", category);

    public void Initialize()
    {
        // Removes earlier registrations, so a second Initialize doesn't make each event arrive
        // twice.
        CleanUp();
        GameFlowManager.OnGameModeChanged += OnGameModeChanged;
        PubNubManager.OnReconnected += Fetch;
        foreach (string type in s_NewsTypes)
            PubNubManager.Instance.RegisterHandler<NewsItem>(type, OnNewsReceivedHandler);
        Fetch();
    }

    public void CleanUp()
    {
        m_CachedMessages.Clear();
        foreach (string type in s_NewsTypes)
            PubNubManager.Instance.DeregisterHandler(type);
        // Removing a handler that was never added does nothing, which lets Initialize call this
        // the first time.
        GameFlowManager.OnGameModeChanged -= OnGameModeChanged;
        PubNubManager.OnReconnected -= Fetch;
    }

    /// <summary>Leaves the feed to a later request, if there is one: the player has changed the faction since.</summary>
    public void OnGetMessages(NewsItem[] featured, NewsItem[] others)
    {
        if (GameClientRPC.Instance?.IsQueued(Routes.NEWS_GET) == true)
            return;
        m_CachedMessages.Clear();
        foreach (NewsItem item in featured.Concat(others))
        {
            // Must be set before the handler raises the event, because NewsScreen chooses its
            // featured item by this flag. Pushed items don't pass through here.
            item.Featured = featured.Contains(item);
            OnNewsReceivedHandler(item, default);
        }
    }

    public void OnNewsReceivedHandler(NewsItem item, DateTime time)
    {
        // The mark and the cache entry come before the event: NewsScreen rebuilds its feed from
        // the cache and would miss the item otherwise.
        ReadSeenMark(item);
        m_CachedMessages[item.NewsID] = item;
        OnNewsReceived?.Invoke(item);
    }

    /// <summary>The latest item comes first.</summary>
    public List<NewsItem> GetSortedCachedMessages()
    {
        RemoveExpired();
        return [.. m_CachedMessages.Values.OrderByDescending(static item => item.StartTime)];
    }

    public int UnseenNewsCount()
    {
        RemoveExpired();
        // Reads the marks from Prefs again, because SetNewsAsSeen writes only there and leaves
        // NewsSeen on the cached items alone.
        return m_CachedMessages.Values.Count(static item => !ReadSeenMark(item));
    }

    public void SetNewsAsSeen()
    {
        foreach (int id in m_CachedMessages.Keys)
            Prefs.SetInt(s_NewsSeenPlayerPref + id, 1);
    }

    /// <summary>The feed depends on the played faction. Its cards can't be shown to the other one, whose images are loaded instead.</summary>
    public static void Fetch()
    {
        Instance.m_CachedMessages.Clear();
        ServerInterface.GetNewsAfterLogin(LocUtil.GetCurrentLanguageCode());
    }

    private static bool ReadSeenMark(NewsItem item) => item.NewsSeen = Prefs.GetInt(s_NewsSeenPlayerPref + item.NewsID) != 0;

    private static string Localize(string prefix, NewsCategory category) => category switch
    {
        NewsCategory.eventNews => LocUtil.Localize(prefix + "Event"),
        NewsCategory.sale => LocUtil.Localize(prefix + "Sale"),
        NewsCategory.video => LocUtil.Localize(prefix + "Video"),
        NewsCategory.website => LocUtil.Localize(prefix + "Website"),
        _ => "",
    };

    private void RemoveExpired()
    {
        // Modern .NET allows Remove while a Dictionary is enumerated; adding an entry here would
        // throw.
        foreach ((int id, NewsItem item) in m_CachedMessages)
        {
            // An EndTime below 1 means that the item has no end. Others go in their last second:
            // 0.8 seconds left is removed, 1.0 stays.
            if (item.EndTime >= 1 && item.SecondsLeft < 1)
                m_CachedMessages.Remove(id);
        }
    }

    private void OnGameModeChanged(GameMode mode)
    {
        if (mode == GameMode.Login)
            CleanUp();
    }
}
