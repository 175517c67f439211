namespace Ironvale.Rules;

/// <summary>A setting of the timed events.</summary>
[Sheet(JSON_NAME)]
public sealed class EventTunables : IDataDictItem<string>
{
    public const string JSON_NAME = "EventData_EventTunables";

    public string ID = "";
    public string Value = "";

    public string GetID() => ID;
}
