namespace Ironvale.Server;

/// <summary>The passwords of an account; each linked device has its own.</summary>
internal static class Credentials
{
    public static string[] Of(Transaction data, string userId) =>
        [.. data.All<string>("select pass_hash from credential where userid = @userId order by last_used desc", new { userId })];

    /// <summary>
    /// Adds a password and drops the least recently used ones beyond the limit. Devices request one at every start and rarely use it, so
    /// unused passwords have a separate limit and can't evict another device's.
    /// </summary>
    /// <param name="isUsed">The device logs in with it right now.</param>
    public static void Add(Transaction data, string userId, string hash, long now, int kept, bool isUsed)
    {
        data.Change("insert into credential values (@userId, @hash, @now, @used)", new { userId, hash, now, used = isUsed ? now : 0 });
        data.Change(
            """
            delete from credential where userid = @userId and pass_hash in (
                select pass_hash from (
                    select pass_hash, row_number() over (partition by last_used = 0 order by last_used desc, pass_hash = @hash desc, created desc) as n
                    from credential where userid = @userId)
                where n > @kept)
            """,
            new { userId, hash, kept });
    }

    public static void Touch(Transaction data, string userId, string hash, long now) => data.Change(
        "update credential set last_used = @now where userid = @userId and pass_hash = @hash", new { userId, hash, now });
}
