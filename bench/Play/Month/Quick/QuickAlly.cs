/*
 * Plays the alliance's part of a visit through the desk: from a certain headquarters level on it
 * joins if needed, lets the allies act, donates, and finally requests a card. The player is looked
 * at anew between the steps, because the requests change him.
 */
namespace Ironvale.Bench.Play;

/// <summary>Joins an alliance, gives away cards that the squad doesn't need, and asks for those that it does.</summary>
internal sealed class QuickAlly(Desk desk)
{
    private const int JOINING_HEADQUARTERS = 3;

    public void Visit()
    {
        if (desk.Look().Headquarters < JOINING_HEADQUARTERS)
            return;
        if (desk.Player.AllianceId == null)
            Join();
        desk.MeetAllies();
        Give();
        // Asks for the favourite with the lowest level; without favourites MinBy gives null and
        // nothing is sent.
        if (desk.Look().Favourites.MinBy(static card => card.m_Level) is { } wanted)
            desk.Send(Routes.ALLIANCE_START_DONATION, new StartDonationRequest { coreid = wanted.m_Name });
    }

    private void Join()
    {
        var found = desk.Send<AllianceSearchResponse>(Routes.ALLIANCE_SEARCH, new SearchAllianceRequest { language = Languages.ANY });
        // Tries one alliance after the other, as a join may fail; only a set AllianceId shows that
        // it worked.
        foreach (AllianceSearchInfo alliance in found.list!.Where(static alliance => alliance.visibility == 0))
        {
            desk.Send(Routes.ALLIANCE_JOIN_PUBLIC_ALLIANCE, new JoinAllianceRequest { allianceid = alliance.id });
            if (desk.Player.AllianceId != null)
                return;
        }
    }

    private void Give()
    {
        HashSet<string> kept = [.. desk.Look().Favourites.Select(static card => card.m_Name)];
        foreach (AllianceDonationRequest asked in desk.Send<AllianceLogResponse>(Routes.ALLIANCE_GET_LOG).donations!.donations!)
        {
            // The condition does the work: it donates until the server reports the request as
            // full. For a kept card the first half is false, so nothing is sent.
            while (!kept.Contains(asked.coreid)
                && !desk.Send<AllianceDonationResponse>(Routes.ALLIANCE_DONATE, new DonateRequest { donationid = asked.id }).full)
            {
            }
        }
    }
}
