namespace Ironvale.Rules;

/// <summary>Named time tables.</summary>
public sealed class CronDataDB : DataBase<CronData, string>;
