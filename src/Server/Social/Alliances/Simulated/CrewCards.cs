/*
 * Brings the alliance's card donations up to the present each time its crew is advanced. Unfilled
 * requests first receive the gifts whose time has come, then full requests of simulated members
 * are set to close soon, and last a simulated member may open a new request. Gift times are
 * computed again from a seeded chance and the number of gifts so far, while the time of the next
 * request is kept in the agenda.
 */
using static Ironvale.Server.Durations;

namespace Ironvale.Server;

/// <summary>The simulated members' card requests and gifts.</summary>
internal sealed class CrewCards(DesignTables tables, Donations donations, Phrasebook phrasebook, WorldSeed seed)
{
    private const int MOST_REQUESTS = 3;

    /// <summary>A simulated member's full request stays listed for this long, so that its last donor sees it filled.</summary>
    private const int SHOWN_FULL = 2 * MINUTE;

    public void Advance(Crew crew)
    {
        if (crew.Simulated.Length == 0)
            return;
        foreach (Donation request in Donation.ListUnfilled(crew.Data, crew.Alliance.Id))
            Fill(crew, request);

        Donation[] listed = [.. Donation.ListOpen(crew.Data, crew.Alliance.Id, crew.Now).Where(request => SimulatedPlayer.Has(request.UserId))];
        // The check against Closes makes this happen once: a request already cut short is not
        // extended by later runs.
        foreach (Donation full in listed.Where(request => request.IsFull && request.Closes > crew.Now + SHOWN_FULL))
            full.Close(crew.Data, crew.Now + SHOWN_FULL);
        // All is also true for an empty list, so an alliance with nothing listed asks at once,
        // whatever NextRequest says.
        if (listed.Length < MOST_REQUESTS && (crew.Agenda.NextRequest <= crew.Now || listed.All(request => request.IsFull)))
            Ask(crew, listed);
    }

    /// <summary>
    /// The times of all gifts follow from the request's id, so those of an absence are simply due. Simulated members are slow to help
    /// each other, which leaves room for players.
    /// </summary>
    private void Fill(Crew crew, Donation request)
    {
        bool isSimulated = SimulatedPlayer.Has(request.UserId);
        (int least, int most) = isSimulated ? (20 * MINUTE, 40 * MINUTE) : (5 * MINUTE, 15 * MINUTE);
        Chance chance = seed.Get(crew.Data)["gift"][request.Id];
        int given = request.ReadGifts().Where(gift => SimulatedPlayer.Has(gift.Key)).Sum(gift => gift.Value);
        // Adds up the delays of the gifts already made and of the next one. With two given to a
        // player's request, three delays of 5 to 15 minutes put the third gift 15 to 45 minutes
        // after its creation.
        long at = request.Created + Enumerable.Range(0, given + 1).Sum(gift => chance[gift].Between(least, most));
        while (!request.IsFull && at <= Math.Min(crew.Now, request.Closes) && FindDonor(crew, request) is { } donor)
        {
            request.AddGift(crew.Data, donor.UserId);
            if (!isSimulated)
                donations.Deliver(crew.Data, crew.Load(request.UserId), request, crew.Now);
            else if (request.IsFull)
                request.Close(crew.Data, at + SHOWN_FULL);
            // Continues with the same delay that a later run would add up for this gift, so the
            // schedule doesn't depend on how often this runs.
            at += chance[++given].Between(least, most);
        }
    }

    private Crew.Member? FindDonor(Crew crew, Donation request)
    {
        Dictionary<string, int> gifts = request.ReadGifts();
        Rarity rarity = tables.GetCardDataByName(request.Card)?.m_Rarity ?? Rarity.Legendary;
        // A member without limits drops out here, because a comparison with null is false.
        return Crew.Pick(crew.Simulated.Where(member =>
            member.UserId != request.UserId && gifts.GetValueOrDefault(member.UserId) < GetLimits(member)?.GetDonate(rarity)));
    }

    /// <summary>Members mostly ask for what the visiting player can give.</summary>
    private void Ask(Crew crew, Donation[] listed)
    {
        bool wasAwaited = crew.Agenda.NextRequest > crew.Now - MINUTE;
        // Set before the returns below, so that an attempt without an asker or a card also moves
        // the time on. A request overdue by a minute or more is followed by another after 2 to 10
        // minutes instead of 30 to 90.
        crew.Agenda.NextRequest = crew.Now + (wasAwaited ? Dice.Shared.Next(30 * MINUTE, 90 * MINUTE) : Dice.Shared.Next(2 * MINUTE, 10 * MINUTE));
        if (Crew.Pick(crew.Simulated.ExceptBy(listed.Select(request => request.UserId), member => member.UserId)) is not { } asker
            || GetLimits(asker) is not { } limits)
            return;

        // The lowest draw wins. A card that the visitor can spare has its draw cut to a twentieth,
        // so 0.8 becomes 0.04 and beats another card's 0.5.
        SquadData? card = TypicalPlayer.GetCards(tables, crew.Faction, SimulatedPlayer.GetHqLevel(asker.Trophies))
            .Where(card => limits.GetRequest(card.m_Rarity) > 0 && listed.All(request => request.Card != card.m_Name))
            .MinBy(card => Dice.Shared.NextDouble() * (crew.Visitor.Belongings.Cards.GetValueOrDefault(card.m_Name)?.Spare > 0 ? 0.05 : 1));
        if (card == null)
            return;
        Donation.Open(crew.Data, crew.Alliance.Id, asker.UserId, card, limits, crew.Now);
        crew.NoteSeen(asker.UserId, crew.Now);
        if (wasAwaited && !crew.IsNight(crew.Now))
            crew.Agenda.Add(new Cue(crew.Now + Dice.Shared.Next(10, 40), Topic.Request, phrasebook.GetName(crew, card), asker.UserId));
    }

    private AllianceDonationLimits? GetLimits(Crew.Member member) => tables.AllianceDonations.Get(tables.PvpRanks.GetTierAfter(1, member.Trophies));
}
