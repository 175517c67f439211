/*
 * Moves an alliance's membership and leadership on with time. Advance admits accepted simulated
 * applicants, catches up on the arrivals that are due and then lets at most one idle member go,
 * with the next times of both kept in the agenda. AllianceLife has the leader checked before that.
 * The crew caches its member list, so each change of membership or rank is followed by
 * ForgetMembers; otherwise later steps would count seats and choose members from an outdated list.
 */
using static Ironvale.Server.Durations;

namespace Ironvale.Server;

/// <summary>Lets simulated members come and go, and replaces a leader who is gone or has been away for long.</summary>
internal sealed class CrewChanges(
    DesignTables tables, ServerSettings settings, JoinRequests joinRequests, Departures departures, AllianceMail mail, Hub hub)
{
    public const int FEWEST = 8;

    private const int MOST_APPLICANTS = 3;
    private const int LONGEST_ARRIVAL = HOUR, LONGEST_DEPARTURE = 5 * DAY;
    private const int LEADER_AWAY = 14 * DAY;

    /// <summary>The ten free players who are nearest to the visitor's trophies.</summary>
    private const string CANDIDATES = """
        select userid from (
            select userid, case @Faction when 0 then p.trophies0 else p.trophies1 end as trophies
            from player p join account a using (userid)
            where a.simulated = 1 and p.faction = @Faction + 1 and p.alliance_id is null and userid not in (select userid from join_request))
        where trophies >= @MinTrophies order by abs(trophies - @near) limit 10
        """;

    public void Advance(Crew crew)
    {
        Agenda agenda = crew.Agenda;
        AdmitAccepted(crew);
        // Zero means that nothing was scheduled yet, so the first arrival is rolled from now
        // rather than caught up from time zero. The cap keeps a time that lies far ahead, as after
        // the clock was set back, within an hour.
        long at = agenda.NextArrival == 0 ? crew.Now + RollArrival() : Math.Min(agenda.NextArrival, crew.Now + LONGEST_ARRIVAL);
        // A successful arrival counts the next delay from its own time, so an arrival three hours
        // overdue leads to four to seven in this run if seats and candidates last. A failed one
        // counts from now, which ends the loop.
        while (at <= crew.Now)
            at = (Recruit(crew, at) ? at : crew.Now) + RollArrival();
        agenda.NextArrival = at;

        // However long the absence was, one member leaves at most. A time of zero only gets
        // scheduled below.
        if (agenda.NextDeparture > 0 && agenda.NextDeparture <= crew.Now)
            DropLeastActive(crew);
        if (agenda.NextDeparture <= crew.Now)
            agenda.NextDeparture = crew.Now + Dice.Shared.Next(2 * DAY, LONGEST_DEPARTURE);
    }

    /// <summary>
    /// A real member who is still playing comes before any simulated one. There is no leader at all after an operator has reset their account.
    /// </summary>
    public void ReplaceAbsentLeader(Crew crew)
    {
        Crew.Member[] active = Array.FindAll(crew.Members, member => member.LastSeen > crew.Now - LEADER_AWAY || hub.Connected.Contains(member.UserId));
        Crew.Member? leader = crew.Members.FirstOrDefault(member => member.Rank == AllianceRank.LEADER);
        // A leader with LastSeen 0 stays. Otherwise the heir is the first active member by real
        // before simulated, then by highest rank, then by earliest joining, so an active real
        // soldier comes before a simulated officer. Without any active member nothing changes.
        if (leader is { LastSeen: 0 } || active.Contains(leader)
            || active.OrderBy(member => member.IsSimulated).ThenByDescending(member => member.Rank).ThenBy(member => member.Joined)
                .FirstOrDefault() is not { } heir)
            return;

        if (leader != null)
            SetRank(leader, AllianceRank.OFFICER, AllianceMail.REPLACED);
        SetRank(heir, AllianceRank.LEADER, AllianceMail.LEADER);
        crew.ForgetMembers();

        void SetRank(Crew.Member member, int rank, string text)
        {
            // Load returns the visitor's own object if the visitor is concerned, so the new rank
            // isn't lost when that copy is saved later.
            Player player = crew.Load(member.UserId);
            player.AllianceRank = rank;
            PlayerStore.Save(crew.Data, player);
            hub.Send(crew.Data, Channels.User(member.UserId), Envelope.Of("alliance-rank-change", rank));
            mail.Send(crew.Data, member.UserId, crew.Alliance.Id, text, crew.Now);
        }
    }

    private static int RollArrival() => Dice.Shared.Next(LONGEST_ARRIVAL / 2, LONGEST_ARRIVAL);

    /// <summary>
    /// The time may lie in the past when arrivals are caught up; the greeting is then dated from it
    /// too, and an arrival at night gets none.
    /// </summary>
    private void Admit(Crew crew, Player player, long at)
    {
        joinRequests.Admit(crew.Data, player, crew.Alliance.Id, at);
        PlayerStore.Save(crew.Data, player);
        crew.NoteSeen(player.UserId, at);
        if (!crew.IsNight(at))
            crew.Agenda.Add(new Cue(at + Dice.Shared.Next(10, 40), Topic.Arrival, Speaker: player.UserId));
        crew.ForgetMembers();
    }

    /// <summary>Real applicants become members at their next login; simulated ones don't wait for one.</summary>
    private void AdmitAccepted(Crew crew)
    {
        foreach (string userId in JoinRequests.ListAccepted(crew.Data, crew.Alliance.Id).Where(SimulatedPlayer.Has))
            Admit(crew, crew.Load(userId), crew.Now);
    }

    /// <summary>Returns false if no member is wanted or available. The last two seats are left to real players.</summary>
    private bool Recruit(Crew crew, long at)
    {
        AllianceRecords.Alliance alliance = crew.Alliance;
        int applicants = crew.Data.All<string>("select userid from join_request where alliance_id = @Id", new { alliance.Id }).Count(SimulatedPlayer.Has);
        // Pending simulated applicants count as if they had joined already, so that accepting them
        // all can't exceed the wanted size or take the last two seats. With a cap of 30,
        // recruiting stops at 28.
        if (applicants >= MOST_APPLICANTS
            || crew.Simulated.Length + applicants >= crew.Agenda.Size
            || crew.Members.Length + applicants >= settings.GetMemberCap(tables) - 2
            || Crew.Pick(crew.Data.All<string>(CANDIDATES, new { alliance.Faction, alliance.MinTrophies, near = crew.Visitor[crew.Faction].Trophies }))
                is not { } userId)
            return false;

        // Only a real leader of a private alliance gets to decide on the application. In other
        // cases the recruit joins immediately. Both count as an arrival.
        if (alliance.IsPrivate != 0 && crew.Members.Any(member => member is { IsSimulated: false, Rank: AllianceRank.LEADER }))
            JoinRequests.Add(crew.Data, crew.Load(userId), alliance.Id, at);
        else
            Admit(crew, crew.Load(userId), at);
        return true;
    }

    private void DropLeastActive(Crew crew)
    {
        // Only soldiers are candidates, so leaders and officers stay, and the simulated members
        // don't fall below FEWEST by this.
        if (crew.Simulated.Length <= FEWEST
            || crew.Simulated.Where(member => member.Rank == AllianceRank.SOLDIER).MinBy(member => member.LastSeen) is not { } idle)
            return;
        departures.Leave(crew.Data, crew.Load(idle.UserId), crew.Now);
        crew.ForgetMembers();
    }
}
