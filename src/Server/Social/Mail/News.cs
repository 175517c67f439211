/*
 * Builds the reply to a news request from three sources: running events, store offers with an open
 * time window, and one guide. List puts the events in featureNews, and the offers followed by the
 * guide in news. Both Describe overloads and WriteGuide pass localized texts through Item, which
 * gives the entries the same shape. The class stores nothing between requests, so ids must come
 * out the same each time.
 */
namespace Ironvale.Server;

/// <summary>The news feed: the running event, limited-time store offers and a welcome for new players.</summary>
internal sealed class News(DesignTables tables, EventScores events, Offers offers, ServerTexts texts)
{
    private const int GUIDE_ID = 1;

    /// <summary>
    /// The numbers go to the client as newsCategory, so they must not be renumbered.
    /// </summary>
    private enum Category
    {
        Event = 0,
        Sale = 1,
        Website = 3,
    }

    [Handles(Routes.NEWS_GET)]
    public object List(Request request)
    {
        string language = request.Body.Text("lang_tag");
        return new
        {
            featureNews = events.GetRunning(request.Now).Select(run => Describe(run, request.Player.Faction, language)).ToArray(),
            news = FindOffers(request).Select(offer => Describe(offer, request.Now, language)).Append(WriteGuide(request, language)).ToArray(),
        };
    }

    /// <summary>A stable number per instance; clients use it to remember what was read.</summary>
    private static int NumberOf(string id) => NameId.Of(id) & int.MaxValue;

    /// <summary>Only limited-time offers count as news.</summary>
    private IEnumerable<StoreData> FindOffers(Request request)
    {
        PlayerProgress standing = request.Player.GetProgress(new Home(tables, request.Player.Played));
        return tables.Store.GetValues().Where(offer =>
            offer.CronID.Length > 0 && !offer.m_Hidden && StoreRules.IsValid(offer, standing) && offers.GetWindow(offer, request.Now) != null);
    }

    private object Describe(EventData run, Faction side, string language)
    {
        // A side other than Brask gets the Skarn texts and image.
        bool heroes = side == Faction.Brask;
        return Item(
            NumberOf(run.InstanceID),
            texts.Get(language, heroes ? run.TitleLocBrask : run.TitleLocSkarn),
            texts.Get(language, heroes ? run.DescLocBrask : run.DescLocSkarn),
            texts.Get(language, run.InfoTooltipLoc),
            heroes ? run.MainImageBrask : run.MainImageSkarn,
            Category.Event,
            ToSeconds(run.PrePhaseStartTime),
            ToSeconds(run.EndDateTime));
    }

    /// <summary>
    /// FindOffers has already checked the window for the same time, so a null isn't expected here.
    /// The start is part of the id: an offer that returns in a later window counts as a new item.
    /// </summary>
    private object Describe(StoreData offer, long now, string language)
    {
        (long start, long end) = offers.GetWindow(offer, now)!.Value;
        string description = texts.Get(language, offer.m_TextDescription);
        return Item(
            NumberOf($"{offer.m_ID} {start}"), texts.Get(language, offer.m_TextName), description, description, offer.m_ItemImageSprite, Category.Sale, start, end);
    }

    private object WriteGuide(Request request, string language)
    {
        // The guide starts when the account was created, and its end of 0 turns useEndTime off.
        long arrived = request.Data.First<long>("select created from account where userid = @UserId", new { request.Player.UserId });
        string body = texts.Get(language, "Text_News_Guide_Body");
        return Item(GUIDE_ID, texts.Get(language, "Text_News_Guide"), body, body, "", Category.Website, arrived, 0);
    }

    private static object Item(
        int id, string title, string description, string body, string image, Category category, long startTime, long endTime) => new
        {
            id,
            title,
            description,
            body,
            image,
            downloadImage = false,
            startTime,
            endTime,
            useEndTime = endTime > 0,
            priority = category == Category.Event ? 1 : 0,
            newsType = 0,
            newsCategory = (int)category,
            externalUrl = "",
            characterID = "",
        };

    /// <summary>
    /// Subtraction ignores the kind of a DateTime, so the time must already be UTC. The cast drops
    /// fractions: 00:01:30.9 on 1 January 1970 gives 90.
    /// </summary>
    private static long ToSeconds(DateTime time) => (long)(time - DateTime.UnixEpoch).TotalSeconds;
}
