/*
 * Manages the membership of alliances, which is held in three fields of the player: alliance, rank
 * and time of joining. Create and Join check everything first and then set those fields through
 * Enter; Leave clears them, saves the player and lets HandOn choose a leader or delete the empty
 * alliance. Leave also tells the remaining members through the alliance's channel.
 */
namespace Ironvale.Server;

/// <summary>Founds, shows, joins and leaves alliances.</summary>
internal sealed class Alliances(DesignTables tables, ServerSettings settings, AllianceRecords records, Hub hub)
{
    private const int SHORTEST_NAME = 3;
    private const int LONGEST_NAME = 20;
    private const int LONGEST_DESCRIPTION = 150;
    private const string FORBIDDEN = "/\"\\";
    private const string LEFT = "alliance-user-left";

    /// <summary>Answers with id 0, and charges nothing, when the alliance cannot be founded.</summary>
    [Answers("/alliance/create")]
    public object Create(Request request)
    {
        Fields body = request.Body;
        string name = body.Text("name");
        string description = body.Text("description", "");
        int faction = body.Int("faction");
        // Names are compared in lower case, so two that differ only in case count as the same.
        string folded = name.ToLowerInvariant();
        bool allowed = request.Player.AllianceId == null
            && faction is 0 or 1
            && IsAllowed(name, SHORTEST_NAME, LONGEST_NAME)
            && IsAllowed(description, 0, LONGEST_DESCRIPTION)
            && request.Data.First<int>("select count(*) from alliance where folded_name = @folded", new { folded }) == 0;
        // Without this setting founding costs nothing.
        int price = tables.AllianceSettings.Get("AllianceCreate_Cost")?.m_Value ?? 0;
        // The order matters: payment is attempted only after all checks have passed, so a rejected
        // name costs nothing.
        if (!allowed || !Payment.Take(tables, request.Player, "alliance founded", false, (CurrencyType.HardCurrency, price)))
            return new { id = 0, achievables = Records.NoNews };

        // Any visibility except 0 makes the alliance private, which Join refuses. A negative
        // trophy minimum is stored as 0.
        int id = (int)request.Data.Insert(
            """
            insert into alliance (name, folded_name, faction, private, min_trophies, language, banner, description, created)
            values (@name, @folded, @faction, @hidden, @trophies, @language, @banner, @description, @now)
            """,
            new
            {
                name, folded, faction, description,
                hidden = body.Int("visibility") != 0,
                trophies = Math.Max(0, body.Int("pvpTier")),
                language = body.Int("language"),
                banner = body.Int("banner"),
                now = request.Now,
            });
        Enter(request, id, AllianceRank.LEADER);
        return new { id, achievables = Records.NoNews };
    }

    [Answers("/alliance/getAllianceInfo")]
    public object GetInfo(Request request) => records.Describe(request.Data, request.Body.Int("allianceid"), request.Now);

    /// <summary>
    /// The client has already checked that there is room and believes it is in, so a few more than fit are taken.
    /// </summary>
    [Answers("/alliance/joinPublicAlliance")]
    public object Join(Request request)
    {
        int id = request.Body.Int("allianceid");
        if (AllianceRecords.Find(request.Data, id) is not { IsPrivate: 0 } alliance)
            throw new Refusal("not a public alliance");

        int members = AllianceRecords.CountMembers(request.Data, id);
        // A member who asks again changes nothing and just gets the current information.
        if (request.Player.AllianceId != id)
        {
            int most = tables.AllianceSettings.Get("AllianceMembers_Max")?.m_Value ?? settings.AllianceMembers;
            // With 50 places and 5 extra, the 55th member still gets in and the 56th is refused.
            if (members >= most + settings.JoinOverCap)
                throw new Refusal("the alliance is full");
            // Comes after the checks, so a refusal leaves the player in his old alliance. Leaving
            // also costs him his alliance currency.
            if (request.Player.AllianceId != null)
                Leave(request);
            Enter(request, id, AllianceRank.SOLDIER);
            // The members were counted before Enter, so the newcomer is added by hand.
            members++;
        }

        return new { info = records.DescribeInfo(request.Data, alliance), achievables = Records.NoNews, numMembers = members };
    }

    [Answers("/alliance/leaveAlliance")]
    public object? Leave(Request request)
    {
        Player player = request.Player;
        // Leaving without an alliance is no error and sends no notice.
        if (player.AllianceId is not { } id)
            return null;

        (player.AllianceId, player.AllianceRank, player.AllianceJoined) = (null, 0, 0);
        // Takes the whole balance, since the currency does not outlast the membership.
        player.Wallet.Change(FactionCurrency.AllianceCurrency, -player.Wallet[FactionCurrency.AllianceCurrency], "alliance left");
        // HandOn works on the player table, so the departure must be stored first; otherwise the
        // leaver could be picked as leader and keep the alliance alive.
        PlayerStore.Save(request.Data, player);
        HandOn(request.Data, id);
        hub.Unsubscribe(request.Data, player.UserId, Channels.Alliance(id));
        hub.Send(request.Data, Channels.Alliance(id), Envelope.Of(LEFT, player.UserId));
        return null;
    }

    /// <summary>An alliance without a leader gets the highest and longest member; one without members ends.</summary>
    private static void HandOn(Transaction data, int id)
    {
        // Among equal ranks the earliest to join wins. Without members the inner query yields
        // null, and no row changes.
        data.Change(
            """
            update player set alliance_rank = @LEADER where userid = (
                select userid from player where alliance_id = @id order by alliance_rank desc, alliance_joined limit 1)
            """,
            new { id, AllianceRank.LEADER });
        if (AllianceRecords.CountMembers(data, id) == 0)
            data.Change("delete from alliance where id = @id", new { id });
    }

    /// <summary>
    /// Changes only the player object; unlike Leave, it does not save.
    /// </summary>
    private static void Enter(Request request, int id, int rank) =>
        (request.Player.AllianceId, request.Player.AllianceRank, request.Player.AllianceJoined) = (id, rank, request.Now);

    /// <summary>
    /// Blanks at either end are rejected, not trimmed. An empty description passes because its
    /// shortest length is 0.
    /// </summary>
    private bool IsAllowed(string text, int shortest, int longest) =>
        text.Length >= shortest && text.Length <= longest
        && text.Trim() == text
        && text.AsSpan().IndexOfAny(FORBIDDEN) < 0
        && !text.Any(char.IsControl)
        && !tables.BannedWords.ContainsBannedWord(text);
}
