namespace Ironvale.Server;

/// <summary>Lets players in. A device without an account gets a new one.</summary>
internal sealed class Login(
    Ledger ledger, NewAccounts newAccounts, Settlement settlement, LoginRecord record, Hub hub, GameClock clock, Journal journal)
{
    [AnswersAnyone("/user/createAndLogin")]
    public async Task<object?> CreateAndLogin(Fields body)
    {
        string password = Secrets.Text(Secrets.PASSWORD_LENGTH);
        string hash = Secrets.Hash(password);
        return await ledger.Run(data => Enter(data, newAccounts.Create(data, hash, clock.Now), password));
    }

    /// <summary>An account that this world does not know is replaced by a new one, or the device could never play again.</summary>
    [AnswersAnyone("/user/login")]
    public async Task<object?> LoginWithPassword(Fields body)
    {
        string userId = body.Text("userid");
        string password = body.Text("password");
        string[] hashes = await ledger.Run(data => Credentials.Of(data, userId));
        if (hashes.Length == 0)
            return await CreateAndLogin(body);

        string hash = hashes.FirstOrDefault(hash => Secrets.Match(password, hash)) ?? throw new Refusal("wrong password");
        return await ledger.Run(data =>
        {
            Credentials.Touch(data, userId, hash, clock.Now);
            return Enter(data, PlayerStore.Load(data, userId)!, password);
        });
    }

    private object Enter(Transaction data, Player player, string password)
    {
        long now = clock.Now;
        settlement.Settle(player, now);
        player.Belongings.MailLanguage = null;
        JoinRequests.Settle(data, player, now);
        PlayerStore.Save(data, player);
        journal.Note(data, player);
        hub.Disconnect(data, player.UserId);
        return record.Write(data, player, Session.Open(data, player.UserId, now), password, now);
    }
}
