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
    public object List(Request request)
    {
        string language = texts.Choose(request.Body.Text("lang_tag"));
        Article[] items = [.. Write(request, language).OrderByDescending(item => item.priority)];
        request.Player.Belongings.News = new NewsReader(language, [.. items.Select(item => item.id)]);
        return new { featureNews = items[..1], news = items[1..] };
    }

    public void LogIn(Request request, long lastSeen) => request.Player.Belongings.News = null;

    public void TickPlayer(Request request)
    {
        if (request.Player.Belongings.News is not { } reader)
            return;
        Article[] items = [.. Write(request, reader.Language)];
        foreach (Article item in items.ExceptBy(reader.Known, item => item.id))
            hub.Send(request.Data, Channels.User(request.Player.UserId), Envelope.Of("news", item));
        request.Player.Belongings.News = reader with { Known = [.. items.Select(item => item.id)] };
    }

    private static int NumberOf(string id) => NameId.Of(id) & int.MaxValue;

    private IEnumerable<Article> Write(Request request, string language) =>
    [
        .. events.GetRunning(request.Now).Where(_ => settings.EventNews).Select(run => Describe(run, request.Player.Faction, language)),
        .. FindOffers(request).Select(offer => Describe(offer, request, language)),
        WriteGuide(request, language),
    ];

    /// <summary>Only packs that come and go count as news.</summary>
    private IEnumerable<StoreData> FindOffers(Request request)
    {
        PlayerProgress progress = request.Player.GetProgress(new Home(tables, request.Player.Played));
        return tables.Store.GetValues().Where(offer =>
            offer is { CronID.Length: > 0, m_Hidden: false, m_ItemType: not StoreItemType.Cargo }
            && StoreRules.IsValid(offer, progress) && offers.GetWindow(offer, request.Now) != null);
    }

    private Article Describe(EventData run, Faction side, string language)
    {
        bool heroes = side == Faction.Brask;
        return new Article(
            NumberOf(run.InstanceID),
            texts.Get(language, heroes ? run.TitleLocBrask : run.TitleLocSkarn),
            texts.Get(language, heroes ? run.DescLocBrask : run.DescLocSkarn),
            heroes ? run.MainImageBrask : run.MainImageSkarn,
            Article.EVENT,
            UnixTime.ToSeconds(run.PrePhaseStartTime),
            UnixTime.ToSeconds(run.EndDateTime))
        {
            body = texts.Get(language, run.InfoTooltipLoc),
            priority = int.MaxValue,
        };
    }

    private Article Describe(StoreData offer, Request request, string language)
    {
        (long start, long end) = offers.GetWindow(offer, request.Now)!.Value;
        return new Article(
            NumberOf($"{offer.m_ID} {start}"),
            texts.Get(language, offer.m_TextName),
            texts.Get(language, offer.m_TextDescription),
            offer.m_ItemImageSprite,
            Article.SALE,
            start,
            end)
        {
            characterID = offer.m_ItemType == StoreItemType.HeroPromoBundle ? FindHero(offer, request.Player) : "",
            priority = Math.Max(1, offer.m_Priority),
        };
    }

    /// <summary>The hero is a guaranteed part of the pack, so any roll contains it.</summary>
    private string FindHero(StoreData offer, Player player) =>
        new DropRoller(tables, Dice.Shared, player.Faction, player.Played.Tier).OpenCargo(offer.m_CargoContentID1).Cards.Keys
            .FirstOrDefault(card => tables.GetCardDataByName(card) is SoldierData { m_Class: SoldierClass.Hero }) ?? "";

    private Article WriteGuide(Request request, string language) => new(
        GUIDE_ID,
        texts.Get(language, "Text_News_Guide"),
        texts.Get(language, "Text_News_Guide_Body"),
        "Bundle_Manual",
        Article.WEBSITE,
        request.Data.First<long>("select created from account where userid = @UserId", new { request.Player.UserId }),
        0)
    {
        body = texts.Get(language, "Text_News_Guide_More"),
    };
}
