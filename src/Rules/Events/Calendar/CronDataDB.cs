namespace Ironvale.Rules;

/// <summary>Named cron schedules.</summary>
public sealed class CronDataDB : DataBase<CronData, string>;
