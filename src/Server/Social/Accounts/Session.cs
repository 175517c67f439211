namespace Ironvale.Server;

/// <summary>A logged-in player. Its three secrets are only ever sent in the login response.</summary>
internal sealed class Session
{
    private const int IDLE_SECONDS_NOTED = 60;

    public string Sid { get; init; } = "";
    public string UserId { get; init; } = "";

    /// <summary>Encrypts this session's requests and responses, if encryption is enabled.</summary>
    public string EncryptionKey { get; init; } = "";

    /// <summary>Authenticates the real-time connection.</summary>
    public string AuthKey { get; init; } = "";
    public long LastUsed { get; init; }

    public static Session? Find(Transaction data, string sid) => data.First<Session>(
        "select sid, userid, enc_key as EncryptionKey, auth_key as AuthKey, last_used as LastUsed from session where sid = @sid",
        new { sid });

    /// <summary>Opens a session, replacing the player's previous one.</summary>
    public static Session Open(Transaction data, string userId, long now)
    {
        var session = new Session
        {
            Sid = Secrets.Text(32),
            UserId = userId,
            EncryptionKey = Secrets.Text(32),
            AuthKey = Secrets.Text(32),
        };
        Close(data, userId);
        data.Change(
            "insert into session values (@Sid, @UserId, @EncryptionKey, @AuthKey, @now, @now - @IDLE_SECONDS_NOTED)",
            new { session.Sid, session.UserId, session.EncryptionKey, session.AuthKey, now, IDLE_SECONDS_NOTED });
        return session;
    }

    /// <summary>A new key is how the keeper of a shared server locks somebody out, who may be playing.</summary>
    public static void EndAllAfterNewKey(Transaction data, string? key)
    {
        key ??= "";
        if (data.First<string>("select value from meta where name = 'key'") is { } known && Secrets.Match(key, known))
            return;

        data.Change("delete from session");
        data.Change("insert or replace into meta values ('key', @hash)", new { hash = Secrets.Hash(key) });
    }

    /// <summary>The player has to log in again.</summary>
    public static void Close(Transaction data, string userId) => data.Change("delete from session where userid = @userId", new { userId });

    /// <summary>Resets the idle timeout; only written occasionally.</summary>
    public void Touch(Transaction data, long now)
    {
        if (now - LastUsed < IDLE_SECONDS_NOTED)
            return;

        data.Change("update session set last_used = @now where sid = @Sid", new { Sid, now });
        data.Change("update account set last_seen = @now where userid = @UserId", new { UserId, now });
    }
}
