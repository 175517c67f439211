namespace Ironvale.Rules;

/// <summary>All lockers by id.</summary>
public sealed class BuyoutGachaDB : DataBase<BuyoutGachaData, string>
{
    /// <summary>The first locker that is open for a faction at a given time.</summary>
    public BuyoutGachaData? GetRunning(Faction faction, DateTime now) =>
        GetValues().Find(row => row.Enabled && row.Faction == faction && row.IsActive(now));

    /// <summary>The first locker that is open at a given time, for either faction.</summary>
    public BuyoutGachaData? GetTestData(DateTime now) => GetValues().Find(row => row.IsActive(now));
}
