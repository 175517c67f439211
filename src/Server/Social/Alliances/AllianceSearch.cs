namespace Ironvale.Server;

/// <summary>Finds alliances of the active faction.</summary>
internal sealed class AllianceSearch
{
    private const string SELECT = $"""
        select * from (
            select {AllianceRecords.COLUMNS}, folded_name, (select count(*) from player p where p.alliance_id = alliance.id) as Members
            from alliance)
        """;

    /// <summary>Lists those that the player may join, fullest first.</summary>
    [Handles(Routes.ALLIANCE_SEARCH)]
    public object Search(Request request)
    {
        var values = new
        {
            side = Factions.FactionToInt(request.Player.Faction),
            trophies = request.Player.Played.Trophies,
            language = request.Body.Int("language"),
            Languages.ANY,
        };
        return new
        {
            list = request.Data.All<Row>(
                SELECT + " where faction = @side and MinTrophies <= @trophies and (@language = @ANY or language = @language) order by Members desc, id limit 50",
                values).Select(row => new
                {
                    id = row.Id,
                    faction = row.Faction,
                    pvpTier = row.MinTrophies,
                    banner = row.Banner,
                    visibility = row.IsPrivate,
                    memberCount = row.Members,
                    name = row.Name,
                    description = row.Description,
                }),
        };
    }

    /// <summary>The played faction comes first, because cards are exchanged only within it.</summary>
    [Handles(Routes.ALLIANCE_ADVANCED_SEARCH)]
    public object SearchByDetails(Request request)
    {
        Fields body = request.Body;
        var values = new
        {
            name = body.Text("name", "").ToLowerInvariant(),
            id = body.Int("id"),
            language = body.Int("language"),
            Languages.ANY,
            trophies = body.Int("minRank"),
            least = body.Int("minMembers"),
            most = body.Int("maxMembers"),
            side = Factions.FactionToInt(request.Player.Faction),
        };
        return new
        {
            list = request.Data.All<Row>(
                SELECT + """
                     where (@name = '' or instr(folded_name, @name) > 0) and (@id <= 0 or id = @id) and (@language = @ANY or language = @language)
                        and MinTrophies >= @trophies and Members between @least and @most
                    order by faction <> @side, Members desc, id limit 100
                    """,
                values).Select(row => new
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
                }),
        };
    }

    private sealed class Row : AllianceRecords.Alliance
    {
        public int Members { get; init; }
    }
}
