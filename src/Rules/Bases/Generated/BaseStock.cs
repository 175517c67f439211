namespace Ironvale.Rules;

/// <summary>The buildings that a base of one headquarters level is generated from.</summary>
internal sealed class BaseStock
{
    private readonly DesignTables m_Tables;
    private readonly Faction m_Faction;
    private readonly int m_HqLevel;
    private readonly Func<BuildingData, int> m_GetLevelsDown;

    /// <summary>Starts with everything that the headquarters allows.</summary>
    /// <param name="getLevelsDown">By how many headquarters levels a building lags behind.</param>
    public BaseStock(DesignTables tables, Faction faction, int hqLevel, Func<BuildingData, int> getLevelsDown)
    {
        m_Tables = tables;
        m_Faction = faction;
        m_HqLevel = hqLevel;
        m_GetLevelsDown = getLevelsDown;
        AreaLevel = tables.BuildingUnlocks.GetMaxBuildingUnlocks(hqLevel, faction)?.m_AreaUnlockLevel ?? 0;

        foreach (StartingBuildings row in tables.StartingBuildings.GetValues())
            AddFixed(row.BuildingID, row.X, row.Z);
        foreach (BaseAreaBuildingUnlocks row in tables.BuildingUnlocks.GetValues().Where(row => row.m_AreaUnlockLevel <= AreaLevel))
        {
            AddFixed(row.m_BuildingUnlockID, row.m_Building1Xpos, row.m_Building1Zpos);
            AddFixed(row.m_Building2UnlockID, row.m_Building2Xpos, row.m_Building2Zpos);
        }

        foreach (BuildingRestriction row in tables.BuildingRestrictions.GetValues())
        {
            int count = row.m_Limit[hqLevel] - Fixed.Count(placed => placed.Building.m_Name == row.m_ID);
            if (tables.Buildings.Get(CardNames.NameLevelToID(row.m_ID, 1)) is { } first && first.m_Faction == faction && count > 0)
                Movable.AddRange(Enumerable.Repeat(first, count).Select(Raise));
        }
    }

    public int AreaLevel { get; }

    /// <summary>The buildings that come with the land.</summary>
    public List<PlacedBuilding> Fixed { get; } = [];
    public List<BuildingData> Movable { get; } = [];

    /// <summary>Drops a share of the buildings at random. Walls, dynamos, two turrets and one building of each other kind stay.</summary>
    public void Thin(double share, Random dice)
    {
        BuildingData[] spare =
        [
            .. Movable.Where(building => building.m_Role != BuildingRole.Wall && !BasePlanner.IsDynamo(building))
                .GroupBy(building => building.m_Name)
                .SelectMany(kind => kind.Skip(kind.First().m_Name.EndsWith("Turret", StringComparison.Ordinal) ? 2 : 1)),
        ];
        dice.Shuffle(spare);
        foreach (BuildingData building in spare.Take((int)Math.Ceiling((Movable.Count + 1) * share)))
            Movable.Remove(building);
    }

    /// <summary>A new player's first turret or pump is a gift, not part of the land.</summary>
    private void AddFixed(int id, float x, float z)
    {
        if (m_Tables.Buildings.Get(id) is { } first && first.m_Faction == m_Faction && (!first.CanMove() || BasePlanner.IsDynamo(first)))
            Fixed.Add(new PlacedBuilding(Raise(first), x, z));
    }

    private BuildingData Raise(BuildingData first)
    {
        int level = first.IsHQ() ? m_HqLevel : BasePlanner.GetLevelFor(m_Tables, first, m_HqLevel - m_GetLevelsDown(first));
        return m_Tables.Buildings.Get(CardNames.NameLevelToID(first.m_Name, level)) ?? first;
    }
}
