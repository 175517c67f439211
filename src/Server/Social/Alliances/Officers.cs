namespace Ironvale.Server;

/// <summary>Actions of officers and the leader on members of lower rank.</summary>
internal sealed class Officers(Hub hub)
{
    [Handles(Routes.ALLIANCE_KICK_USER)]
    public object? Remove(Request request)
    {
        if (FindSubordinate(request) is not { } member)
            return null;

        int id = member.AllianceId!.Value;
        (member.AllianceId, member.AllianceRank, member.AllianceJoined) = (null, 0, 0);
        member.Wallet.Change(FactionCurrency.AllianceCurrency, -member.Wallet[FactionCurrency.AllianceCurrency], "alliance lost");
        PlayerStore.Save(request.Data, member);
        AllianceLog.Add(request.Data, id, request.Now, "userKicked", request.Player.Name, member.UserId, member.Name);
        hub.Unsubscribe(request.Data, member.UserId, Channels.Alliance(id));
        hub.Send(request.Data, Channels.User(member.UserId), Envelope.Of("alliance-kicked"));
        hub.Send(request.Data, Channels.Alliance(id), Envelope.Of("alliance-user-left", member.UserId));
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
