namespace Ironvale.Server;

/// <summary>Takes players into an alliance and tells its members.</summary>
internal sealed class Arrivals(Hub hub)
{
    public void Enter(Transaction data, Player player, int id, int rank, long now)
    {
        player.AllianceId = id;
        player.AllianceRank = rank;
        player.AllianceJoined = now;

        // An alliance that has opened to all is joined without an answer to an earlier request. Requests to others end, too.
        AllianceLog.MarkAnswered(data, id, player.UserId);
        data.Change("delete from join_request where userid = @UserId", new { player.UserId });
        AllianceLog.Add(data, id, now, "user joined", player.Name);
        Announce(data, player);
    }

    /// <summary>The members' games fetch the list of members again, also when one of them has a new name.</summary>
    public void Announce(Transaction data, Player member) =>
        hub.Send(data, Channels.Alliance(member.AllianceId), Envelope.Of("alliance-user-joined", member.UserId));
}
