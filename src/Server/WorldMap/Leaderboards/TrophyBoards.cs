/*
 * Answers requests for pages of the trophy leaderboards, limited to the faction of the requesting
 * player. The three player boards share List and differ only in the condition that they add to
 * PLAYERS. That text serves both the page and the total, so the two cover the same players.
 * Alliances have their own query, which sums up the trophies of their members.
 */
namespace Ironvale.Server;

/// <summary>Ranks the players and alliances of one faction by trophies.</summary>
internal sealed class TrophyBoards
{
    /// <summary>{0} is an additional filter condition.</summary>
    private const string PLAYERS = """
        from player p join account a using (userid) left join alliance l on l.id = p.alliance_id
        where a.last_seen > 0 {0}
        """;

    /// <summary>
    /// Side 0 reads trophies0 and tier0, the other side trophies1 and tier1. The aliases match the
    /// properties of BoardRow. Players without an alliance have nulls from the left join, which
    /// become 0 or an empty name.
    /// </summary>
    private const string COLUMNS = """
        select a.userid as Id, a.name, @side as Faction, p.level, case @side when 0 then p.trophies0 else p.trophies1 end as Points,
            case @side when 0 then p.tier0 else p.tier1 end as Tier,
            coalesce(l.id, 0) as AllianceId, p.alliance_rank as AllianceRank, coalesce(l.name, '') as AllianceName, coalesce(l.banner, 0) as Banner
        """;

    [Handles(Routes.LEADERBOARD_GET_USER_TROPHY_LEADERBOARD)]
    public GetUserTrophyLeaderboardResponse<LeaderboardUserRecord> ListAll(Request request, GetTrophyLeaderboardRequest body) =>
        List(request, body, "");

    /// <summary>
    /// The tier is that of the requesting player on the side being played; the request's body
    /// doesn't choose it.
    /// </summary>
    [Handles(Routes.LEADERBOARD_GET_USER_TROPHY_LEADERBOARD_BY_PVP_TIER)]
    public GetUserTrophyLeaderboardResponse<LeaderboardUserRecord> ListTier(Request request, GetTrophyLeaderboardRequest body) =>
        List(request, body, "and case @side when 0 then p.tier0 else p.tier1 end = @tier");

    /// <summary>
    /// Real players must be in the requester's own region, simulated ones in the region that
    /// StandIn returns for it.
    /// </summary>
    [Handles(Routes.LEADERBOARD_GET_USER_TROPHY_LEADERBOARD_BY_REGION)]
    public GetUserTrophyLeaderboardResponse<LeaderboardUserRecord> ListRegion(Request request, GetTrophyLeaderboardRequest body) =>
        List(request, body, "and a.region = case a.simulated when 1 then @neighbours else @region end");

    [Handles(Routes.LEADERBOARD_GET_ALLIANCE_TROPHY_LEADERBOARD)]
    public GetAllianceTrophyLeaderboardResponse<LeaderboardAllianceRecord> ListAlliances(Request request, GetTrophyLeaderboardRequest body)
    {
        // A negative index counts as 0, so that places never fall below zero.
        int start = Math.Max(0, body.startIndex);
        int side = Factions.FactionToInt(request.Player.Faction);
        // The id settles ties between alliances with equal points; without it, an alliance could
        // show up on two pages or on none.
        IEnumerable<BoardRow> page = request.Data.All<BoardRow>(
            """
            select l.id as AllianceId, l.name, l.faction, l.banner, sum(case l.faction when 0 then p.trophies0 else p.trophies1 end) as Points
            from alliance l join player p on p.alliance_id = l.id where l.faction = @side
            group by l.id order by Points desc, l.id limit @PAGE offset @start
            """,
            new { side, LeaderboardRecord.PAGE, start });
        return new GetAllianceTrophyLeaderboardResponse<LeaderboardAllianceRecord>
        {
            trophyLeaderboard = [.. page.Select((row, i) => (row with { Place = start + i }).DescribeAlliance())],
            entriesCount = request.Data.First<int>("select count(*) from alliance where faction = @side", new { side }),
        };
    }

    private static GetUserTrophyLeaderboardResponse<LeaderboardUserRecord> List(Request request, GetTrophyLeaderboardRequest body, string limit)
    {
        // This inserts SQL text, so the condition must stay a constant from the methods above,
        // with its values passed as parameters. It begins with "and" because PLAYERS already has a
        // where clause.
        string players = string.Format(PLAYERS, limit);
        int start = Math.Max(0, body.startIndex);
        int side = Factions.FactionToInt(request.Player.Faction);
        string region = request.Data.First<string>("select region from account where userid = @UserId", new { request.Player.UserId })!;
        // Shared by all player boards and by both queries, so it also holds values that some of
        // them don't mention.
        var values = new { side, tier = request.Player.Played.Tier, region, neighbours = Region.StandIn(region).Code, LeaderboardRecord.PAGE, start };
        // Among equal points the older account leads, and the userid makes the order unambiguous
        // across pages.
        IEnumerable<BoardRow> page = request.Data.All<BoardRow>(
            $"{COLUMNS} {players} order by Points desc, a.created, a.userid limit @PAGE offset @start", values);
        // Places continue across pages: with a start of 50, the third row gets place 52.
        return new GetUserTrophyLeaderboardResponse<LeaderboardUserRecord>
        {
            trophyLeaderboard = [.. page.Select((row, i) => (row with { Place = start + i }).DescribePlayer())],
            entriesCount = request.Data.First<int>("select count(*) " + players, values),
        };
    }
}
