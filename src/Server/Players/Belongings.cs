namespace Ironvale.Server;

/// <summary>What a player has only once, whichever side he plays.</summary>
internal sealed class Belongings
{
    public Wallet Wallet { get; init; } = new();

    /// <summary>Keys of the tutorial, of conversations and of camps; a camp's key holds its best stars.</summary>
    public SortedDictionary<int, int> Keys { get; init; } = [];

    /// <summary>Unit and spell cards by core name.</summary>
    public SortedDictionary<string, Card> Cards { get; init; } = [];
    public SortedDictionary<string, int> Items { get; init; } = [];
    public List<DisplayModifier> Modifiers { get; init; } = [];
    public SortedSet<string> Gifts { get; init; } = [];

    /// <summary>Battles of the tutorial that were won.</summary>
    public SortedSet<string> Lessons { get; init; } = [];
    public SortedDictionary<string, PurchaseCount> Purchases { get; init; } = [];

    /// <summary>By the run of the locker.</summary>
    public SortedDictionary<string, Locker> Lockers { get; init; } = [];
    public SortedDictionary<string, CalendarProgress> Calendars { get; init; } = [];

    /// <summary>Achievements and tips by id.</summary>
    public SortedDictionary<string, TaskProgress> Tasks { get; init; } = [];
    public MissionSet Missions { get; set; } = new();
    public SortedSet<string> ClaimedMissions { get; init; } = [];
    public MonthlyMeter Meter { get; set; } = new();
    public int LastLevelRewarded { get; set; } = 1;

    /// <summary>In which the player has read his mail since his login; none before that.</summary>
    public string? MailLanguage { get; set; }

    /// <summary>The id of the building made last, on either side.</summary>
    public int LastBuildingId { get; set; }
}
