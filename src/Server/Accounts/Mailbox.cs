namespace Ironvale.Server;

/// <summary>Puts mail into the boxes of players.</summary>
internal static class Mailbox
{
    private const int CURRENCIES = 5;
    private const long DAY = 24 * 3600;

    public static void Send(
        Transaction data, string userId, string title, string description, CurrencyType currency, long amount, long now, int days)
    {
        long[] cur = new long[CURRENCIES];
        cur[(int)currency] = amount;
        string record = Envelope.ToJson(new { title, description, contents = new { cur } });
        data.Insert(
            "insert into mail (userid, created, expires, record) values (@userId, @now, @expires, @record)",
            new { userId, now, expires = now + days * DAY, record });
    }
}
