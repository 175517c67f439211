namespace Ironvale.Server;

/// <summary>
/// Checks the database before the server accepts requests, and repairs it. Only what can't be read comes from a copy; the damaged file is kept, and
/// players who lost something are told.
/// </summary>
internal sealed class DamagedWorld(ServerOptions options, ServerSettings settings, GameClock clock, NewAccounts newAccounts, ServerLog log)
{
    private const string TITLE = "Text_ERROR_LostTitle", RESTORED = "Text_Mail_Restored_Body", RESTARTED = "Text_Mail_Restarted_Body";

    /// <returns>What the only player of an embedded server must know; others get a mail.</returns>
    public LostWorld? Repair()
    {
        string path = Database.PathIn(options.DataFolder), damaged = path + ".damaged";
        WorldFile.Recover(options.DataFolder, damaged);
        WorldCopy[] copies = WorldCopies.In(options.DataFolder);
        bool isEmpty = WorldCheck.IsEmpty(path);
        if (isEmpty ? copies.Length == 0 : WorldCheck.Passes(path))
            return null;

        LostWorld? lost;
        using (var salvage = new Salvage(WorldFile.UnfinishedIn(options.DataFolder)))
        {
            if (!isEmpty)
                salvage.Add(path, null);
            foreach (WorldCopy copy in copies)
                salvage.Add(copy.Path, copy.Time);
            salvage.Run();
            lost = Complete(salvage, damaged);
        }

        WorldFile.Replace(options.DataFolder, damaged);
        log.Write($"The database was damaged and has been repaired. The damaged file is kept: {damaged}");
        return options.IsPlayersOwn ? lost : null;
    }

    private LostWorld? Complete(Salvage salvage, string damaged)
    {
        Transaction data = salvage.Data;
        string[] restored = [.. salvage.Restored.Keys.Where(userId => !SimulatedPlayer.Has(userId))];
        string[] restarted = [.. Restart(data)];
        if (!options.IsPlayersOwn)
        {
            Tell(data, restored, RESTORED);
            Tell(data, restarted, RESTARTED);
        }

        bool hasPlayers = data.First<bool>("select exists (select 1 from account where simulated = 0)");
        if (!hasPlayers || restarted.Length > 0)
            return new LostWorld(damaged, null);
        return restored.Length > 0 ? new LostWorld(damaged, restored.Min(userId => salvage.Restored[userId])) : null;
    }

    /// <summary>Accounts whose state is lost begin anew. Simulated players are added again by <see cref="Population"/>.</summary>
    private IEnumerable<string> Restart(Transaction data)
    {
        data.Change("delete from account where simulated = 1 and userid not in (select userid from player)");
        foreach ((string userId, string name) in data.All<(string, string)>("select userid, name from account where userid not in (select userid from player)"))
        {
            PlayerStore.Add(data, newAccounts.Make(userId, name, clock.Now, options.SkipTutorial));
            yield return userId;
        }
    }

    private void Tell(Transaction data, string[] players, string text)
    {
        foreach (string userId in players)
            Mailbox.Put(data, userId, new Letter(TITLE, text), clock.Now, settings.MailDays);
    }
}
