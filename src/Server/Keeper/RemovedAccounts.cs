namespace Ironvale.Server;

/// <summary>
/// Removes accounts for good. Their ids are kept in a file, because a copy of the database that is restored later still contains them.
/// </summary>
internal sealed class RemovedAccounts(
    Ledger ledger, Departures departures, Replays replays, Hub hub, Sinks sinks, Journal journal, ServerLog log, GameClock clock, ServerOptions options)
{
    /// <summary>An alliance keeps the points that the player earned for it, as after any other departure.</summary>
    private const string DELETE = """
        delete from message where json_extract(json_extract(envelope, '$.data'), '$.SenderID') = @userId;
        delete from alliance_log where json_extract(entry, '$.Data2') = @userId;
        update donation set gifts = json_remove(gifts, '$."' || @userId || '"') where instr(gifts, @userId);
        insert into event_contribution
        select instance, track, alliance_id, '', points, updated from event_contribution where userid = @userId
        on conflict do update set points = min(points + excluded.points, @MaxValue), updated = max(updated, excluded.updated);
        delete from event_contribution where userid = @userId;
        delete from account where userid = @userId
        """;

    private readonly string m_List = Path.Combine(options.DataFolder, "removed-accounts.txt");

    /// <summary>Call at the start, before anybody can log in.</summary>
    public async Task RemoveRestored()
    {
        string[] removed = Read();
        foreach (string userId in await ledger.Run(data => removed.Where(userId => PlayerStore.Load(data, userId) != null).ToArray()))
            await Remove(userId);
    }

    /// <summary>The player leaves their alliance as if by themselves.</summary>
    public async Task<string> Remove(string userId)
    {
        string name = await ledger.Run(data => Delete(data, userId));
        // These files are large, so the ledger must not wait for them.
        sinks.Forget(userId, name);
        journal.Forget(userId);
        log.Forget(userId);
        return $"Removed {name}";
    }

    /// <summary>The account may exist again.</summary>
    public void Forgive(string userId) => Write([.. Read().Where(removed => removed != userId)]);

    private string Delete(Transaction data, string userId)
    {
        Player player = AccountFiles.Require(data, userId);

        // If the program is killed now, the next start removes the account.
        Write([.. Read().Append(userId).Distinct()]);
        departures.Leave(data, player, clock.Now);
        Mentions.Remove(data, player);
        replays.Remove(data, userId);
        data.Change(DELETE, new { userId, int.MaxValue });
        hub.Disconnect(data, userId);
        return player.Name;
    }

    private string[] Read() => File.Exists(m_List) ? File.ReadAllLines(m_List) : [];

    private void Write(string[] userIds) => SafeFile.Write(m_List, string.Join('\n', userIds));
}
