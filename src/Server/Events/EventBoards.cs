/*
 * Builds the leaderboards of an event for the client and works out which place and reward a player
 * holds on them. Players are ranked by the database, page by page, while alliances are all read
 * and numbered in memory, so each kind has its own methods for the list and for the own row.
 * Places count from 0, and a row without a rank carries UNRANKED instead. FindOwn and FindReward
 * serve the classes that report, pay or mail rewards; they take the instance from the caller,
 * while the lists look it up through GetInstance.
 */
namespace Ironvale.Server;

/// <summary>Ranks players and alliances by the points of a track.</summary>
internal sealed class EventBoards(DesignTables tables, EventScores scores)
{
    private const int UNRANKED = -1;

    /// <summary>The index on the scores holds this order.</summary>
    private const string PLAYERS = """
        select s.userid as Id, s.points, s.updated, a.name, p.level, p.faction - 1 as Faction,
            case p.faction when 1 then p.tier0 else p.tier1 end as Tier,
            coalesce(l.id, 0) as AllianceId, p.alliance_rank as AllianceRank, coalesce(l.name, '') as AllianceName, coalesce(l.banner, 0) as Banner
        from event_score s join account a using (userid) join player p using (userid) left join alliance l on l.id = p.alliance_id
        where s.instance = @instance and s.track = @track and s.points > 0
        """;

    /// <summary>
    /// Ties go to the lower alliance id, and ListAlliances turns this order into places. The inner
    /// join leaves out contributions whose alliance has no row.
    /// </summary>
    private const string ALLIANCES = """
        select l.id as AllianceId, l.name, l.banner, l.faction, sum(c.points) as Points
        from event_contribution c join alliance l on l.id = c.alliance_id
        where c.instance = @instance and c.track = @track group by c.alliance_id order by Points desc, l.id
        """;

    /// <summary>
    /// Returns the first page of the instance's solo and alliance boards, keyed by board ID, with
    /// the player's own entry in each. Boards of another type are left out.
    /// </summary>
    [Handles(Routes.LEADERBOARD_GET_ALL_EVENT_LEADERBOARDS)]
    public GetAllLeaderboardsResponse<LeaderboardUserRecord, LeaderboardAllianceRecord> ListAll(Request request, GetAllEventLeaderboardsRequest body)
    {
        LeaderboardComponent[] boards = tables.LeaderboardComponents.ByEventInstanceID(body.eventInstanceID);
        return new GetAllLeaderboardsResponse<LeaderboardUserRecord, LeaderboardAllianceRecord>
        {
            soloLeaderboards = boards.Where(board => board.LeaderboardType == LeaderboardType.Solo)
                .ToDictionary(board => board.ID, board => DescribePlayers(request, board, 0)),
            allianceLeaderboards = boards.Where(board => board.LeaderboardType == LeaderboardType.Alliance)
                .ToDictionary(board => board.ID, board => DescribeAlliances(request, board, 0)),
        };
    }

    [Handles(Routes.LEADERBOARD_GET_EVENT_LEADERBOARD)]
    public BaseServerResponse List(Request request, GetEventLeaderboardRequest body)
    {
        scores.GetRunning(request.Now);
        if (!tables.LeaderboardComponents.TryGet(body.leaderboardID, out LeaderboardComponent? board))
            return new GetUserEventLeaderboardResponse<LeaderboardPlace> { eventLeaderboard = [], localUserEntry = new LeaderboardPlace { Rank = UNRANKED } };

        // A negative index would give negative places, since DescribePlayers numbers its rows from
        // start.
        int start = Math.Max(0, body.startIndex);
        return board.LeaderboardType == LeaderboardType.Alliance ? DescribeAlliances(request, board, start) : DescribePlayers(request, board, start);
    }

    /// <summary>The row of the player or their alliance.</summary>
    public static BoardRow FindOwn(Transaction data, Player player, LeaderboardComponent board, string instance) =>
        board.LeaderboardType == LeaderboardType.Alliance
            ? FindOwnAlliance(data, player, ListAlliances(data, board, instance))
            : FindOwnPlayer(data, player, board, instance);

    /// <summary>Whoever joins an alliance after the track has ended has no part in its reward.</summary>
    public bool CanEarn(Player player, LeaderboardComponent board, string instance) =>
        board.LeaderboardType == LeaderboardType.Solo
        || tables.ProgressionComponents.Get(board.ProgressionComponentID) is { } track
        && player.AllianceJoined <= UnixTime.ToSeconds(tables.Calendar.GetStart(instance)) + track.EndSeconds;

    /// <summary>The reward for the player's present rank, whether or not it has been paid.</summary>
    public LeaderboardReward? FindReward(Transaction data, Player player, LeaderboardComponent board, string instance) =>
        CanEarn(player, board, instance)
        && FindOwn(data, player, board, instance) is { Place: >= 0 } own && own.Points >= board.MinContribution
            ? tables.LeaderboardRewards.GetRewardForRank(board.ID, own.Place, CountRows(data, board, instance))
            : null;

    /// <summary>
    /// Finds the row with the same query as the list, so a player without points has none and is
    /// unranked, then counts the rows ahead of it. With 50 points, one rival at 80 and two who
    /// reached 50 earlier, the place is 1 + 2 = 3, the fourth rank.
    /// </summary>
    private static BoardRow FindOwnPlayer(Transaction data, Player player, LeaderboardComponent board, string instance)
    {
        var values = new { instance, track = board.ProgressionComponentID, player.UserId };
        if (data.First<BoardRow>(PLAYERS + " and s.userid = @UserId", values) is not { } own)
            return DescribeUnranked(data, player);

        // The tie rule must match the order by in DescribePlayers: equal points go to the earlier
        // update, then to the lower userid. If the two differed, a player's own entry would show
        // another place than their row in the list.
        int better = data.First<int>(
            """
            select (select count(*) from event_score where instance = @instance and track = @track and points > @Points)
                + (select count(*) from event_score
                    where instance = @instance and track = @track and points = @Points and (updated, userid) < (@Updated, @UserId))
            """,
            new { values.instance, values.track, values.UserId, own.Points, own.Updated });
        return own with { Place = better };
    }

    /// <summary>
    /// Starts from the alliance's row, or a blank one if there is none, and fills in the player.
    /// Faction is lowered by one as in PLAYERS, so both sources use the same numbering.
    /// </summary>
    private static BoardRow DescribeUnranked(Transaction data, Player player)
    {
        BoardRow? alliance = data.First<BoardRow>(
            "select id as AllianceId, name as AllianceName from alliance where id = @AllianceId", new { player.AllianceId });
        return (alliance ?? new BoardRow()) with
        {
            Id = player.UserId, Name = player.Name, Level = player.Level, Faction = (int)player.Faction - 1, Place = UNRANKED,
        };
    }

    /// <summary>
    /// Needs the complete ranking, not a page of it, because an alliance that isn't found in the
    /// list is reported as unranked.
    /// </summary>
    private static BoardRow FindOwnAlliance(Transaction data, Player player, BoardRow[] ranked) =>
        ranked.FirstOrDefault(row => row.AllianceId == player.AllianceId)
        ?? (data.First<BoardRow>(
            "select id as AllianceId, name, banner, faction from alliance where id = @AllianceId", new { player.AllianceId })
            ?? new BoardRow()) with { Place = UNRANKED };

    /// <summary>
    /// The position in the query's order becomes the place: the alliance with the most points gets
    /// 0.
    /// </summary>
    private static BoardRow[] ListAlliances(Transaction data, LeaderboardComponent board, string instance) =>
        [.. data.All<BoardRow>(ALLIANCES, new { instance, track = board.ProgressionComponentID }).Select((row, i) => row with { Place = i })];

    /// <summary>
    /// The filters repeat those of the two ranking queries, so that the total, which FindReward
    /// passes to GetRewardForRank, counts by the same rule as the places.
    /// </summary>
    private static int CountRows(Transaction data, LeaderboardComponent board, string instance) => data.First<int>(
        board.LeaderboardType == LeaderboardType.Alliance
            ? """
                select count(distinct c.alliance_id) from event_contribution c join alliance l on l.id = c.alliance_id
                where c.instance = @instance and c.track = @track
                """
            : "select count(*) from event_score where instance = @instance and track = @track and points > 0",
        new { instance, track = board.ProgressionComponentID });

    private GetAllianceEventLeaderboardResponse<LeaderboardAllianceRecord> DescribeAlliances(Request request, LeaderboardComponent board, int start)
    {
        BoardRow[] ranked = ListAlliances(request.Data, board, GetInstance(board));
        return new GetAllianceEventLeaderboardResponse<LeaderboardAllianceRecord>
        {
            success = true,
            eventLeaderboard = [.. ranked.Skip(start).Take(LeaderboardRecord.PAGE).Select(row => row.DescribeAlliance())],
            localAllianceEntry = FindOwnAlliance(request.Data, request.Player, ranked).DescribeAlliance(),
            entriesCount = ranked.Length,
        };
    }

    /// <summary>
    /// Only one page is read, so a row's place is its index on the page plus start: the third row
    /// of a page from 50 gets 52. The own entry and the total need separate queries.
    /// </summary>
    private GetUserEventLeaderboardResponse<LeaderboardUserRecord> DescribePlayers(Request request, LeaderboardComponent board, int start)
    {
        string instance = GetInstance(board);
        IEnumerable<BoardRow> page = request.Data.All<BoardRow>(
            PLAYERS + " order by s.points desc, s.updated, s.userid limit @PAGE offset @start",
            new { instance, track = board.ProgressionComponentID, LeaderboardRecord.PAGE, start });
        return new GetUserEventLeaderboardResponse<LeaderboardUserRecord>
        {
            success = true,
            eventLeaderboard = [.. page.Select((row, i) => (row with { Place = start + i }).DescribePlayer())],
            localUserEntry = FindOwnPlayer(request.Data, request.Player, board, instance).DescribePlayer(),
            entriesCount = CountRows(request.Data, board, instance),
        };
    }

    /// <summary>
    /// Finds the instance through the board's track and that track's event; a missing track or
    /// event gives an empty string instead of an exception.
    /// </summary>
    private string GetInstance(LeaderboardComponent board) =>
        tables.Events.Get(tables.ProgressionComponents.Get(board.ProgressionComponentID)?.EventID ?? "")?.InstanceID ?? "";
}
