/*
 * Reads alliances and their members from the database and shapes them for the client. Describe
 * builds the full record with its member list, while DescribeInfo covers only the alliance itself
 * and is shared with the handlers in Alliances. Ranks and member counts are worked out by query on
 * each call, so they follow changes made earlier in the same transaction. The alliance's faction
 * decides which of a member's two trophy counts and tiers is shown.
 */
namespace Ironvale.Server;

/// <summary>Loads alliances and builds their records for the login and the alliance screens.</summary>
internal static class AllianceRecords
{
    /// <summary>The columns of an <see cref="Alliance"/>.</summary>
    public const string COLUMNS =
        "id, name, faction, private as IsPrivate, min_trophies as MinTrophies, language, banner, description";

    /// <summary>
    /// The aliases have to match the properties of Member. Experience is read from each side's
    /// JSON, with 0 where it has none.
    /// </summary>
    private const string MEMBERS = """
        select a.userid, a.name, a.last_seen as LastSeen, p.level, p.trophies0, p.trophies1, p.tier0, p.tier1,
            p.alliance_rank as Rank, p.alliance_joined as Joined,
            coalesce(json_extract(p.side0, '$.Exp'), 0) as Exp0, coalesce(json_extract(p.side1, '$.Exp'), 0) as Exp1
        from player p join account a using (userid) where p.alliance_id = @id
        """;

    public static Alliance? Find(Transaction data, int id) =>
        data.First<Alliance>($"select {COLUMNS} from alliance where id = @id", new { id });

    /// <summary>Empty for a player without an alliance.</summary>
    public static string FindName(Transaction data, int? id) => id is { } known && Find(data, known) is { } alliance ? alliance.Name : "";

    public static int CountMembers(Transaction data, int id) =>
        data.First<int>("select count(*) from player where alliance_id = @id", new { id });

    /// <summary>The response record of one alliance; "allianceFound" is false for an unknown id.</summary>
    public static AllianceInfoResponse Describe(Transaction data, int id, long now)
    {
        if (Find(data, id) is not { } alliance)
            return new AllianceInfoResponse { success = true };

        // Members come strongest first, judged by the trophies of the alliance's faction and not
        // by the faction they are playing now.
        return new AllianceInfoResponse
        {
            success = true,
            allianceFound = true,
            allianceInfo = DescribeInfo(data, alliance),
            memberInfo =
            [
                .. data.All<Member>(MEMBERS, new { id })
                    .OrderByDescending(member => member.Trophies(alliance.Faction))
                    .Select(member => Describe(member, alliance.Faction, now)),
            ],
        };
    }

    /// <summary>
    /// Two fields carry something other than their names suggest: visible is nonzero for a private
    /// alliance, and pvpTier is the least number of trophies. The rank costs a query over the whole
    /// faction. It counts the alliances with a strictly greater total, so totals of 900, 700 and
    /// 700 give ranks 0, 1 and 1, and an alliance without members is ranked as if it had 0.
    /// </summary>
    public static AllianceInfo DescribeInfo(Transaction data, Alliance alliance) => new()
    {
        id = alliance.Id,
        name = alliance.Name,
        visible = alliance.IsPrivate,
        language = alliance.Language,
        faction = alliance.Faction,
        pvpTier = alliance.MinTrophies,
        banner = alliance.Banner,
        description = alliance.Description,
        rank = FindRank(data, alliance),
    };

    /// <summary>
    /// Times are sent as the time elapsed until now, so the client needn't compare clocks.
    /// </summary>
    private static AllianceMemberInfo Describe(Member member, int faction, long now) => new()
    {
        userid = member.UserId,
        username = member.Name,
        numTrophies = member.Trophies(faction),
        pvpTier = faction == 0 ? member.Tier0 : member.Tier1,
        exp = member.Exp0,
        exp1 = member.Exp1,
        level = member.Level,
        rank = member.Rank,
        elapsedTimeSinceLogin = now - member.LastSeen,
        elapsedTimeSinceJoin = now - member.Joined,
    };

    /// <summary>The zero-based rank among the faction's alliances, by total member trophies.</summary>
    private static int FindRank(Transaction data, Alliance alliance) => data.First<int>(
        """
        with total as (
            select a.id, sum(case a.faction when 0 then p.trophies0 else p.trophies1 end) as trophies
            from alliance a join player p on p.alliance_id = a.id where a.faction = @Faction group by a.id)
        select count(*) from total
        where trophies > coalesce((select trophies from total where id = @Id), 0)
        """,
        new { alliance.Faction, alliance.Id });

    /// <summary>
    /// Filled by name from COLUMNS, and extended by AllianceSearch with a member count. It doesn't
    /// follow later updates, so a handler that changes the row has to call Find again.
    /// </summary>
    internal class Alliance
    {
        public int Id { get; init; }
        public string Name { get; init; } = "";
        public int Faction { get; init; }
        public int IsPrivate { get; init; }
        public int MinTrophies { get; init; }
        public int Language { get; init; }
        public int Banner { get; init; }
        public string Description { get; init; } = "";
    }

    private sealed class Member
    {
        public string UserId { get; init; } = "";
        public string Name { get; init; } = "";
        public long LastSeen { get; init; }
        public int Level { get; init; }
        public int Trophies0 { get; init; }
        public int Trophies1 { get; init; }
        public int Tier0 { get; init; }
        public int Tier1 { get; init; }
        public int Rank { get; init; }
        public long Joined { get; init; }
        public int Exp0 { get; init; }
        public int Exp1 { get; init; }

        /// <summary>
        /// Faction 0 reads the first count and other values the second, as the SQL in FindRank
        /// does; the two must agree.
        /// </summary>
        public int Trophies(int faction) => faction == 0 ? Trophies0 : Trophies1;
    }
}
