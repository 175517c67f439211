namespace Ironvale.Server;

/// <summary>Ranks players and alliances by the points of a track.</summary>
internal sealed class EventBoards(DesignTables tables, EventScores scores)
{
    private const int PAGE = 100;
    private const int UNRANKED = -1;

    private const string PLAYERS = """
        with board as (
            select userid, points, row_number() over (order by points desc, updated, userid) - 1 as place
            from event_score where instance = @instance and track = @track)
        select b.userid as Id, b.points, b.place, a.name, p.level, p.faction - 1 as Faction,
            case p.faction when 1 then p.tier0 else p.tier1 end as Tier,
            coalesce(l.id, 0) as AllianceId, p.alliance_rank as AllianceRank, coalesce(l.name, '') as AllianceName
        from board b join account a using (userid) join player p using (userid) left join alliance l on l.id = p.alliance_id
        """;

    private const string ALLIANCES = """
        with board as (
            select alliance_id, sum(points) as points, row_number() over (order by sum(points) desc, alliance_id) - 1 as place
            from event_contribution where instance = @instance and track = @track group by alliance_id)
        select cast(b.alliance_id as text) as Id, b.points, b.place, l.name, l.banner, l.faction, l.id as AllianceId
        from board b join alliance l on l.id = b.alliance_id
        """;

    [Handles(Routes.LEADERBOARD_GET_ALL_EVENT_LEADERBOARDS)]
    public object ListAll(Request request)
    {
        LeaderboardComponent[] boards = tables.LeaderboardComponents.ByEventInstanceID(request.Body.Text("eventInstanceID"));
        return new
        {
            soloLeaderboards = boards.Where(board => board.LeaderboardType == LeaderboardType.Solo)
                .ToDictionary(board => board.ID, board => Describe(request, board, 0)),
            allianceLeaderboards = boards.Where(board => board.LeaderboardType == LeaderboardType.Alliance)
                .ToDictionary(board => board.ID, board => Describe(request, board, 0)),
        };
    }

    [Handles(Routes.LEADERBOARD_GET_EVENT_LEADERBOARD)]
    public object List(Request request)
    {
        scores.GetRunning(request.Now);
        return tables.LeaderboardComponents.TryGet(request.Body.Text("leaderboardID"), out LeaderboardComponent? board)
            ? Describe(request, board, Math.Max(0, request.Body.Int("startIndex")))
            : new { success = true, eventLeaderboard = Array.Empty<object>(), localUserEntry = new { rank = UNRANKED }, entriesCount = 0 };
    }

    /// <summary>
    /// The row of the player or their alliance. Until the player has contributed the board's minimum it is unranked and holds their own
    /// points, so that the client offers no reward that the server would refuse.
    /// </summary>
    public static BoardRow FindOwn(Request request, LeaderboardComponent board, string instance)
    {
        Player player = request.Player;
        bool isAlliance = board.LeaderboardType == LeaderboardType.Alliance;
        long contribution = isAlliance
            ? EventScores.GetContribution(request.Data, instance, board.ProgressionComponentID, player)
            : EventScores.GetPoints(request.Data, instance, board.ProgressionComponentID, player.UserId);
        string own = isAlliance ? $"{player.AllianceId}" : player.UserId;
        if (contribution >= Math.Max(1, board.MinContribution)
            && request.Data.First<BoardRow>($"select * from ({GetQuery(board)}) where Id = @own", GetValues(board, instance, own: own)) is { } row)
            return row;

        BoardRow alliance = request.Data.First<BoardRow>(
            "select id as AllianceId, name, name as AllianceName, banner, faction from alliance where id = @AllianceId",
            new { player.AllianceId }) ?? new BoardRow();
        BoardRow unranked = alliance with { Place = UNRANKED, Points = contribution };
        return isAlliance ? unranked : unranked with { Id = own, Name = player.Name, Level = player.Level, Faction = (int)player.Faction - 1 };
    }

    /// <summary>The reward for the player's present rank, whether or not it has been paid.</summary>
    public LeaderboardReward? FindReward(Request request, LeaderboardComponent board, string instance) =>
        FindOwn(request, board, instance).Place is >= 0 and int place
            ? tables.LeaderboardRewards.GetRewardForRank(board.ID, place, CountRows(request, board, instance))
            : null;

    private static string GetQuery(LeaderboardComponent board) => board.LeaderboardType == LeaderboardType.Alliance ? ALLIANCES : PLAYERS;

    private static object GetValues(LeaderboardComponent board, string instance, int start = 0, string own = "") =>
        new { instance, track = board.ProgressionComponentID, PAGE, start, own };

    private static int CountRows(Request request, LeaderboardComponent board, string instance) =>
        request.Data.First<int>($"select count(*) from ({GetQuery(board)})", GetValues(board, instance));

    private object Describe(Request request, LeaderboardComponent board, int start)
    {
        bool isAlliance = board.LeaderboardType == LeaderboardType.Alliance;
        Func<BoardRow, object> describe = isAlliance ? static row => row.DescribeAlliance() : static row => row.DescribePlayer();
        string instance = tables.Events.Get(tables.ProgressionComponents.Get(board.ProgressionComponentID)?.EventID ?? "")?.InstanceID ?? "";
        object own = describe(FindOwn(request, board, instance));
        return new
        {
            success = true,
            eventLeaderboard = request.Data.All<BoardRow>(
                GetQuery(board) + " order by place limit @PAGE offset @start", GetValues(board, instance, start)).ToArray().Select(describe),
            localUserEntry = isAlliance ? null : own,
            localAllianceEntry = isAlliance ? own : null,
            entriesCount = CountRows(request, board, instance),
        };
    }
}
