using System.Text.Json;

namespace Ironvale.Server;

/// <summary>Handles card requests and donations between alliance members.</summary>
internal sealed class Donations(DesignTables tables, TaskBook tasks, EventScores events, Hub hub)
{
    private const long HOUR = 3600;
    private const string SELECT = "select id, userid, card, max, received, created, gifts from donation";

    [Handles(Routes.ALLIANCE_GET_LOG)]
    public object GetLog(Request request)
    {
        tasks.Note(request, AchievableType.OpenAlliance);
        if (request.Player.AllianceId is not { } id)
            return new { logs = Array.Empty<object>(), donations = Summarize(request.Data, request.Player, [], request.Now) };

        Row[] open = ReadOpen(request, id);
        IEnumerable<object> asked = open.Where(row => row.UserId != request.Player.UserId)
            .Select(row => AllianceLog.Describe(row.Id, "donation_request", "", row.UserId, "", request.Now - row.Created));
        return new
        {
            logs = AllianceLog.List(request.Data, id, request.Now).Concat(asked),
            donations = Summarize(request.Data, request.Player, open, request.Now),
        };
    }

    [Handles(Routes.ALLIANCE_GET_DONATIONS)]
    public object List(Request request) => new
    {
        donations = (request.Player.AllianceId is { } id ? ReadOpen(request, id) : []).Select(row => new
        {
            id = row.Id,
            userid = row.UserId,
            core_id = row.Card,
            maxRequests = row.Max,
            received = row.Received,
            elapsedTime = request.Now - row.Created,
        }),
    };

    /// <summary>A request stays listed until it expires, even when full, and blocks a new one until then.</summary>
    [Handles(Routes.ALLIANCE_START_DONATION)]
    public object? RequestCards(Request request)
    {
        Player player = request.Player;
        string card = request.Body.Text("coreid");
        long wait = (tables.AllianceSettings.Get("Alliance_CardRequestCooldown_Hours")?.m_Value ?? 0) * HOUR;
        if (player.AllianceId is not { } id
            || AllianceRecords.Find(request.Data, id)!.Faction != Factions.FactionToInt(player.Faction)
            || request.Now < player.AllianceJoined + wait
            || ReadOpen(request, id).Any(row => row.UserId == player.UserId)
            || !player.Belongings.Cards.ContainsKey(card)
            || tables.GetCardDataByName(card) is not { } data
            || tables.AllianceDonations.Get(player.Played.Tier) is not { } limits
            || limits.GetRequest(data.m_Rarity) <= 0)
            return null;

        request.Data.Insert(
            "insert into donation (alliance_id, userid, card, max, created, closes) values (@id, @UserId, @card, @max, @Now, @closes)",
            new { id, player.UserId, card, max = limits.GetRequest(data.m_Rarity), request.Now, closes = request.Now + limits.m_RequestCooldownHrs * HOUR });
        return null;
    }

    /// <summary>If a donation is refused, "full" makes the client restore its card.</summary>
    [Handles(Routes.ALLIANCE_DONATE)]
    public object Give(Request request)
    {
        Player player = request.Player;
        long id = request.Body.Long("donationid");
        Row? row = player.AllianceId is { } alliance ? ReadOpen(request, alliance).FirstOrDefault(open => open.Id == id) : null;
        Dictionary<string, int> gifts = row?.ReadGifts() ?? [];
        int own = gifts.GetValueOrDefault(player.UserId);
        bool given = row != null && CanGive(request, row, own);
        if (given)
        {
            gifts[player.UserId] = ++own;
            row!.Received++;
            request.Data.Change(
                "update donation set received = @Received, gifts = @gifts where id = @Id", new { row.Received, gifts = JsonSerializer.Serialize(gifts), row.Id });
            Transfer(request, row);
        }

        return new { donationid = id, full = !given, maxRequests = row?.Max ?? 0, received = own };
    }

    private static Row[] ReadOpen(Request request, int alliance) =>
        [.. request.Data.All<Row>(SELECT + " where alliance_id = @alliance and closes > @Now order by id", new { alliance, request.Now })];

    /// <summary>The number of cards that a player donated in the last day.</summary>
    private static int CountGifts(Transaction data, string userId, long now) =>
        data.All<Row>(SELECT + " where created > @since and instr(gifts, @userId) > 0", new { since = now - 24 * HOUR, userId })
            .Sum(row => row.ReadGifts().GetValueOrDefault(userId));

    private static object Summarize(Transaction data, Player player, IEnumerable<Row> rows, long now) => new
    {
        my24hrDonations = CountGifts(data, player.UserId, now),
        donations = rows.Select(row => new
        {
            id = row.Id,
            userid = row.UserId,
            coreid = row.Card,
            maxRequests = row.Max,
            received = row.Received,
            elapsedTime = now - row.Created,
        }),
        amounts = rows.Select(row => new { id = row.Id, amount = row.ReadGifts().GetValueOrDefault(player.UserId) }),
    };

    private bool CanGive(Request request, Row row, int own)
    {
        Player player = request.Player;
        return row.UserId != player.UserId
            && row.Received < row.Max
            && AllianceRecords.Find(request.Data, player.AllianceId!.Value)!.Faction == Factions.FactionToInt(player.Faction)
            && tables.GetCardDataByName(row.Card) is { } card
            && tables.AllianceDonations.Get(player.Played.Tier) is { } limits
            && own < limits.GetDonate(card.m_Rarity)
            && CountGifts(request.Data, player.UserId, request.Now) < limits.m_DailyDonationLimit
            && player.Belongings.Cards.TryGetValue(row.Card, out Card? spare)
            && spare.Spare > 0;
    }

    private void Transfer(Request request, Row row)
    {
        Player player = request.Player;
        SquadData card = tables.GetCardDataByName(row.Card)!;
        AllianceDonationLimits limits = tables.AllianceDonations.Get(player.Played.Tier)!;
        player.Belongings.Cards[row.Card].Spare--;
        player.Played.Statistics.Donations++;
        Experience.Add(tables, player, limits.GetRewardPlayerXP(card.m_Rarity));
        player.Wallet.Change(FactionCurrency.AllianceCurrency, limits.GetRewardArdel(card.m_Rarity), "card given");
        tasks.Note(request, AchievableType.CardsDonated);
        tasks.Note(request, AchievableType.CardsDonatedFaction, faction: card.m_Faction);
        events.Note(request, AchievableType.CardsDonatedFaction, player.Faction.ToString());

        Player asking = PlayerStore.Load(request.Data, row.UserId)!;
        Loot.AddCards(tables, asking, row.Card, 1);
        PlayerStore.Save(request.Data, asking);
        hub.Send(request.Data, Channels.User(row.UserId), Envelope.Of("alliance-donation", Summarize(request.Data, asking, [row], request.Now)));
    }

    private sealed class Row
    {
        public int Id { get; init; }
        public string UserId { get; init; } = "";
        public string Card { get; init; } = "";
        public int Max { get; init; }
        public int Received { get; set; }
        public long Created { get; init; }
        public string Gifts { get; init; } = "{}";

        public Dictionary<string, int> ReadGifts() => JsonSerializer.Deserialize<Dictionary<string, int>>(Gifts)!;
    }
}
