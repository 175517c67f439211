namespace Ironvale.Server;

/// <summary>Handles logins. A device without an account gets a new one.</summary>
internal sealed class Login(
    Ledger ledger, NewAccounts newAccounts, Settlement settlement, LoginRecord record, Hub hub, GameClock clock, Journal journal,
    ServerOptions options, ServerSettings settings, TaskBook tasks, NewAccountLimit accountLimit, JoinRequests joinRequests, WorldTick world,
    ServerLog log)
{
    [HandlesAnonymous(Routes.USER_CREATE_AND_LOGIN)]
    public async Task<BaseServerResponse> CreateAndLogin()
    {
        accountLimit.Count();
        return await EnterWithNewPassword((data, hash) => newAccounts.Create(data, hash, clock.Now, options.SkipTutorial));
    }

    /// <summary>
    /// A login never fails permanently: an unknown account, or one whose password the device has lost, is replaced by a new one. Only an
    /// embedded server restores the lost account, since no one else could be asking for it.
    /// </summary>
    [HandlesAnonymous(Routes.USER_LOGIN)]
    public async Task<BaseServerResponse> LoginWithPassword(UserLoginRequest body)
    {
        string userId = body.userid;
        string password = body.password;
        string[] hashes = await ledger.Run(data => Credentials.Of(data, userId));
        if (hashes.FirstOrDefault(hash => Secrets.Match(password, hash)) is { } known)
        {
            return await ledger.Run(data =>
            {
                Credentials.Touch(data, userId, known, clock.Now);
                return Enter(data, PlayerStore.Load(data, userId)!, password);
            });
        }

        if (options.IsPlayersOwn && await ledger.Run(data => PlayerStore.Load(data, userId)) != null)
        {
            return await EnterWithNewPassword((data, hash) =>
            {
                Credentials.Add(data, userId, hash, clock.Now, settings.PasswordsPerAccount, isUsed: true);
                return PlayerStore.Load(data, userId)!;
            });
        }

        return hashes.Length == 0 || password.Length == 0 ? await CreateAndLogin() : throw new Refusal($"wrong password of {userId}");
    }

    /// <summary>Opens a session for a player whose password has been checked.</summary>
    public UserLoginResponse Enter(Transaction data, Player player, string password)
    {
        long now = clock.Now;
        settlement.Settle(player, now);
        player.Belongings.MailLanguage = null;
        world.LogIn(data, player, now);
        if (joinRequests.Settle(data, player, now))
            tasks.Note(player, now, AchievableType.AllianceJoin);
        PlayerStore.Save(data, player);
        journal.Note(data, player);
        hub.Disconnect(data, player.UserId);
        data.AfterCommit(() => log.Write($"{player.UserId} has logged in"));
        return record.Write(data, player, Session.Open(data, player.UserId, now), password, now);
    }

    private Task<UserLoginResponse> EnterWithNewPassword(Func<Transaction, string, Player> find)
    {
        string password = Secrets.Text(Secrets.PASSWORD_LENGTH);
        string hash = Secrets.Hash(password);
        return ledger.Run(data => Enter(data, find(data, hash), password));
    }
}
