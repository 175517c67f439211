/*
 * Lets higher ranks remove members or change their rank. Both handlers get their target from
 * FindSubordinate, which yields null unless the acting player may command that member. A refused
 * action changes nothing and gets the same null answer as a successful one.
 */
namespace Ironvale.Server;

/// <summary>Actions of officers and the leader on members of lower rank.</summary>
internal sealed class Officers(Hub hub, Departures departures)
{
    [Handles(Routes.ALLIANCE_KICK_USER)]
    public BaseServerResponse? Remove(Request request, KickPlayerRequest body)
    {
        if (FindSubordinate(request, body.userid) is { } member)
            departures.Kick(request.Data, request.Player, member, request.Now);
        return null;
    }

    /// <summary>The leader's rank can't be assigned.</summary>
    [Handles(Routes.ALLIANCE_ADJUST_RANK)]
    public BaseServerResponse? ChangeRank(Request request, AdjustRankRequest body)
    {
        // Other numbers end here, before the member is even loaded.
        if (body.newRank is not (AllianceRank.SOLDIER or AllianceRank.OFFICER) || FindSubordinate(request, body.userid) is not { } member)
            return null;

        member.AllianceRank = body.newRank;
        PlayerStore.Save(request.Data, member);
        hub.Send(request.Data, Channels.User(member.UserId), Envelope.Of("alliance-rank-change", body.newRank));
        return null;
    }

    private static Player? FindSubordinate(Request request, string userId)
    {
        Player player = request.Player;
        Player? member = PlayerStore.Load(request.Data, userId);
        // The null test matters because two players without an alliance would otherwise count as
        // being in the same one. Requiring a strictly lower rank keeps officers from acting on
        // each other, on the leader or on themselves.
        return player.AllianceId != null
            && player.AllianceRank >= AllianceRank.OFFICER
            && member?.AllianceId == player.AllianceId
            && member.AllianceRank < player.AllianceRank
                ? member
                : null;
    }
}
