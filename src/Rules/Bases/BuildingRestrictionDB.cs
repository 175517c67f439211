namespace Ironvale.Rules;

/// <summary>Building limits by core name. A building without a row can't be built.</summary>
public sealed class BuildingRestrictionDB : DataBase<BuildingRestriction, string>
{
    public int GetLimit(string name, int hqLevel) =>
        TryGet(name, out BuildingRestriction? row) ? row.m_Limit[Math.Clamp(hqLevel, 0, BuildingRestriction.MAX_HQ)] : 0;
}
