namespace Ironvale.Rules;

/// <summary>A named time table: minute, hour, day, month and weekday, UTC.</summary>
[Sheet("CronData")]
public sealed class CronData : IDataDictItem<string>
{
    public string ID = "";
    public string Expression = "";

    public string GetID() => ID;
}
