using static Ironvale.Server.Durations;

namespace Ironvale.Server;

/// <summary>
/// Handles requests to join private alliances. A running client can't be notified of acceptance, so an accepted player becomes a member
/// at the next login.
/// </summary>
internal sealed class JoinRequests(DesignTables tables, ServerSettings settings, Arrivals arrivals, AllianceMail mail)
{
    private const string OPEN = "open";
    private const string ACCEPTED = "accepted";

    private const string TO_SIMULATED_LEADERS = """
        select r.id, r.alliance_id as AllianceId, r.userid, r.created, a.name as Leader
        from join_request r join player p on p.alliance_id = r.alliance_id and p.alliance_rank = @LEADER join account a on a.userid = p.userid
        where r.entry = @OPEN and a.simulated = 1
        """;

    [Handles(Routes.ALLIANCE_JOIN_REQUEST)]
    public BaseServerResponse? Apply(Request request, JoinPrivateAllianceRequest body)
    {
        // The alliance may have opened to all since the player saw it; their game waits for an answer all the same.
        if (request.Player.AllianceId != body.allianceid && AllianceRecords.Find(request.Data, body.allianceid) != null)
            Add(request.Data, request.Player, body.allianceid, request.Now);
        return null;
    }

    /// <summary>Officers may accept, only the leader may decline.</summary>
    [Handles(Routes.ALLIANCE_REPLY_TO_REQUEST)]
    public ReplyToJoinRequestResponse Reply(Request request, ReplyToJoinRequest body)
    {
        Player player = request.Player;
        Player? asking = PlayerStore.Load(request.Data, body.userid);
        int lowestRank = body.accept ? AllianceRank.OFFICER : AllianceRank.LEADER;
        if (player.AllianceId is not { } id || asking == null || player.AllianceRank < lowestRank)
            return new ReplyToJoinRequestResponse { otherUserName = asking?.Name ?? "" };

        // The request stays open until there is room.
        bool isFull = body.accept && asking.AllianceId == null && !HasRoom(request.Data, id);
        if (!isFull)
            Answer(request.Data, id, player.Name, asking, body.accept, request.Now);
        return new ReplyToJoinRequestResponse
        {
            userInOtherAlliance = asking.AllianceId is { } joined && joined != id, otherUserName = asking.Name, allianceFull = isFull,
        };
    }

    /// <summary>Simulated leaders answer within minutes and accept players with enough trophies while there is room.</summary>
    public void AnswerForSimulatedLeaders(Transaction data, long now)
    {
        foreach (Row row in data.All<Row>(TO_SIMULATED_LEADERS, new { AllianceRank.LEADER, OPEN }))
        {
            long at = row.Created + new Chance()[row.Id].Between(MINUTE, 5 * MINUTE - 10);
            if (at > now)
                continue;
            AllianceRecords.Alliance alliance = AllianceRecords.Find(data, row.AllianceId)!;
            Player asking = PlayerStore.Load(data, row.UserId)!;
            bool accept = asking.Sides[alliance.Faction].Trophies >= alliance.MinTrophies && HasRoom(data, alliance.Id);
            Answer(data, alliance.Id, row.Leader, asking, accept, at);
        }
    }

    public static void Add(Transaction data, Player player, int id, long now)
    {
        int added = data.Change(
            "insert or ignore into join_request (alliance_id, userid, created, entry) values (@id, @UserId, @now, @OPEN)",
            new { id, player.UserId, now, OPEN });
        if (added > 0)
            AllianceLog.Add(data, id, now, "join_request", player.Name, player.UserId);
    }

    /// <summary>The alliance that accepted the player last, if any.</summary>
    public static int? FindAccepted(Transaction data, Player player) => data.First<int?>(
        "select alliance_id from join_request where userid = @UserId and entry = @ACCEPTED order by id desc", new { player.UserId, ACCEPTED });

    public static IEnumerable<string> ListAccepted(Transaction data, int id) =>
        data.All<string>("select userid from join_request where alliance_id = @id and entry = @ACCEPTED", new { id, ACCEPTED });

    /// <summary>
    /// Adds a player to the alliance that accepted them, unless they have joined another; returns true if they were added.
    /// </summary>
    public bool Settle(Transaction data, Player player, long now)
    {
        if (player.AllianceId != null
            || FindAccepted(data, player) is not { } id
            || AllianceRecords.CountMembers(data, id) >= settings.GetMemberCap(tables))
            return false;

        Admit(data, player, id, now);
        Agenda.Change(data, id, agenda => agenda.NoteJoin(player.Name, now));
        return true;
    }

    public void Admit(Transaction data, Player player, int id, long now) => arrivals.Enter(data, player, id, AllianceRank.SOLDIER, now);

    private bool HasRoom(Transaction data, int id) =>
        AllianceRecords.CountMembers(data, id) + ListAccepted(data, id).Count() < settings.GetMemberCap(tables);

    private void Answer(Transaction data, int id, string officer, Player asking, bool accept, long now)
    {
        bool isFree = asking.AllianceId == null;
        string change = accept && isFree ? "update join_request set entry = @ACCEPTED, created = @now" : "delete from join_request";
        AllianceLog.MarkAnswered(data, id, asking.UserId);
        if (data.Change(change + " where alliance_id = @id and userid = @UserId and entry = @OPEN", new { id, asking.UserId, now, OPEN, ACCEPTED }) == 0)
            return;

        AllianceLog.Add(data, id, now, accept ? "user accepted" : "user rejected", officer, asking.UserId, asking.Name);
        if (isFree)
            mail.Send(data, asking.UserId, id, accept ? AllianceMail.ACCEPTED : AllianceMail.DECLINED, now);
    }

    private sealed class Row
    {
        public long Id { get; init; }
        public int AllianceId { get; init; }
        public string UserId { get; init; } = "";
        public long Created { get; init; }
        public string Leader { get; init; } = "";
    }
}
