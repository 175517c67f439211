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

    /// <summary>Returns the rank of the player or their alliance, negative if unranked, and the number of ranked entries.</summary>
    public (int Place, long Points, int Total) FindOwn(Request request, LeaderboardComponent board)
    {
        BoardRow? own = FindOwnRow(request, board);
        int total = request.Data.First<int>($"select count(*) from ({GetQuery(board)})", GetValues(board));
        return (own?.Place ?? UNRANKED, own?.Points ?? 0, total);
    }

    private static string GetQuery(LeaderboardComponent board) => board.LeaderboardType == LeaderboardType.Alliance ? ALLIANCES : PLAYERS;

    private object GetValues(LeaderboardComponent board, int start = 0, string own = "")
    {
        ProgressionComponent? track = tables.ProgressionComponents.Get(board.ProgressionComponentID);
        return new { instance = tables.Events.Get(track?.EventID ?? "")?.InstanceID, track = track?.ID, PAGE, start, own };
    }

    private BoardRow? FindOwnRow(Request request, LeaderboardComponent board)
    {
        string own = board.LeaderboardType == LeaderboardType.Alliance ? $"{request.Player.AllianceId}" : request.Player.UserId;
        return request.Data.First<BoardRow>($"select * from ({GetQuery(board)}) where Id = @own", GetValues(board, own: own));
    }

    private object Describe(Request request, LeaderboardComponent board, int start)
    {
        bool isAlliance = board.LeaderboardType == LeaderboardType.Alliance;
        Func<BoardRow, object> describe = isAlliance ? static row => row.DescribeAlliance() : static row => row.DescribePlayer();
        BoardRow? ownRow = FindOwnRow(request, board);
        object own = ownRow == null ? new { rank = UNRANKED } : describe(ownRow);
        return new
        {
            success = true,
            eventLeaderboard = request.Data.All<BoardRow>(
                GetQuery(board) + " order by place limit @PAGE offset @start", GetValues(board, start)).ToArray().Select(describe),
            localUserEntry = isAlliance ? null : own,
            localAllianceEntry = isAlliance ? own : null,
            entriesCount = FindOwn(request, board).Total,
        };
    }
}
