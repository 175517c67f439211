/*
 * Keeps letters as JSON rows in the mail table and marks what each player has collected in
 * mail_read. Put stores a letter, and Send and SendToAll also push it through the hub. List
 * returns what is unread and not expired, and remembers the language that Send needs for later
 * pushes. Consume looks the letter up again, marks it as read, pays its currencies, cards and
 * items, and then opens its crates. These lookups share the UNREAD query.
 */
using System.Text.Json;

namespace Ironvale.Server;

/// <summary>Stores players' mail and pays its attachments once. Letters are localized when they are read.</summary>
internal sealed class Mailbox(DesignTables tables, Loot loot, ServerTexts texts, Hub hub)
{
    private const string PERSONAL = "mail_user", GLOBAL = "mail_global";

    /// <summary>A mail to all players has no receiver; newcomers don't get it.</summary>
    private const string UNREAD = """
        select id, created, record, userid is null as IsGlobal from mail
        where (userid = @userId or userid is null and created >= (select created from account where userid = @userId))
            and id not in (select mail from mail_read where userid = @userId)
        """;

    /// <summary>
    /// Adds a letter, which the player receives with the next mail list. An unread notice of the same wording is renewed instead; it keeps its
    /// id, so that the client replaces it too.
    /// </summary>
    public static int Put(Transaction data, string? userId, Letter letter, long now, long days)
    {
        // The whole JSON text is compared below, so a change to Letter's serialized properties
        // makes notices stored earlier stop matching.
        string record = JsonSerializer.Serialize(letter);
        long expires = now + days * Durations.DAY;
        // Letters with attachments get their own row, since merging two would lose one payment. A
        // null userId equals nothing in SQL, so a letter to all players is inserted each time too.
        if (!letter.IsNotice || data.First<int?>(UNREAD + " and userid = @userId and record = @record", new { userId, record }) is not { } id)
        {
            return (int)data.Insert(
                "insert into mail (userid, created, expires, record) values (@userId, @now, @expires, @record)", new { userId, now, expires, record });
        }

        data.Change("update mail set created = @now, expires = @expires where id = @id", new { now, expires, id });
        return id;
    }

    /// <summary>A player who has already fetched their mail since login is notified immediately.</summary>
    public void Send(Transaction data, string userId, Letter letter, long now, long days)
    {
        // The push needs the id, so the letter is stored first. Without a MailLanguage nothing is
        // pushed, and the next List delivers it.
        int id = Put(data, userId, letter, now, days);
        if (PlayerStore.Load(data, userId)?.Belongings.MailLanguage is { } language)
            hub.Send(data, Channels.User(userId), Envelope.Of(PERSONAL, Describe(id, now, letter, language)));
    }

    public void SendToAll(Transaction data, Letter letter, long now, long days)
    {
        int id = Put(data, null, letter, now, days);
        // One envelope goes to everyone, so it can't follow each reader's language; List later
        // describes the same letter in the language of the request.
        hub.Send(data, Channels.EVERYONE, Envelope.Of(GLOBAL, Describe(id, now, letter, Languages.ENGLISH, GLOBAL)));
    }

    [Handles(Routes.MAIL_GET_MAILS)]
    public GetMailResponse<MailRecord> List(Request request)
    {
        request.Player.Belongings.MailLanguage = request.Language;
        ILookup<bool, MailRecord> mails = request.Data
            .All<Row>(UNREAD + " and expires > @now order by id", new { userId = request.Player.UserId, now = request.Now })
            .ToLookup(row => row.IsGlobal, row => Describe(row.Id, row.Created, row.Open(), request.Language, row.IsGlobal ? GLOBAL : PERSONAL));
        return new GetMailResponse<MailRecord> { mail_user = [.. mails[false]], mail_global = [.. mails[true]] };
    }

    /// <summary>A mail that has expired since it was listed is still paid, because the client has already credited its currencies.</summary>
    [Handles(Routes.MAIL_CONSUME)]
    public ConsumeMailResponse Consume(Request request, ConsumeMailRequest body)
    {
        int id = body.id;
        string userId = request.Player.UserId;
        // The result is null for an unknown id, another player's letter or one already collected;
        // nothing is paid then, and the reply lists no gifts.
        Letter? letter = request.Data.First<Row>(UNREAD + " and id = @id", new { userId, id })?.Open();
        if (letter != null)
        {
            // This row takes the letter out of UNREAD, so a second request for the same id pays
            // nothing.
            request.Data.Change("insert into mail_read values (@id, @userId)", new { id, userId });
            Pay(request.Player, letter, id);
        }

        MailInfo[] gifts = letter == null ? [] : DescribeGifts(letter);
        // Initializers run from top to bottom: OpenCrates must stay before totals, so that the
        // wallet is read after the crates were opened.
        return new ConsumeMailResponse
        {
            id = id,
            messageType = body.messageType,
            cur = letter?.ToAmounts() ?? [],
            storeItemID = letter?.StoreItem ?? "",
            units = gifts,
            itemsAndCards = gifts,
            cargo_item = letter == null ? [] : OpenCrates(request, letter),
            totals = request.Player.Wallet.Amounts,
        };
    }

    private static MailInfo[] DescribeGifts(Letter letter) =>
        [.. letter.CardsAndItems.Select(gift => new MailInfo { CoreID = gift.Key, Amount = gift.Value })];

    private void Pay(Player player, Letter letter, int id)
    {
        // The index of an amount is its currency type: 50 at index 2 pays 50 of type 2, after
        // conversion for the player's current faction. Zeros only fill gaps.
        foreach ((int currency, long amount) in letter.ToAmounts().Index().Where(currency => currency.Item > 0))
            player.Wallet.Change(Currencies.ConvertCurrency((CurrencyType)currency, player.Faction), amount, $"mail {id}");
        foreach ((string name, int amount) in letter.CardsAndItems)
        {
            // A card takes precedence over an item of the same name, and a name that is neither is
            // skipped.
            if (tables.GetCardDataByName(name) != null)
                Loot.AddCards(tables, player, name, amount);
            else if (tables.Items.Contains(name))
                player.Belongings.Items[name] = player.Belongings.Items.GetValueOrDefault(name) + amount;
        }
    }

    /// <summary>Must follow the payment of currencies: each result carries the wallet's totals.</summary>
    private CargoOpenedResult[] OpenCrates(Request request, Letter letter)
    {
        Player player = request.Player;
        // A known offer adds its m_CargoContentID1 to the letter's own crates; ids that the cargo
        // table doesn't contain are dropped below.
        string[] crates = tables.Store.TryGet(letter.StoreItem, out StoreData? offer) ? [.. letter.Crates, offer.m_CargoContentID1] : letter.Crates;
        return [.. crates.Where(tables.Cargo.Contains).Select(crate => loot.Open(request, crate, player.Faction, player.Played.Tier))];
    }

    private MailRecord Describe(int id, long created, Letter letter, string language, string type = PERSONAL) => new()
    {
        MailID = id,
        MailType = type,
        Title = letter.HasLiteralTitle ? letter.Title : texts.Get(language, letter.Title),
        Description = texts.Get(language, letter.Description),
        SentTime = created,
        Contents = new MailContents
        {
            cur = letter.ToAmounts(),
            itemsAndCards = DescribeGifts(letter),
            cargo_item = letter.Crates,
            storeItemID = letter.StoreItem,
        },
    };

    private sealed class Row
    {
        public int Id { get; init; }
        public long Created { get; init; }
        public string Record { get; init; } = "";
        public bool IsGlobal { get; init; }

        public Letter Open() => JsonSerializer.Deserialize<Letter>(Record)!;
    }
}
