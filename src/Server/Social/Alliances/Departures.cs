/*
 * Ends a membership either by the player's own choice or by an officer's kick. Both ways pass
 * through Remove, which clears the membership, saves the player, closes their card requests and
 * tells the alliance's channel. Leave then has EnsureLeader look for an heir, who is promoted if
 * nobody leads, or dissolve the alliance. Kick skips that step and relies on its caller to pass
 * only a member of lower rank than the officer, so someone of higher rank remains.
 */
namespace Ironvale.Server;

/// <summary>Takes members out of their alliance, and keeps it led or dissolves it.</summary>
internal sealed class Departures(Hub hub, AllianceMail mail, EventMail events)
{
    public void Leave(Transaction data, Player player, long now)
    {
        if (player.AllianceId is not { } id)
            return;
        AllianceLog.Add(data, id, now, "user left", player.Name);
        Remove(data, player, "alliance left", now);
        // Must follow Remove, which saves the player: the heir is read from the table, where the
        // one who left would otherwise still be found.
        EnsureLeader(data, id, now);
    }

    public void Kick(Transaction data, Player officer, Player member, long now)
    {
        // The member must be in an alliance, or this throws. The id is read first because Remove
        // clears it and the mail still needs it.
        int id = member.AllianceId!.Value;
        AllianceLog.Add(data, id, now, "userKicked", officer.Name, member.UserId, member.Name);
        Remove(data, member, "alliance lost", now);
        hub.Send(data, Channels.User(member.UserId), Envelope.Of("alliance-kicked"));
        mail.Send(data, member.UserId, id, AllianceMail.REMOVED, now);
    }

    /// <summary>The member's request closes; it is kept because it counts towards its donors' daily limits.</summary>
    private void Remove(Transaction data, Player player, string reason, long now)
    {
        // Taken before AllianceId is cleared, as the last two calls still need the old alliance's
        // channel.
        string channel = Channels.Alliance(player.AllianceId);
        events.SendAllianceRewards(data, player, now);
        player.AllianceId = null;
        player.AllianceRank = 0;
        player.AllianceJoined = 0;
        // Changing the balance by its own negative empties it: 120 changed by -120 leaves 0.
        player.Wallet.Change(FactionCurrency.AllianceCurrency, -player.Wallet[FactionCurrency.AllianceCurrency], reason);
        PlayerStore.Save(data, player);
        // Only requests that are still open are cut short. With closes equal to now they drop out
        // of ListOpen at once, while earlier closing times stay as they were.
        data.Change("update donation set closes = @now where userid = @UserId and closes > @now", new { now, player.UserId });
        hub.Unsubscribe(data, player.UserId, channel);
        hub.Send(data, channel, Envelope.Of("alliance-user-left", player.UserId));
    }

    /// <summary>
    /// A player's alliance ends with its last real member, which frees the simulated ones for other founders. Otherwise returns the real
    /// member of highest rank and longest service.
    /// </summary>
    public static string? EndOrFindHeir(Transaction data, int id)
    {
        string[] members =
            [.. data.All<string>("select userid from player where alliance_id = @id order by alliance_rank desc, alliance_joined", new { id })];
        bool isSimulated = data.First<bool>("select simulated from alliance where id = @id", new { id });
        // In a simulated alliance any member can inherit. In one that players founded, a simulated
        // officer is passed over for a real soldier, and with only simulated members left there is
        // no heir.
        if (members.FirstOrDefault(member => isSimulated || !SimulatedPlayer.Has(member)) is { } heir)
            return heir;
        data.Change("update player set alliance_id = null, alliance_rank = 0, alliance_joined = 0 where alliance_id = @id", new { id });
        data.Change("delete from alliance where id = @id", new { id });
        return null;
    }

    private void EnsureLeader(Transaction data, int id, long now)
    {
        // A null heir means that the alliance was just dissolved. Otherwise the heir is promoted
        // only if nobody holds the leader's rank, so a soldier's departure changes nothing here.
        if (EndOrFindHeir(data, id) is { } heir
            && !data.First<bool>("select count(*) from player where alliance_id = @id and alliance_rank = @LEADER", new { id, AllianceRank.LEADER }))
        {
            data.Change("update player set alliance_rank = @LEADER where userid = @heir", new { heir, AllianceRank.LEADER });
            hub.Send(data, Channels.User(heir), Envelope.Of("alliance-rank-change", AllianceRank.LEADER));
            mail.Send(data, heir, id, AllianceMail.LEADER, now);
        }
    }
}
