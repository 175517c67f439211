namespace Ironvale.Server;

/// <summary>The part of a player's state that both factions share.</summary>
internal sealed class Belongings
{
    public Wallet Wallet { get; init; } = new();

    /// <summary>Tutorial, conversation and camp keys; a camp's key holds its best star count.</summary>
    public SortedDictionary<int, int> Keys { get; init; } = [];

    /// <summary>Unit and spell cards by core name.</summary>
    public SortedDictionary<string, Card> Cards { get; init; } = [];
    public SortedDictionary<string, int> Items { get; init; } = [];
    public List<DisplayModifier> Modifiers { get; init; } = [];
    public SortedSet<string> Gifts { get; init; } = [];

    /// <summary>The tutorial battles that were won.</summary>
    public SortedSet<string> Lessons { get; init; } = [];
    public SortedDictionary<string, PurchaseCount> Purchases { get; init; } = [];

    /// <summary>The last opened crate, while it can be rerolled.</summary>
    public OpenedCrate? Rerollable { get; set; }

    /// <summary>By locker instance.</summary>
    public SortedDictionary<string, Locker> Lockers { get; init; } = [];
    public SortedDictionary<string, CalendarProgress> Calendars { get; init; } = [];

    /// <summary>Achievements and tips by id.</summary>
    public SortedDictionary<string, TaskProgress> Tasks { get; init; } = [];
    public MissionSet Missions { get; set; } = new();
    public SortedSet<string> ClaimedMissions { get; init; } = [];
    public MonthlyMeter Meter { get; set; } = new();

    /// <summary>Last month's, until its uncollected rewards have been mailed.</summary>
    public MonthlyMeter? EndedMeter { get; set; }
    public int LastLevelRewarded { get; set; } = 1;

    /// <summary>The language in which the player has fetched their mail since login; null before that.</summary>
    public string? MailLanguage { get; set; }

    /// <summary>The last week, counted from 1970, whose Monday mail was sent.</summary>
    public long SuppliedWeek { get; set; }

    /// <summary>When the last absence began that ended with a return mail. A login may be repeated before the player is seen again.</summary>
    public long GreetedSince { get; set; }

    /// <summary>Null until the player has fetched the news since login.</summary>
    public NewsReader? News { get; set; }

    /// <summary>The id of the most recently created building of either faction.</summary>
    public int LastBuildingId { get; set; }
}
