namespace Ironvale.Rules;

/// <summary>A named cron schedule: minute, hour, day, month and weekday, in UTC.</summary>
[Sheet("CronData")]
public sealed class CronData : IDataDictItem<string>
{
    public string ID = "";
    public string Expression = "";

    public string GetID() => ID;
}
