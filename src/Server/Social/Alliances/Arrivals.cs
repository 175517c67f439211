namespace Ironvale.Server;

/// <summary>Takes players into an alliance and tells its members.</summary>
internal sealed class Arrivals(Hub hub)
{
    public void Enter(Transaction data, Player player, int id, int rank, long now)
    {
        player.AllianceId = id;
        player.AllianceRank = rank;
        player.AllianceJoined = now;
        AllianceLog.Add(data, id, now, "user joined", player.Name);
        hub.Send(data, Channels.Alliance(id), Envelope.Of("alliance-user-joined", player.UserId));
    }
}
