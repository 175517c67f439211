namespace Ironvale.Rules;

/// <summary>Building limits by core name. A building without a row can't be built.</summary>
public sealed class BuildingRestrictionDB : DataBase<BuildingRestriction, string>
{
    public int GetLimit(string name, int hqLevel) =>
        TryGet(name, out BuildingRestriction? row) ? row.m_Limit[Math.Clamp(hqLevel, 0, BuildingRestriction.MAX_HQ)] : 0;

    /// <summary>The lowest headquarters level that allows this many; null if none does.</summary>
    public int? FindLevelFor(string name, int count) =>
        TryGet(name, out BuildingRestriction? row) && Array.FindIndex(row.m_Limit, limit => limit >= count) is >= 0 and var level ? level : null;
}
