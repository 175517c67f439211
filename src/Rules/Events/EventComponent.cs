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

    public string GetID() => ID;
}
