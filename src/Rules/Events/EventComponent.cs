namespace Ironvale.Rules;

/// <summary>The fields common to all parts of an event: time, audience and texts.</summary>
public abstract class EventComponent : IDataDictItem<string>
{
    public string ID = "";
    [LinksTo<EventData>(Required = true)] public string EventID = "";
    public EventFaction Faction;

    /// <summary>Seconds after the start of the event.</summary>
    public int StartSeconds;
    public int EndSeconds;
    public int MinPlayerLevel;
    public int MaxPlayerLevel;
    public int MinPvpTier;
    public int MaxPvpTier;
    public int DisplayPriority;
    [TextKey] public string TitleLoc = "";
    [TextKey] public string DescriptionLoc = "";
    [TextKey] public string FullDescriptionLoc = "";
    [TextKey] public string InfoTooltipLoc = "";
    [SpriteName] public string MainImage = "";

    public TimeSpan StartTimeSpan => TimeSpan.FromSeconds(StartSeconds);
    public TimeSpan EndTimeSpan => TimeSpan.FromSeconds(EndSeconds);

    public string GetID() => ID;

    public bool MatchesFaction(Faction faction) => MatchesFaction((EventFaction)faction);

    public bool MatchesFaction(EventFaction faction) => Faction == EventFaction.Both || Faction == faction;

    public bool UserMeetsRequirements(int userLevel, int braskPvpTier, int skarnPvpTier) =>
        LevelMeetsRequirements(userLevel) && PvpTierMeetsRequirements(braskPvpTier) && PvpTierMeetsRequirements(skarnPvpTier);

    public bool LevelMeetsRequirements(int userLevel) => IsWithin(userLevel, MinPlayerLevel, MaxPlayerLevel);

    /// <summary>A faction that the player has not started has no tier, and passes.</summary>
    public bool PvpTierMeetsRequirements(int pvpTier) => pvpTier <= 0 || IsWithin(pvpTier, MinPvpTier, MaxPvpTier);

    /// <summary>A bound below 1 is open.</summary>
    private static bool IsWithin(int value, int min, int max) => (min <= 0 || value >= min) && (max <= 0 || value <= max);
}
