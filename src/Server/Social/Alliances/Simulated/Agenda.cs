using System.Text.Json;
using static Ironvale.Server.Durations;

namespace Ironvale.Server;

/// <summary>What the simulated members of one alliance will do next, and what they have said lately.</summary>
internal sealed class Agenda
{
    private const int MOST_REPLIES = 5, MOST_CUES = 10;

    /// <summary>The number of simulated members that the alliance grows to; the default is for those that players found.</summary>
    public int Size { get; init; } = 15;

    public long NextTalk { get; set; }
    public long NextRequest { get; set; }
    public long NextArrival { get; set; }
    public long NextDeparture { get; set; }

    public List<Cue> Cues { get; init; } = [];

    /// <summary>When each text was last used, by its key.</summary>
    public Dictionary<string, long> Said { get; init; } = [];

    /// <summary>Reset when a new topic starts.</summary>
    public int RepliesInARow { get; set; }
    public long LastPlayerLine { get; set; }

    public static void Change(Transaction data, int id, Action<Agenda> change)
    {
        var agenda = JsonSerializer.Deserialize<Agenda>(data.First<string>("select agenda from alliance where id = @id", new { id })!)!;
        change(agenda);
        data.Change("update alliance set agenda = @text where id = @id and agenda <> @text", new { id, text = JsonSerializer.Serialize(agenda) });
    }

    /// <summary>A burst of lines gets one reply.</summary>
    public void NoteLine(string playerName, string line, long now)
    {
        Topic topic = line.AsSpan().ContainsAny("?？") ? Topic.Answer
            : now - LastPlayerLine > 4 * HOUR ? Topic.Greeting
            : Topic.Reply;
        LastPlayerLine = now;
        if (RepliesInARow >= MOST_REPLIES || Cues.Exists(cue => cue.Topic is Topic.Greeting or Topic.Answer or Topic.Reply))
            return;
        RepliesInARow++;
        Add(new Cue(now + Dice.Shared.Next(20, 110), topic, playerName));
    }

    public void NoteJoin(string playerName, long now) => Add(new Cue(now + Dice.Shared.Next(20, MINUTE), Topic.Welcome, playerName));

    /// <summary>Several cards for one request get one thanks.</summary>
    public void NoteGift(string receiverId, string donorName, long now)
    {
        if (!Cues.Exists(cue => cue.Topic == Topic.Thanks && cue.Speaker == receiverId))
            Add(new Cue(now + Dice.Shared.Next(MINUTE, 3 * MINUTE), Topic.Thanks, donorName, receiverId));
    }

    /// <summary>After the clock was set back, plans made before would wait until it has caught up.</summary>
    public void DropPlans(long now)
    {
        Cues.Clear();
        NextRequest = Math.Min(NextRequest, now);
        NextDeparture = 0;
        LastPlayerLine = Math.Min(LastPlayerLine, now);
    }

    public void Add(Cue cue)
    {
        if (Cues.Count < MOST_CUES)
            Cues.Add(cue);
    }
}
