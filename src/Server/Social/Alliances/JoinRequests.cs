namespace Ironvale.Server;

/// <summary>
/// Handles requests to join private alliances. A running client can't be notified of acceptance, so an accepted player becomes a member
/// at the next login.
/// </summary>
internal sealed class JoinRequests(DesignTables tables, ServerSettings settings, Mailbox mailbox)
{
    private const string OPEN = "open";
    private const string ACCEPTED = "accepted";

    [Handles(Routes.ALLIANCE_JOIN_REQUEST)]
    public object? Apply(Request request)
    {
        int id = request.Body.Int("allianceid");
        string userId = request.Player.UserId;
        if (request.Player.AllianceId == id || AllianceRecords.Find(request.Data, id) is not { IsPrivate: not 0 })
            return null;

        int added = request.Data.Change(
            "insert or ignore into join_request (alliance_id, userid, created, entry) values (@id, @userId, @Now, @OPEN)",
            new { id, userId, request.Now, OPEN });
        if (added > 0)
            AllianceLog.Add(request.Data, id, request.Now, "join_request", request.Player.Name, userId);
        return null;
    }

    /// <summary>Officers may accept, only the leader may decline.</summary>
    [Handles(Routes.ALLIANCE_REPLY_TO_REQUEST)]
    public object Reply(Request request)
    {
        Player player = request.Player;
        string userId = request.Body.Text("userid");
        bool accept = request.Body.Flag("accept");
        Player? asking = PlayerStore.Load(request.Data, userId);
        if (player.AllianceId is not { } id || asking == null || player.AllianceRank < (accept ? AllianceRank.OFFICER : AllianceRank.LEADER))
            return new { userInOtherAlliance = false, otherUserName = asking?.Name ?? "" };

        bool elsewhere = asking.AllianceId != null;
        bool taken = accept && !elsewhere;
        // The request stays open until there is room.
        if (taken && CountMembersAndAccepted(request.Data, id) >= settings.GetMemberCap(tables))
            return new { userInOtherAlliance = false, otherUserName = asking.Name };

        string change = taken ? "update join_request set entry = @ACCEPTED" : "delete from join_request";
        int answered = request.Data.Change(
            change + " where alliance_id = @id and userid = @userId and entry = @OPEN", new { id, userId, OPEN, ACCEPTED });
        if (answered > 0)
        {
            AllianceLog.MarkAnswered(request.Data, id, userId);
            AllianceLog.Add(request.Data, id, request.Now, accept ? "user accepted" : "user rejected", player.Name, userId, asking.Name);
            if (taken)
                SendWelcome(request, id, userId);
        }

        return new { userInOtherAlliance = elsewhere, otherUserName = asking.Name };
    }

    /// <summary>
    /// Adds a player to the alliance that accepted them, unless they have joined another; returns true if they were added.
    /// </summary>
    public static bool Settle(Transaction data, Player player, long now, int memberCap)
    {
        int? id = data.First<int?>(
            "select alliance_id from join_request where userid = @UserId and entry = @ACCEPTED order by id desc", new { player.UserId, ACCEPTED });
        if (id == null || player.AllianceId == null && AllianceRecords.CountMembers(data, id.Value) >= memberCap)
            return false;

        data.Change("delete from join_request where userid = @UserId", new { player.UserId });
        if (player.AllianceId != null)
            return false;

        (player.AllianceId, player.AllianceRank, player.AllianceJoined) = (id, AllianceRank.SOLDIER, now);
        AllianceLog.Add(data, id.Value, now, "user joined", player.Name);
        return true;
    }

    private static int CountMembersAndAccepted(Transaction data, int id) => AllianceRecords.CountMembers(data, id)
        + data.First<int>("select count(*) from join_request where alliance_id = @id and entry = @ACCEPTED", new { id, ACCEPTED });

    private void SendWelcome(Request request, int id, string userId)
    {
        string name = AllianceRecords.Find(request.Data, id)!.Name;
        mailbox.Send(request.Data, userId, new Letter(name, "Text_Mail_Accepted_Body"), request.Now, settings.MailDays);
    }
}
