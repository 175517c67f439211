/*
 * Answers the simple and the detailed alliance search from one shared query. Search is limited to
 * the faction being played and to alliances whose trophy minimum the player reaches.
 * SearchByDetails covers both factions, filters by the request's criteria and uses the played
 * faction only for sorting.
 */
namespace Ironvale.Server;

/// <summary>Finds alliances of the active faction.</summary>
internal sealed class AllianceSearch
{
    /// <summary>
    /// The outer select lets both searches filter and sort by Members and MinTrophies, which exist
    /// only as aliases inside. COLUMNS lacks folded_name, so it is added here.
    /// </summary>
    private const string SELECT = $"""
        select * from (
            select {AllianceRecords.COLUMNS}, folded_name, (select count(*) from player p where p.alliance_id = alliance.id) as Members
            from alliance)
        """;

    /// <summary>Lists those that the player may join, fullest first.</summary>
    [Handles(Routes.ALLIANCE_SEARCH)]
    public AllianceSearchResponse Search(Request request, SearchAllianceRequest body)
    {
        // Private alliances are found too, marked by their visibility. The id breaks ties, which
        // keeps the order stable between searches.
        IEnumerable<Row> found = request.Data.All<Row>(
            SELECT + " where faction = @side and MinTrophies <= @trophies and (@language = @ANY or language = @language) order by Members desc, id limit 50",
            new
            {
                side = Factions.FactionToInt(request.Player.Faction),
                trophies = request.Player.Played.Trophies,
                body.language,
                Languages.ANY,
            });
        return new AllianceSearchResponse { list = [.. found.Select(Describe)] };
    }

    /// <summary>The played faction comes first, because cards are exchanged only within it.</summary>
    [Handles(Routes.ALLIANCE_ADVANCED_SEARCH)]
    public AllianceSearchResponse2 SearchByDetails(Request request, AdvancedSearchAllianceRequest body)
    {
        IEnumerable<Row> found = request.Data.All<Row>(
            SELECT + """
                 where (@name = '' or instr(folded_name, @name) > 0) and (@id <= 0 or id = @id) and (@language = @ANY or language = @language)
                    and MinTrophies >= @minRank and Members between @minMembers and @maxMembers
                order by faction <> @side, Members desc, id limit 100
                """,
            new
            {
                name = body.name?.ToLowerInvariant() ?? "",
                body.id,
                body.language,
                Languages.ANY,
                body.minRank,
                body.minMembers,
                body.maxMembers,
                side = Factions.FactionToInt(request.Player.Faction),
            });
        return new AllianceSearchResponse2 { list = [.. found.Select(DescribeDetails)] };
    }

    /// <summary>
    /// As in AllianceRecords, pvpTier is the trophy minimum and a nonzero visibility means private.
    /// </summary>
    private static AllianceSearchInfo Describe(Row row) => new()
    {
        id = row.Id,
        faction = row.Faction,
        pvpTier = row.MinTrophies,
        banner = row.Banner,
        visibility = row.IsPrivate,
        memberCount = row.Members,
        name = row.Name,
        description = row.Description,
    };

    private static AllianceSearchInfo2 DescribeDetails(Row row) => new()
    {
        id = row.Id,
        faction = row.Faction,
        visibility = row.IsPrivate,
        language = row.Language,
        pvpTier = row.MinTrophies,
        banner = row.Banner,
        num_members = row.Members,
        name = row.Name,
        description = row.Description,
    };

    private sealed class Row : AllianceRecords.Alliance
    {
        public int Members { get; init; }
    }
}
