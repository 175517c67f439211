/*
 * Carries out a player's requests to found, edit, view, join or leave an alliance. Create and
 * Update check everything before they take payment, and write only afterwards. Create and Join
 * both finish through Enter, which hands the membership to Arrivals and notes the task, and Join
 * goes through Leave first. ReadColumns prepares the values for both the insert and the update. A
 * refused request still gets an ordinary response, with no alliance or with the details unchanged.
 */
namespace Ironvale.Server;

/// <summary>Handles creating, viewing, joining and leaving alliances.</summary>
internal sealed class Alliances(
    DesignTables tables, ServerSettings settings, Arrivals arrivals, Departures departures, AllianceLife life, TaskBook tasks)
{
    private const int SHORTEST_NAME = 3;
    private const int LONGEST_NAME = 20;
    private const int LONGEST_DESCRIPTION = 150;
    private const string FORBIDDEN = "/\"\\";

    /// <summary>Returns id 0 and charges nothing if the alliance cannot be created.</summary>
    [Handles(Routes.ALLIANCE_CREATE)]
    public AllianceCreateResponse Create(Request request, CreateAllianceRequest body)
    {
        // Trimmed first, so that the length check and the stored name ignore spaces at the ends.
        string name = body.name.Trim();
        // The 0 passed to IsNameFree means that there is no alliance of one's own to leave out of
        // the comparison.
        bool allowed = request.Player.AllianceId == null
            && body.faction is 0 or 1
            && HasKnownBannerAndLanguage(body.banner, body.language)
            && IsNameFree(request.Data, name, 0)
            && IsAllowed(ReadDescription(body), 0, LONGEST_DESCRIPTION);
        // Payment is tried last, so a request that fails a check costs nothing, and a player who
        // can't pay founds nothing.
        if (!allowed || !Payment.Take(tables, request.Player, "alliance founded", false, (CurrencyType.HardCurrency, tables.GetAllianceCreateCost())))
            return new AllianceCreateResponse { achievables = tasks.Describe(request) };

        int id = (int)request.Data.Insert(
            """
            insert into alliance (name, folded_name, faction, private, min_trophies, language, banner, description, created)
            values (@name, @folded, @faction, @hidden, @trophies, @language, @banner, @description, @now)
            """,
            ReadColumns(body, name, body.faction, body.language, request.Now));
        // Needs the id from the insert. The response is built after this, so its rank is queried
        // with the founder's arrival already handled.
        Enter(request, id, AllianceRank.LEADER);
        life.Advance(request, id);
        return new AllianceCreateResponse
        {
            id = id,
            info = AllianceRecords.DescribeInfo(request.Data, AllianceRecords.Find(request.Data, id)!),
            achievables = tasks.Describe(request),
        };
    }

    /// <summary>Lets officers edit an alliance's details. Only a new name has a price, and one that is refused doesn't stop the rest.</summary>
    [Handles(Routes.ALLIANCE_UPDATE_INFO)]
    public AllianceUpdateResponse Update(Request request, AllianceUpdateRequest body)
    {
        Player player = request.Player;
        // The player may have been removed a moment ago.
        if (player.AllianceId is not { } id)
            return new AllianceUpdateResponse();

        AllianceRecords.Alliance alliance = AllianceRecords.Find(request.Data, id)!;
        string wished = body.newname?.Trim() ?? "";
        string description = ReadDescription(body);
        // A missing faction or language keeps the current one. The banner, visibility and trophy
        // minimum have no such fallback, and a missing description counts as empty.
        int faction = body.faction ?? alliance.Faction;
        int language = body.language ?? alliance.Language;
        int price = tables.GetAllianceRenameCost();
        // Decides about everything but the name. If it is false, nothing is written or charged.
        bool changed = player.AllianceRank >= AllianceRank.OFFICER
            && faction is 0 or 1
            && HasKnownBannerAndLanguage(body.banner, language)
            && IsAllowed(description, 0, LONGEST_DESCRIPTION);
        // The order matters, because Payment.Take charges as soon as it is reached. Sending the
        // current name again is free, while changing only its case, as from "iron" to "Iron",
        // counts as a paid renaming.
        bool renamed = changed && wished.Length > 0 && wished != alliance.Name
            && IsNameFree(request.Data, wished, id)
            && Payment.Take(tables, player, "alliance renamed", false, (CurrencyType.HardCurrency, price));
        if (changed)
        {
            if (renamed)
                AllianceLog.Add(request.Data, id, request.Now, "name changed", player.Name, wished);
            // Compares with the record read before the update, so an unchanged description leaves
            // no entry.
            if (description != alliance.Description)
                AllianceLog.Add(request.Data, id, request.Now, "description changed", player.Name, description);
            // Writes the current name back if the new one was refused, so the other details are
            // still saved.
            request.Data.Change(
                """
                update alliance set name = @name, folded_name = @folded, faction = @faction, private = @hidden, min_trophies = @trophies,
                    language = @language, banner = @banner, description = @description
                where id = @id
                """,
                ReadColumns(body, renamed ? wished : alliance.Name, faction, language, request.Now, id));
        }

        // The alliance is read again, since the record loaded above holds the old values.
        return new AllianceUpdateResponse
        {
            cost = renamed ? price : 0,
            allianceInfo = AllianceRecords.DescribeInfo(request.Data, AllianceRecords.Find(request.Data, id)!),
        };
    }

    [Handles(Routes.ALLIANCE_GET_ALLIANCE_INFO)]
    public AllianceInfoResponse GetInfo(Request request, GetAllianceInfoRequest body) =>
        AllianceRecords.Describe(request.Data, body.allianceid, request.Now);

    /// <summary>
    /// Returns no info if the alliance has closed, filled up or ended since the player saw it. The limit may be exceeded slightly, because
    /// the client has already checked for space.
    /// </summary>
    [Handles(Routes.ALLIANCE_JOIN_PUBLIC_ALLIANCE)]
    public AllianceJoinResponse Join(Request request, JoinAllianceRequest body)
    {
        int id = body.allianceid;
        // Counted before the checks because a refusal reports the number as well.
        int members = AllianceRecords.CountMembers(request.Data, id);
        bool isMember = request.Player.AllianceId == id;
        // A member passes even if the alliance is private or full, and just gets its details
        // again. For others, a cap of 50 with a JoinOverCap of 2 lets a player in at 51 members
        // and refuses at 52.
        if (AllianceRecords.Find(request.Data, id) is not { } alliance
            || !isMember && (alliance.IsPrivate != 0 || members >= settings.GetMemberCap(tables) + settings.JoinOverCap))
            return new AllianceJoinResponse { achievables = tasks.Describe(request), numMembers = members };

        if (!isMember)
        {
            // Ends the old membership only once the new alliance has passed the checks, so a
            // refused player stays where they were.
            Leave(request);
            life.Advance(request, id);
            Agenda.Change(request.Data, id, agenda => agenda.NoteJoin(request.Player.Name, request.Now));
            // Counted again because Leave and Advance have run since the first count. The 1 is the
            // player, who enters on the next line: 12 others give 13.
            members = AllianceRecords.CountMembers(request.Data, id) + 1;
            Enter(request, id, AllianceRank.SOLDIER);
        }

        return new AllianceJoinResponse
        {
            info = AllianceRecords.DescribeInfo(request.Data, alliance),
            achievables = tasks.Describe(request),
            numMembers = members,
        };
    }

    /// <summary>
    /// Join calls this directly, even for a player without an alliance, so Departures.Leave has to
    /// cope with that.
    /// </summary>
    [Handles(Routes.ALLIANCE_LEAVE_ALLIANCE)]
    public BaseServerResponse? Leave(Request request)
    {
        departures.Leave(request.Data, request.Player, request.Now);
        return null;
    }

    /// <summary>
    /// Checks nothing itself; the caller must have done so and must have ended an earlier
    /// membership.
    /// </summary>
    private void Enter(Request request, int id, int rank)
    {
        arrivals.Enter(request.Data, request.Player, id, rank, request.Now);
        tasks.Note(request, AchievableType.AllianceJoin);
    }

    /// <summary>
    /// Serves two statements: the insert doesn't use id, and the update doesn't use now. Any
    /// nonzero visibility is stored as private, and a negative trophy minimum becomes 0.
    /// </summary>
    private static object ReadColumns(AllianceDetails details, string name, int faction, int language, long now, int id = 0) => new
    {
        id,
        name,
        faction,
        folded = name.ToLowerInvariant(),
        hidden = details.visibility != 0,
        trophies = Math.Max(0, details.pvpTier),
        language,
        details.banner,
        description = ReadDescription(details),
        now,
    };

    private static string ReadDescription(AllianceDetails details) => details.description?.Trim() ?? "";

    /// <summary>The other members' clients use both as indexes.</summary>
    private static bool HasKnownBannerAndLanguage(int banner, int language) =>
        (uint)banner < AllianceBanners.COUNT && (uint)language < Languages.Codes.Count;

    /// <summary>
    /// Names that differ only in case count as the same, so the folding here must stay as in
    /// ReadColumns. The own id is left out, or an alliance could not change the case of its name.
    /// The query runs only for names that pass the cheaper checks.
    /// </summary>
    private bool IsNameFree(Transaction data, string name, int own) =>
        IsAllowed(name, SHORTEST_NAME, LONGEST_NAME)
        && !name.Any(PlayerNameRules.IsInvisible)
        && data.First<int>(
            "select count(*) from alliance where folded_name = @folded and id <> @own", new { folded = name.ToLowerInvariant(), own }) == 0;

    /// <summary>
    /// Both limits are inclusive and count UTF-16 units, so some symbols take two. Line breaks are
    /// control characters, which keeps descriptions to a single line.
    /// </summary>
    private bool IsAllowed(string text, int shortest, int longest) =>
        text.Length >= shortest && text.Length <= longest
        && text.AsSpan().IndexOfAny(FORBIDDEN) < 0
        && !text.Any(char.IsControl)
        && !tables.BannedWords.ContainsBannedWord(text);
}
