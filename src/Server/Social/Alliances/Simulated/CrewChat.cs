using static Ironvale.Server.Durations;

namespace Ironvale.Server;

/// <summary>Writes the simulated members' lines: small talk by day, and whatever a player's actions have cued.</summary>
internal sealed class CrewChat(DesignTables tables, Phrasebook phrasebook, Hub hub)
{
    private const int SHORTEST_PAUSE = 5 * MINUTE, LONGEST_PAUSE = 15 * MINUTE - 10;
    private const int BETWEEN_LINES = 2;
    private const int MOST_HISTORY = 40, LONGEST_HISTORY = 2 * DAY;

    /// <summary>A line that is overdue by more than this was written while no real member was online, and is backdated.</summary>
    private const int LIVE = MINUTE;

    public void Advance(Crew crew)
    {
        Agenda agenda = crew.Agenda;
        Cue[] due = [.. agenda.Cues.Where(cue => cue.At <= crew.Now).Concat(PlanTalk(crew)).OrderBy(cue => cue.At).TakeLast(MOST_HISTORY)];
        agenda.Cues.RemoveAll(cue => cue.At <= crew.Now);
        foreach (Cue cue in due)
        {
            long last = StoredMessages.LastToken(crew.Data, Channels.Alliance(crew.Alliance.Id)) / TimeSpan.TicksPerSecond;

            // One second more, because tokens also have fractions. A last line in the future means that the clock was set back.
            long at = Math.Max(cue.At < crew.Now - LIVE ? cue.At : crew.Now, last > crew.Now ? 0 : last + BETWEEN_LINES + 1);
            if (at > crew.Now)
                agenda.Add(cue with { At = at });
            else
                Write(crew, cue with { At = at });
        }
    }

    /// <summary>Members talk less while no player is there.</summary>
    private List<Cue> PlanTalk(Crew crew)
    {
        List<Cue> cues = [];
        long at = Math.Clamp(crew.Agenda.NextTalk, crew.Now - LONGEST_HISTORY, crew.Now + LONGEST_PAUSE);
        for (; at <= crew.Now; at += Dice.Shared.Next(SHORTEST_PAUSE + 10, LONGEST_PAUSE) * (at < crew.Now - 3 * LONGEST_PAUSE ? 3 : 1))
        {
            if (!crew.IsNight(at) && Crew.Pick(crew.Simulated.Where(member => member.Joined <= at)) is { } speaker)
                cues.Add(new Cue(at, Topic.Talk, Speaker: speaker.UserId));
        }

        crew.Agenda.NextTalk = at;
        return cues;
    }

    private void Write(Crew crew, Cue cue)
    {
        if (Crew.Pick(crew.Simulated.Where(member => cue.Speaker == null || member.UserId == cue.Speaker)) is not { } speaker)
            return;
        if (cue.Topic == Topic.Talk)
        {
            crew.Agenda.RepliesInARow = 0;
            SquadData? card = Crew.Pick(TypicalPlayer.GetCards(tables, crew.Faction, SimulatedPlayer.GetHqLevel(speaker.Trophies)));
            cue = cue with { Argument = card == null ? "" : phrasebook.GetName(crew, card) };
        }

        if (phrasebook.Word(crew, cue) is not { } line)
            return;
        hub.Send(crew.Data, Channels.Alliance(crew.Alliance.Id), Chat.Line(speaker.UserId, speaker.Name, line), store: true, cue.At);
        crew.NoteSeen(speaker.UserId, cue.At);
    }
}
