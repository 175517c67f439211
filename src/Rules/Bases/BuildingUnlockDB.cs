namespace Ironvale.Rules;

/// <summary>The land that bases can buy.</summary>
public sealed class BuildingUnlockDB : DataBase<BaseAreaBuildingUnlocks, int>
{
    public BaseAreaBuildingUnlocks? GetAtStage(int stage, Faction faction)
    {
        foreach (BaseAreaBuildingUnlocks row in GetValues())
        {
            if (row.m_AreaUnlockLevel == stage && row.m_Faction == faction)
                return row;
        }

        return null;
    }

    /// <summary>The last area that a headquarters level allows.</summary>
    public BaseAreaBuildingUnlocks? GetMaxBuildingUnlocks(int hqLevel, Faction faction)
    {
        BaseAreaBuildingUnlocks? best = null;
        foreach (BaseAreaBuildingUnlocks row in GetValues())
        {
            if (row.m_Faction == faction && row.m_Level >= 1 && row.m_Level <= hqLevel && row.m_Level > (best?.m_Level ?? 0))
                best = row;
        }

        return best;
    }
}
