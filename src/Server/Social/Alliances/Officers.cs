namespace Ironvale.Server;

/// <summary>Actions of officers and the leader on members of lower rank.</summary>
internal sealed class Officers(Hub hub, Departures departures)
{
    [Handles(Routes.ALLIANCE_KICK_USER)]
    public object? Remove(Request request)
    {
        if (FindSubordinate(request) is { } member)
            departures.Kick(request.Data, request.Player, member, request.Now);
        return null;
    }

    /// <summary>The leader's rank can't be assigned.</summary>
    [Handles(Routes.ALLIANCE_ADJUST_RANK)]
    public object? ChangeRank(Request request)
    {
        int rank = request.Body.Int("newRank");
        if (rank is not (AllianceRank.SOLDIER or AllianceRank.OFFICER) || FindSubordinate(request) is not { } member)
            return null;

        member.AllianceRank = rank;
        PlayerStore.Save(request.Data, member);
        hub.Send(request.Data, Channels.User(member.UserId), Envelope.Of("alliance-rank-change", rank));
        return null;
    }

    private static Player? FindSubordinate(Request request)
    {
        Player player = request.Player;
        Player? member = PlayerStore.Load(request.Data, request.Body.Text("userid"));
        return player.AllianceId != null
            && player.AllianceRank >= AllianceRank.OFFICER
            && member?.AllianceId == player.AllianceId
            && member.AllianceRank < player.AllianceRank
                ? member
                : null;
    }
}
