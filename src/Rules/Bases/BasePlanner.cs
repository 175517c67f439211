/*
 * Fills a base greedily: each building takes the cheapest allowed cell at its turn and is not
 * moved afterwards. The constructor puts down the buildings whose positions the tables fix, then
 * looks up the headquarters among them. Plan sorts the orders by GetTurn and calls Place for each
 * building, while PlanFull turns the building limits into orders and hands them to Plan. Costs,
 * gaps and slots are measured against m_Placed, so whatever is placed early shapes all that
 * follows.
 */
namespace Ironvale.Rules;

/// <summary>
/// Generates base layouts: guns behind the front, lamps and mortars around the headquarters, power next to whatever needs it, support at
/// the back, mines and posts in front of the guns. The same seed gives the same base.
/// </summary>
public sealed class BasePlanner
{
    /// <summary>The range of a dynamo, in metres.</summary>
    public const float POWER_RANGE = 5;

    /// <summary>
    /// Place drops this gap to zero when no cell can keep it.
    /// </summary>
    private const float WISHED_GAP = 1;
    private const float POST_DISTANCE = 6;
    /// <summary>
    /// Also the distance that GetNearest reports when nothing matches. It must stay above
    /// POWER_RANGE: without a dynamo, IsAllowed then compares 7 with 5 and refuses lamps, lofts and
    /// flak everywhere.
    /// </summary>
    private const float NEXT_GUN = 7;

    private readonly DesignTables m_Tables;
    private readonly Faction m_Faction;
    /// <summary>
    /// GetFault draws from it for the candidate cells, so a change to the cells or to the order of
    /// placement alters the rest of the layout for a given seed.
    /// </summary>
    private readonly Random m_Dice;
    private readonly int m_AreaLevel;
    private readonly Footprint m_Land;
    private readonly List<PlacedBuilding> m_Placed = [];
    private readonly PlacedBuilding m_Headquarters;

    private BasePlanner(DesignTables tables, Faction faction, int hqLevel, int level, Random dice, string? headquarters)
    {
        m_Tables = tables;
        m_Faction = faction;
        m_Dice = dice;
        m_AreaLevel = tables.BuildingUnlocks.GetMaxBuildingUnlocks(hqLevel, faction)?.m_AreaUnlockLevel ?? 0;
        m_Land = BaseLand.GetLand(m_AreaLevel);
        // Needs the tables, faction and area level set above, and must come before the search for
        // the headquarters, from which GetFault measures.
        PlaceFixed(hqLevel, level, headquarters);
        m_Headquarters = m_Placed.Find(placed => placed.Building.IsHQ());
    }

    /// <summary>Lays out the requested buildings, as far as they fit, and those that come with the land.</summary>
    /// <param name="level">The level of the buildings that come with the land.</param>
    /// <param name="headquarters">The core name of a smaller headquarters to use instead of the usual one.</param>
    public static List<PlacedBuilding> Plan(
        DesignTables tables, Faction faction, int hqLevel, int level, IEnumerable<BaseOrder> orders, Random dice, string? headquarters = null)
    {
        var planner = new BasePlanner(tables, faction, hqLevel, level, dice, headquarters);
        // The sort is stable: orders with the same turn keep the caller's sequence, and the
        // earlier ones get the better cells.
        foreach (BaseOrder order in orders.OrderBy(order => planner.GetTurn(order.Building)))
        {
            if (planner.FindRow(order.Building, order.Level) is not { } building)
                continue;
            for (int i = 0; i < order.Count; i++)
                planner.Place(building);
        }

        return planner.m_Placed;
    }

    /// <summary>Lays out everything that a headquarters allows, some levels lower but never below level 1.</summary>
    /// <param name="share">The fraction of each building limit to use, from 0 to 1.</param>
    public static List<PlacedBuilding> PlanFull(DesignTables tables, Faction faction, int hqLevel, int levelsDown, double share, Random dice)
    {
        int level = Math.Max(1, hqLevel - levelsDown);
        List<BaseOrder> orders = [];
        foreach (BuildingRestriction row in tables.BuildingRestrictions.GetValues())
        {
            BuildingData? first = tables.Buildings.Get(CardNames.NameLevelToID(row.m_ID, 1));
            // Granted buildings are subtracted because PlaceFixed adds such buildings without an
            // order. With a limit of 5, a share of 0.5 and one granted, 2.5 rounds up to 3 and 2
            // are ordered.
            int count = (int)Math.Ceiling(row.m_Limit[hqLevel] * share) - CountGranted(tables, faction, hqLevel, row.m_ID);
            if (first?.m_Faction == faction && count > 0)
                orders.Add(new BaseOrder(row.m_ID, GetLevelFor(tables, first, level), count));
        }

        return Plan(tables, faction, hqLevel, level, orders, dice);
    }

    /// <summary>The highest level of a building that a headquarters level allows.</summary>
    public static int GetLevelFor(DesignTables tables, BuildingData building, int hqLevel)
    {
        // Climbs one level at a time and stops at the first that needs a higher headquarters. The
        // starting row's own requirement is not tested, so its level is the least that can come
        // back.
        while (tables.GetNextLevelData(building) is { } next && next.m_HQUnlockReq <= hqLevel)
            building = next;
        return building.m_Level;
    }

    /// <summary>
    /// Compares names, so the level of a granted building doesn't matter, and a row that grants the
    /// same building twice counts as two.
    /// </summary>
    private static int CountGranted(DesignTables tables, Faction faction, int hqLevel, string name) =>
        tables.BuildingUnlocks.GetValues()
            .Where(row => row.m_Faction == faction && row.m_Level <= hqLevel)
            .SelectMany(row => new[] { row.m_BuildingUnlockID, row.m_Building2UnlockID })
            .Count(id => tables.Buildings.Get(id)?.m_Name == name);

    private void PlaceFixed(int hqLevel, int level, string? headquarters)
    {
        foreach (StartingBuildings row in m_Tables.StartingBuildings.GetValues())
            PlaceFixed(row.BuildingID, row.X, row.Z, level, hqLevel, headquarters);
        foreach (BaseAreaBuildingUnlocks row in m_Tables.BuildingUnlocks.GetValues().Where(row => row.m_Faction == m_Faction && row.m_AreaUnlockLevel <= m_AreaLevel))
        {
            PlaceFixed(row.m_BuildingUnlockID, row.m_Building1Xpos, row.m_Building1Zpos, level, hqLevel, headquarters);
            PlaceFixed(row.m_Building2UnlockID, row.m_Building2Xpos, row.m_Building2Zpos, level, hqLevel, headquarters);
        }
    }

    private void PlaceFixed(int id, float x, float z, int level, int hqLevel, string? headquarters)
    {
        // The starting buildings are not filtered by faction before this point; ids without a row
        // end here too.
        if (m_Tables.Buildings.Get(id) is not { } first || first.m_Faction != m_Faction)
            return;

        if (!first.IsHQ())
        {
            // Stands exactly where the table says, with no test for overlap or borders.
            m_Placed.Add(new PlacedBuilding(FindRow(first.m_Name, GetLevelFor(m_Tables, first, level)) ?? first, x, z));
            return;
        }

        BuildingData row = FindRow(headquarters ?? first.m_Name, hqLevel) ?? first;
        // Snapped by the size of the row in use, since a substitute headquarters may be larger or
        // smaller: x = 3 becomes 3.5 for a width of 5 and stays 3 for a width of 4.
        m_Placed.Add(new PlacedBuilding(row, BuildGrid.ClampCoordinateToGrid(x, row.GetGridWidth()), BuildGrid.ClampCoordinateToGrid(z, row.GetGridDepth())));
    }

    private BuildingData? FindRow(string name, int level) => m_Tables.Buildings.Get(CardNames.NameLevelToID(name, level));

    /// <summary>The placement order: dependent buildings come after what they depend on, and small ones fill the rest.</summary>
    private int GetTurn(string building) => SuffixOf(building) switch
    {
        "OilProd" or "MetalProd" => 0,
        "Dynamo" => 1,
        "Lamp" or "Loft" or "Flak" => 2,
        "Mortar" => 3,
        "Cannon" or "MGTurret" or "Sprayer" or "SeaGun" => 4,
        "TankTrap" => 6,
        "Mine" => 7,
        _ => 5,
    };

    /// <summary>
    /// Without an underscore, IndexOf gives -1 and the whole name is kept.
    /// </summary>
    private static string SuffixOf(string building) => building[(building.IndexOf('_') + 1)..];

    private void Place(BuildingData building)
    {
        // The second pass, without a gap, runs only if the first found no cell. If both fail, the
        // building is left out and the caller is not told.
        foreach (float gap in new[] { WISHED_GAP, 0 })
        {
            foreach ((float x, float z) in GetCells(building).OrderBy(cell => GetFault(building, cell.X, cell.Z)))
            {
                if (!IsAllowed(building, x, z) || !HasGap(building, x, z, gap) || !BuildingPlaces.IsFree(m_Tables, building, x, z, m_AreaLevel, m_Placed, []))
                    continue;
                m_Placed.Add(new PlacedBuilding(building, x, z));
                return;
            }
        }
    }

    private IEnumerable<(float X, float Z)> GetCells(BuildingData building)
    {
        // Offers the slots around every placed building; whether it stores the right currency is
        // not checked here.
        if (AddOnSlots.NeedsSlot(m_Tables, building))
            return m_Placed.ToList().SelectMany(store => AddOnSlots.GetSlots(store));

        Footprint ground = building.m_DeployElement == MovementElement.Sea ? BaseLand.GetWater(m_AreaLevel) : m_Land;
        // Centres odd sizes in a cell and even ones on its edge, as BuildGrid does: a width of 3
        // gives 0.5, a width of 4 gives 0.
        float offsetX = building.GetGridWidth() % 2 * 0.5f, offsetZ = building.GetGridDepth() % 2 * 0.5f;
        return
            from x in Enumerable.Range((int)ground.MinX, (int)(ground.MaxX - ground.MinX))
            from z in Enumerable.Range((int)ground.MinZ, (int)(ground.MaxZ - ground.MinZ))
            select (x + offsetX, z + offsetZ);
    }

    /// <summary>
    /// Dynamos have an earlier turn than these three, so those that were ordered already stand when
    /// this is asked.
    /// </summary>
    private bool IsAllowed(BuildingData building, float x, float z) =>
        SuffixOf(building.m_Name) is not ("Lamp" or "Loft" or "Flak") || GetNearest("Dynamo", x, z) <= POWER_RANGE;

    /// <summary>Leaves space to walk between buildings; posts and mines need none.</summary>
    private bool HasGap(BuildingData building, float x, float z, float gap)
    {
        // Add-ons are exempt because their slot lies at a fixed distance from the store.
        if (gap == 0 || building.m_Role is BuildingRole.Wall or BuildingRole.Trap || AddOnSlots.NeedsSlot(m_Tables, building))
            return true;

        Footprint place = Footprint.Of(building, x, z);
        var wide = new Footprint(place.MinX - gap, place.MinZ - gap, place.MaxX + gap, place.MaxZ + gap);
        // Traps don't count as neighbours, but tank traps do.
        return !m_Placed.Exists(other => other.Building.m_Role != BuildingRole.Trap && wide.Overlaps(Footprint.Of(other.Building, other.X, other.Z)));
    }

    /// <summary>The cost of a position; a little randomness varies the layouts.</summary>
    private float GetFault(BuildingData building, float x, float z)
    {
        float toHeadquarters = Distance(m_Headquarters.X - x, m_Headquarters.Z - z);
        float toFront = m_Land.MaxZ - z;
        // Each term is zero inside its wished band and grows by the metres outside it. A turret 10
        // from the front and 4 from the next gun costs 2 + 1.5 * 1 = 3.5.
        float fault = SuffixOf(building.m_Name) switch
        {
            "Dynamo" => Outside(toHeadquarters, 6, 9) + Outside(GetNearest("Dynamo", x, z), 9, 100),
            "Lamp" or "Mortar" => Outside(toHeadquarters, 5, 9),
            "Flak" or "Loft" => Outside(toHeadquarters, 5, 14),
            "MGTurret" or "Cannon" or "Sprayer" => Outside(toFront, 4, 8) + 1.5f * Outside(GetNearestGun(x, z), 5, NEXT_GUN),
            "SeaGun" => Outside(BaseLand.SHORE_X - x, 3, 5) + Outside(GetNearest("SeaGun", x, z), 7, 12),
            "TankTrap" => Outside(toFront, 1, 2) + 2 * Outside(GetNearest("TankTrap", x, z), POST_DISTANCE - 1, POST_DISTANCE + 1),
            "Mine" => Outside(toFront, 3, 6) + Outside(GetNearest("Mine", x, z), 3, 100),
            _ => Outside(Math.Min(z - m_Land.MinZ, Math.Min(x - m_Land.MinX, m_Land.MaxX - x)), 2, 5),
        };
        // The random part stays below 1, so it mainly reshuffles cells of nearly equal cost.
        return fault + m_Dice.NextSingle();
    }

    private float GetNearest(string suffix, float x, float z) =>
        GetNearest(placed => SuffixOf(placed.m_Name) == suffix, x, z);

    /// <summary>
    /// Goes by role instead of name, so turrets of different kinds keep apart from each other too.
    /// </summary>
    private float GetNearestGun(float x, float z) =>
        GetNearest(placed => placed.m_Role == BuildingRole.Turret && placed.m_DeployElement != MovementElement.Sea, x, z);

    /// <summary>The first building of its kind has no neighbour to measure against.</summary>
    private float GetNearest(Predicate<BuildingData> accepts, float x, float z) =>
        m_Placed.Where(placed => accepts(placed.Building)).Select(placed => Distance(placed.X - x, placed.Z - z)).DefaultIfEmpty(NEXT_GUN).Min();

    private static float Distance(float x, float z) => MathF.Sqrt(x * x + z * z);

    /// <summary>
    /// For a band from 5 to 9, a value of 3 gives 2, 7 gives 0 and 12 gives 3.
    /// </summary>
    private static float Outside(float value, float least, float most) => value < least ? least - value : value > most ? value - most : 0;
}
