/*
 * Admits a device with a stored password or creates an account for it; each successful path ends
 * in Enter. Passwords are hashed and compared outside the ledger's transactions, which only read
 * or change data. Enter brings the player up to date, saves him, disconnects his earlier
 * connection and writes the login record with a new session.
 */
namespace Ironvale.Server;

/// <summary>Lets players in. A device without an account gets a new one.</summary>
internal sealed class Login(
    Ledger ledger, NewAccounts newAccounts, Settlement settlement, LoginRecord record, Hub hub, GameClock clock, Journal journal,
    ServerOptions options, ServerSettings settings, TaskBook tasks)
{
    [AnswersAnyone("/user/createAndLogin")]
    public async Task<object?> CreateAndLogin(Fields body) =>
        await EnterWithNewPassword((data, hash) => newAccounts.Create(data, hash, clock.Now));

    /// <summary>An account that this world does not know is replaced by a new one, or the device could never play again.</summary>
    [AnswersAnyone("/user/login")]
    public async Task<object?> LoginWithPassword(Fields body)
    {
        string userId = body.Text("userid");
        string password = body.Text("password");
        string[] hashes = await ledger.Run(data => Credentials.Of(data, userId));
        if (hashes.Length == 0)
            return await CreateAndLogin(body);

        // An account may have several passwords, one hash each; the one that matches is also the
        // one whose use is noted.
        if (hashes.FirstOrDefault(hash => Secrets.Match(password, hash)) is { } known)
        {
            return await ledger.Run(data =>
            {
                Credentials.Touch(data, userId, known, clock.Now);
                return Enter(data, PlayerStore.Load(data, userId)!, password);
            });
        }

        if (!options.IsPlayersOwn)
            throw new Refusal("wrong password");
        // The device receives a newly generated password, stored beside the account's others; the
        // one it sent is not kept.
        return await EnterWithNewPassword((data, hash) =>
        {
            Credentials.Add(data, userId, hash, clock.Now, settings.PasswordsPerAccount);
            return PlayerStore.Load(data, userId)!;
        });
    }

    /// <summary>
    /// The callback sees only the hash; the plain password goes into the login record, from which
    /// the device learns it.
    /// </summary>
    private Task<object> EnterWithNewPassword(Func<Transaction, string, Player> find)
    {
        string password = Secrets.Text(Secrets.PASSWORD_LENGTH);
        string hash = Secrets.Hash(password);
        return ledger.Run(data => Enter(data, find(data, hash), password));
    }

    private object Enter(Transaction data, Player player, string password)
    {
        // One timestamp serves settlement, task, session and record, so they agree.
        long now = clock.Now;
        settlement.Settle(player, now);
        player.Belongings.MailLanguage = null;
        // Must precede the save, which stores what settling changed on the player.
        if (JoinRequests.Settle(data, player, now))
            tasks.Note(player, now, AchievableType.AllianceJoin);
        PlayerStore.Save(data, player);
        journal.Note(data, player);
        hub.Disconnect(data, player.UserId);
        return record.Write(data, player, Session.Open(data, player.UserId, now), password, now);
    }
}
