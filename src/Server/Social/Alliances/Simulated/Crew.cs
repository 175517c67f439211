namespace Ironvale.Server;

/// <summary>An alliance with its members, as one step of its simulation sees it.</summary>
/// <param name="request">Of the real member for whom the step runs.</param>
internal sealed class Crew(Request request, AllianceRecords.Alliance alliance, Agenda agenda)
{
    private const string MEMBERS = """
        select userid, a.name, a.simulated as IsSimulated, a.last_seen as LastSeen, p.alliance_rank as Rank, p.alliance_joined as Joined,
            case @Faction when 0 then p.trophies0 else p.trophies1 end as Trophies
        from player p join account a using (userid) where p.alliance_id = @Id order by userid
        """;

    /// <summary>The night lasts from midnight to this local hour.</summary>
    private const int MORNING = 7;

    private Member[]? m_Members;

    public Transaction Data => request.Data;
    public long Now => request.Now;
    public Player Visitor => request.Player;
    public AllianceRecords.Alliance Alliance => alliance;
    public Agenda Agenda => agenda;
    public Faction Faction => Factions.IntToFaction(alliance.Faction);
    public string Language => Languages.Codes[alliance.Language];

    public Member[] Members => m_Members ??= [.. Data.All<Member>(MEMBERS, new { alliance.Id, alliance.Faction })];
    public Member[] Simulated => Array.FindAll(Members, member => member.IsSimulated);

    /// <summary>Returns null for an empty choice.</summary>
    public static T? Pick<T>(IEnumerable<T> choice) where T : class => choice.MinBy(_ => Dice.Shared.Next());

    public bool IsNight(long at) => (at / Durations.HOUR + Region.OfLanguage(Language, alliance.Id).HoursFromUtc) % 24 < MORNING;

    /// <summary>A simulated member who does something must have been online then.</summary>
    public void NoteSeen(string userId, long at) =>
        Data.Change("update account set last_seen = @at where userid = @userId and last_seen < @at", new { userId, at });

    /// <summary>Call after a member has joined or left.</summary>
    public void ForgetMembers() => m_Members = null;

    /// <summary>The visitor is loaded already, and a second copy would overwrite their changes.</summary>
    public Player Load(string userId) => userId == Visitor.UserId ? Visitor : PlayerStore.Load(Data, userId)!;

    internal sealed class Member
    {
        public string UserId { get; init; } = "";
        public string Name { get; init; } = "";
        public bool IsSimulated { get; init; }
        public long LastSeen { get; init; }
        public int Rank { get; init; }
        public long Joined { get; init; }
        public int Trophies { get; init; }
    }
}
