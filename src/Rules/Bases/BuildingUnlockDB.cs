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

    /// <summary>How many of these buildings came with the land that a base has bought.</summary>
    public int CountGranted(string name, int areaLevel)
    {
        int id = CardNames.NameLevelToID(name, 1), count = 0;
        foreach (BaseAreaBuildingUnlocks row in GetValues().Where(row => row.m_AreaUnlockLevel <= areaLevel))
            count += (row.m_BuildingUnlockID == id ? 1 : 0) + (row.m_Building2UnlockID == id ? 1 : 0);
        return count;
    }
}
