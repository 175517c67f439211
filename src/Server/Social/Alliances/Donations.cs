/*
 * Lets members ask their alliance for copies of a card and give each other spare ones. Each
 * handler reads the open requests of the player's own alliance, so ids from elsewhere find
 * nothing. CanGive decides both which requests show up in the log and whether a gift goes through.
 * Give then records the gift on the request before Transfer takes the card, rewards the donor and
 * either delivers the copy or, for a simulated player, notes it in the alliance's agenda.
 */
namespace Ironvale.Server;

/// <summary>Handles card requests and donations between alliance members.</summary>
internal sealed class Donations(DesignTables tables, TaskBook tasks, EventScores events, Hub hub)
{
    [Handles(Routes.ALLIANCE_GET_LOG)]
    public AllianceLogResponse GetLog(Request request)
    {
        // Comes before the alliance check, so it also counts for players without an alliance.
        tasks.Note(request, AchievableType.OpenAlliance);
        if (request.Player.AllianceId is not { } id)
            return new AllianceLogResponse { logs = [], donations = Summarize(request.Data, request.Player, [], request.Now) };

        Donation[] open = ReadOpen(request, id);
        // Counted once and passed to CanGive, which would otherwise repeat the query for each open
        // request.
        int gifts = Donation.CountGifts(request.Data, request.Player.UserId, request.Now);
        // Only requests that this player could give to right now become log lines; the donations
        // field below holds all open ones.
        IEnumerable<Messages.AllianceLog> asked = open.Where(row => CanGive(request, row, gifts))
            .Select(row => AllianceLog.Describe(row.Id, "donation_request", "", row.UserId, "", request.Now - row.Created));
        return new AllianceLogResponse
        {
            logs = [.. AllianceLog.List(request.Data, id, request.Now), .. asked],
            donations = Summarize(request.Data, request.Player, open, request.Now),
        };
    }

    [Handles(Routes.ALLIANCE_GET_DONATIONS)]
    public DonationLogResponse List(Request request)
    {
        Donation[] open = request.Player.AllianceId is { } id ? ReadOpen(request, id) : [];
        return new DonationLogResponse { donations = Array.ConvertAll(open, row => DescribeStatus(row, request.Now)) };
    }

    /// <summary>A request stays listed until it expires, even when full, and blocks a new one until then.</summary>
    [Handles(Routes.ALLIANCE_START_DONATION)]
    public BaseServerResponse? RequestCards(Request request, StartDonationRequest body)
    {
        Player player = request.Player;
        // Counts from the time of joining. A setting of 24 allows the first request 24 * HOUR
        // after it, and a missing setting means no wait.
        long wait = (tables.AllianceSettings.Get("Alliance_CardRequestCooldown_Hours")?.m_Value ?? 0) * Durations.HOUR;
        // The id must be tested first, as later conditions use it. The player also needs to own
        // the card already, and the limits for their tier must allow at least one copy at its
        // rarity. The answer is null whether the request was refused or opened.
        if (player.AllianceId is not { } id
            || AllianceRecords.Find(request.Data, id)!.Faction != Factions.FactionToInt(player.Faction)
            || request.Now < player.AllianceJoined + wait
            || ReadOpen(request, id).Any(row => row.UserId == player.UserId)
            || !player.Belongings.Cards.ContainsKey(body.coreid)
            || tables.GetCardDataByName(body.coreid) is not { } data
            || tables.AllianceDonations.Get(player.Played.Tier) is not { } limits
            || limits.GetRequest(data.m_Rarity) <= 0)
            return null;

        Donation.Open(request.Data, id, player.UserId, data, limits, request.Now);
        return null;
    }

    /// <summary>If a donation is refused, "full" makes the client restore its card.</summary>
    [Handles(Routes.ALLIANCE_DONATE)]
    public AllianceDonationResponse Give(Request request, DonateRequest body)
    {
        Player player = request.Player;
        // An expired request or one of another alliance leaves row null, which leads to a refusal
        // with zero counts below.
        Donation? row = player.AllianceId is { } alliance ? ReadOpen(request, alliance).FirstOrDefault(open => open.Id == body.donationid) : null;
        int own = row?.ReadGifts().GetValueOrDefault(player.UserId) ?? 0;
        bool given = row != null && CanGive(request, row, Donation.CountGifts(request.Data, player.UserId, request.Now));
        if (given)
        {
            // The count was read before the gift, so it is raised by hand to match what AddGift
            // stores.
            own++;
            // Has to precede Transfer, which may send the asking player a summary of this same row
            // with the new total.
            row!.AddGift(request.Data, player.UserId);
            Transfer(request, row);
        }

        // Here received is the donor's own number of cards for this request, not the total from
        // all donors as in Describe.
        return new AllianceDonationResponse
        {
            donationid = body.donationid,
            full = !given,
            maxRequests = row?.Max ?? 0,
            received = own,
            cur = player.Wallet.Amounts,
        };
    }

    /// <summary>Hands one donated card to the player who asked for it.</summary>
    public void Deliver(Transaction data, Player asking, Donation row, long now)
    {
        // The gift must already be recorded with AddGift, since this only hands over the copy and
        // reports the row as it stands. The asking player has to be the one named in the row,
        // whose channel gets the message.
        Loot.AddCards(tables, asking, row.Card, 1);
        PlayerStore.Save(data, asking);
        hub.Send(data, Channels.User(row.UserId), Envelope.Of("alliance-donation", Summarize(data, asking, [row], now)));
    }

    private static Donation[] ReadOpen(Request request, int alliance) => Donation.ListOpen(request.Data, alliance, request.Now);

    /// <summary>
    /// Written from the given player's view: amounts holds what they gave to each request, which is
    /// 0 for requests without a gift from them.
    /// </summary>
    private static AllianceDonationLogs Summarize(Transaction data, Player player, Donation[] rows, long now) => new()
    {
        my24hrDonations = Donation.CountGifts(data, player.UserId, now),
        donations = Array.ConvertAll(rows, row => Describe(row, now)),
        amounts = Array.ConvertAll(rows, row => new AllianceDonationAmount { id = row.Id, amount = row.ReadGifts().GetValueOrDefault(player.UserId) }),
    };

    private static AllianceDonationRequest Describe(Donation row, long now) => new()
    {
        id = row.Id,
        userid = row.UserId,
        coreid = row.Card,
        maxRequests = row.Max,
        received = row.Received,
        elapsedTime = now - row.Created,
    };

    /// <summary>
    /// Carries the same values as Describe, but in another response type that spells the card's
    /// field core_id.
    /// </summary>
    private static DonationStatus DescribeStatus(Donation row, long now) => new()
    {
        id = row.Id,
        userid = row.UserId,
        core_id = row.Card,
        maxRequests = row.Max,
        received = row.Received,
        elapsedTime = now - row.Created,
    };

    /// <summary>Whether the player's limits, cards and side and the request itself allow a gift.</summary>
    /// <param name="gifts">The cards that the player has given in the last day.</param>
    private bool CanGive(Request request, Donation row, int gifts)
    {
        Player player = request.Player;
        // The limits follow the giver's tier, not the asking player's. Both are strict: with a
        // limit of 2 per request, a player who gave 1 may give again and one who gave 2 may not.
        // The alliance lookup at the end requires that the player has an alliance, which callers
        // establish by reading its requests.
        return row.UserId != player.UserId
            && !row.IsFull
            && tables.GetCardDataByName(row.Card) is { } card
            && tables.AllianceDonations.Get(player.Played.Tier) is { } limits
            && row.ReadGifts().GetValueOrDefault(player.UserId) < limits.GetDonate(card.m_Rarity)
            && gifts < limits.m_DailyDonationLimit
            && player.Belongings.Cards.TryGetValue(row.Card, out Card? own)
            && own.Spare > 0
            && AllianceRecords.Find(request.Data, player.AllianceId!.Value)!.Faction == Factions.FactionToInt(player.Faction);
    }

    /// <summary>
    /// Relies on CanGive having just succeeded: that is why the card and the limits can't be null
    /// here and Spare can't fall below zero.
    /// </summary>
    private void Transfer(Request request, Donation row)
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
        // The task above is given the card's faction, the event score the donor's.
        events.Note(request, AchievableType.CardsDonatedFaction, player.Faction.ToString());

        // Simulated players get no card, only a planned thanks. A real one is loaded separately,
        // which can't produce a second copy of the donor because CanGive rejects one's own
        // requests.
        if (SimulatedPlayer.Has(row.UserId))
            Agenda.Change(request.Data, player.AllianceId!.Value, agenda => agenda.NoteGift(row.UserId, player.Name, request.Now));
        else
            Deliver(request.Data, PlayerStore.Load(request.Data, row.UserId)!, row, request.Now);
    }
}
