/*
 * Answers news requests and afterwards pushes only the differences to the player. Write builds the
 * player's full current set of items from events, offers and the guide. List sorts and returns
 * that set, and keeps its ids and language in Belongings.News; TickPlayer builds it again, sends
 * what was added or has ended, and stores the new ids. LogIn clears that state, so nothing is
 * pushed until the list has been fetched.
 */
namespace Ironvale.Server;

/// <summary>
/// The news feed: the running event, limited-time offers and a guide for new players. Items depend on the reader's faction, progress and
/// language, so new ones are announced to each player separately.
/// </summary>
internal sealed class News(DesignTables tables, ServerSettings settings, EventScores events, Offers offers, ServerTexts texts, Hub hub)
    : IWorldActivity
{
    private const int GUIDE_ID = 1;

    /// <summary>The item with the highest priority is featured.</summary>
    [Handles(Routes.NEWS_GET)]
    public GetNewsResponse<NewsRecord> List(Request request, GetNewsRequest body)
    {
        string language = texts.Choose(body.lang_tag);
        // The guide is written in every case, so there is at least one item and items[..1] can't
        // fail.
        NewsRecord[] items = [.. Write(request, language).OrderByDescending(item => item.Priority)];
        request.Player.Belongings.News = new NewsReader(language, [.. items.Select(item => item.NewsID)]);
        return new GetNewsResponse<NewsRecord> { featureNews = items[..1], news = items[1..] };
    }

    /// <summary>
    /// Ids kept from an earlier session would make TickPlayer hold back items that the new session
    /// has not received.
    /// </summary>
    public void LogIn(Request request, long lastSeen) => request.Player.Belongings.News = null;

    /// <summary>An offer may also end for a player who has outgrown it. The client drops an item that is sent again with an end in the past.</summary>
    public void TickPlayer(Request request)
    {
        if (request.Player.Belongings.News is not { } reader)
            return;
        NewsRecord[] items = [.. Write(request, reader.Language)];
        int[] ids = [.. items.Select(item => item.NewsID)];
        // With Known 1 and 7 and current ids 1 and 9, item 9 is sent in full and 7 with an end one
        // second after the epoch, while 1 is not repeated. Only ids are compared, so changed texts
        // under a known id are not sent.
        IEnumerable<NewsRecord> ended = reader.Known.Except(ids).Select(id => new NewsRecord { NewsID = id, EndTime = 1 });
        foreach (NewsRecord item in items.ExceptBy(reader.Known, item => item.NewsID).Concat(ended))
            hub.Send(request.Data, Channels.User(request.Player.UserId), Envelope.Of("news", item));
        // Without this the same differences would be sent again at the next tick.
        request.Player.Belongings.News = reader with { Known = ids };
    }

    private static int NumberOf(string id) => NameId.Of(id) & int.MaxValue;

    private IEnumerable<NewsRecord> Write(Request request, string language) =>
    [
        .. events.GetRunning(request.Now).Where(run => settings.EventNews && run.IsActive(UnixTime.ToDate(request.Now)))
            .Select(run => Describe(run, request.Player.Faction, language)),
        .. FindOffers(request).Select(offer => Describe(offer, request, language)),
        WriteGuide(request, language),
    ];

    /// <summary>Only packs that come and go count as news.</summary>
    private IEnumerable<StoreData> FindOffers(Request request)
    {
        PlayerProgress progress = request.Player.GetProgress(new Home(tables, request.Player.Played));
        // IsValid depends on the player's progress and the window on the time, so an offer can
        // leave the set between two ticks; TickPlayer then reports it as ended.
        return tables.Store.GetValues().Where(offer =>
            offer is { CronID.Length: > 0, m_Hidden: false, m_ItemType: not StoreItemType.Cargo }
            && StoreRules.IsValid(offer, progress) && offers.GetWindow(offer, request.Now) != null);
    }

    private NewsRecord Describe(EventData run, Faction side, string language)
    {
        bool heroes = side == Faction.Brask;
        return new NewsRecord
        {
            NewsID = NumberOf(run.InstanceID),
            NewsCategory = NewsCategory.eventNews,
            Priority = int.MaxValue,
            TextTitle = texts.Get(language, heroes ? run.TitleLocBrask : run.TitleLocSkarn),
            TextDescription = texts.Get(language, heroes ? run.DescLocBrask : run.DescLocSkarn),
            TextBody = texts.Get(language, run.InfoTooltipLoc),
            Image = heroes ? run.MainImageBrask : run.MainImageSkarn,
            StartTime = UnixTime.ToSeconds(run.StartDateTime),
            EndTime = UnixTime.ToSeconds(run.EndDateTime),
            ShowEndTimer = true,
        };
    }

    /// <summary>
    /// The start belongs to the id, so an offer that returns in a later window is a new item. An
    /// m_Priority of 0 is raised to 1.
    /// </summary>
    private NewsRecord Describe(StoreData offer, Request request, string language)
    {
        (long start, long end) = offers.GetWindow(offer, request.Now)!.Value;
        // FindHero makes a trial roll to learn the pack's cards; only their names are read, and
        // nothing is added to the player here.
        string hero = offer.m_ItemType == StoreItemType.HeroPromoBundle ? FindHero(offer, request.Player) : "";
        return new NewsRecord
        {
            NewsID = NumberOf($"{offer.m_ID} {start}"),
            NewsCategory = NewsCategory.sale,
            PrefabStyle = hero.Length > 0 ? NewsType.unit : NewsType.simple,
            CharacterID = hero,
            Priority = Math.Max(1, offer.m_Priority),
            TextTitle = texts.Get(language, offer.m_TextName),
            TextDescription = texts.Get(language, offer.m_TextDescription),
            Image = offer.m_ItemImageSprite,
            StartTime = start,
            EndTime = end,
            ShowEndTimer = true,
        };
    }

    /// <summary>The hero is a guaranteed part of the pack, so any roll contains it.</summary>
    private string FindHero(StoreData offer, Player player) =>
        new DropRoller(tables, Dice.Shared, player.Faction, player.Played.Tier).OpenCargo(offer.m_CargoContentID1).Cards.Keys
            .FirstOrDefault(card => tables.GetCardDataByName(card) is SoldierData { m_Class: SoldierClass.Hero }) ?? "";

    /// <summary>
    /// No end or timer is set, and the fixed id keeps TickPlayer from sending the guide again to a
    /// reader who has it.
    /// </summary>
    private NewsRecord WriteGuide(Request request, string language) => new()
    {
        NewsID = GUIDE_ID,
        NewsCategory = NewsCategory.website,
        TextTitle = texts.Get(language, "Text_News_Guide"),
        TextDescription = texts.Get(language, "Text_News_Guide_Body"),
        TextBody = texts.Get(language, "Text_News_Guide_More"),
        Image = "Bundle_Manual",
        StartTime = request.Data.First<long>("select created from account where userid = @UserId", new { request.Player.UserId }),
    };
}
