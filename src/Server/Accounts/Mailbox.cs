/*
 * Stores letters with an amount of one currency and pays each at most once per player. Send writes
 * a letter as JSON into the mail table; List shows those that are neither expired nor read.
 * Consume looks a letter up under the same condition, marks it in mail_read and credits the
 * wallet.
 */
using System.Text.Json;

namespace Ironvale.Server;

/// <summary>Keeps mail for players and pays what is in it, once.</summary>
internal sealed class Mailbox
{
    private const string PERSONAL = "mail_user";
    private const long DAY = 24 * 3600;
    /// <summary>
    /// Shared by List and Consume, so what can be paid is exactly what is shown. Both append to its
    /// end, which must therefore stay inside the where clause.
    /// </summary>
    private const string UNREAD = """
        select id, created, record from mail
        where userid = @userId and expires > @now and id not in (select mail from mail_read where userid = @userId)
        """;

    private static readonly object[] s_None = [];

    public static void Send(
        Transaction data, string userId, string title, string description, CurrencyType currency, long amount, long now, int days)
    {
        // The property names of Letter become part of the stored text; renaming one would leave
        // letters already in the table unreadable or incomplete.
        string record = JsonSerializer.Serialize(new Letter(title, description, currency, amount));
        // With 7 days the letter expires at now + 604800 and is gone from that second on.
        data.Insert(
            "insert into mail (userid, created, expires, record) values (@userId, @now, @expires, @record)",
            new { userId, now, expires = now + days * DAY, record });
    }

    [Answers("/mail/getMails")]
    public object List(Request request) => new
    {
        mail_user = request.Data.All<Row>(UNREAD + " order by id", new { userId = request.Player.UserId, now = request.Now })
            .Select(row => Describe(row, row.Open())),
        mail_global = s_None,
    };

    [Answers("/mail/consume")]
    public object Consume(Request request)
    {
        Player player = request.Player;
        int id = request.Body.Int("id");
        string messageType = request.Body.Text("messageType");
        long[] paid = [];
        // An expired, already read or foreign id finds no row; the answer then has an empty cur
        // and nothing is paid.
        if (request.Data.First<Row>(UNREAD + " and id = @id", new { userId = player.UserId, now = request.Now, id }) is { } row)
        {
            Letter letter = row.Open();
            // Without this mark the next request with the same id would pay again.
            request.Data.Change("insert into mail_read values (@id, @UserId)", new { id, player.UserId });
            // The currency is converted for the faction played at this moment, not when the letter
            // was sent.
            player.Wallet.Change(Currencies.ConvertCurrency(letter.Currency, player.Faction), letter.Amount, $"mail {id}");
            paid = letter.ToAmounts();
        }

        return new
        {
            id, messageType, category = 0, cur = paid, storeItemID = "", units = s_None, itemsAndCards = s_None, cargo_item = s_None,
        };
    }

    /// <summary>
    /// Can report consumed as false throughout, because List passes only unread letters.
    /// </summary>
    private static object Describe(Row row, Letter letter) => new
    {
        id = row.Id,
        messageType = PERSONAL,
        title = letter.Title,
        description = letter.Description,
        send_date_ts = row.Created,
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

    private sealed record Letter(string Title, string Description, CurrencyType Currency, long Amount)
    {
        /// <summary>Diamonds, Gold, Oil, Metal and Credits.</summary>
        public long[] ToAmounts()
        {
            // The currency's number is its index, with Unit in the last slot; a letter in a
            // currency beyond Unit would throw here.
            long[] amounts = new long[(int)CurrencyType.Unit + 1];
            amounts[(int)Currency] = Amount;
            return amounts;
        }
    }
}
