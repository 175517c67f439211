using System.Text.Json;

namespace Ironvale.Server;

/// <summary>Stores players' mail and pays its attachments once. Letters are localized when they are read.</summary>
internal sealed class Mailbox(ServerTexts texts, Hub hub)
{
    private const string PERSONAL = "mail_user";
    private const long DAY = 24 * 3600;
    private const string UNREAD = """
        select id, created, record from mail
        where userid = @userId and expires > @now and id not in (select mail from mail_read where userid = @userId)
        """;

    private static readonly object[] s_None = [];

    /// <summary>Adds a letter, which the player receives with the next mail list.</summary>
    public static int Put(Transaction data, string userId, Letter letter, long now, int days) => (int)data.Insert(
        "insert into mail (userid, created, expires, record) values (@userId, @now, @expires, @record)",
        new { userId, now, expires = now + days * DAY, record = JsonSerializer.Serialize(letter) });

    /// <summary>A player who has already fetched their mail since login is notified immediately.</summary>
    public void Send(Transaction data, string userId, Letter letter, long now, int days)
    {
        int id = Put(data, userId, letter, now, days);
        if (PlayerStore.Load(data, userId)?.Belongings.MailLanguage is { } language)
            hub.Send(data, Channels.User(userId), Envelope.Of(PERSONAL, Describe(id, now, letter, language)));
    }

    [Handles(Routes.MAIL_GET_MAILS)]
    public object List(Request request)
    {
        request.Player.Belongings.MailLanguage = request.Language;
        return new
        {
            mail_user = request.Data.All<Row>(UNREAD + " order by id", new { userId = request.Player.UserId, now = request.Now })
                .Select(row => Describe(row.Id, row.Created, row.Open(), request.Language)),
            mail_global = s_None,
        };
    }

    [Handles(Routes.MAIL_CONSUME)]
    public object Consume(Request request)
    {
        Player player = request.Player;
        int id = request.Body.Int("id");
        string messageType = request.Body.Text("messageType");
        long[] paid = [];
        if (request.Data.First<Row>(UNREAD + " and id = @id", new { userId = player.UserId, now = request.Now, id }) is { } row)
        {
            Letter letter = row.Open();
            request.Data.Change("insert into mail_read values (@id, @UserId)", new { id, player.UserId });
            player.Wallet.Change(Currencies.ConvertCurrency(letter.Currency, player.Faction), letter.Amount, $"mail {id}");
            paid = letter.ToAmounts();
        }

        return new
        {
            id,
            messageType,
            category = 0,
            cur = paid,
            storeItemID = "",
            units = s_None,
            itemsAndCards = s_None,
            cargo_item = s_None,
        };
    }

    private object Describe(int id, long created, Letter letter, string language) => new
    {
        id,
        messageType = PERSONAL,
        title = texts.Get(language, letter.Title),
        description = texts.Get(language, letter.Description),
        send_date_ts = created,
        consumed = false,
        contents = new { cur = letter.ToAmounts(), itemsAndCards = s_None, cargo_item = s_None, storeItemID = "" },
    };

    private sealed class Row
    {
        public int Id { get; init; }
        public long Created { get; init; }
        public string Record { get; init; } = "";

        public Letter Open() => JsonSerializer.Deserialize<Letter>(Record)!;
    }
}
