/*
 * Places a stock of buildings one after another and never moves one that stands. Plan copies in
 * the fixed buildings, groups the rest by Purpose, hands the walls to WallPlanner and passes each
 * other building to Place, which takes the cheapest free cell. Each choice reads m_Placed and
 * m_Walls as earlier choices left them, so the order shapes the result. Style and cells draw from
 * the same Random, so adding, dropping or moving a draw changes the layout that a seed gives.
 */
using Point = (float X, float Z);

namespace Ironvale.Rules;

/// <summary>
/// Lays out a base in a <see cref="BaseStyle"/>: walls around its yards, guns behind the walls, lamps and mortars with their dynamos at
/// the cores, support outside, mines before the gates. The same seed gives the same base.
/// </summary>
public sealed class BasePlanner
{
    /// <summary>The range of a dynamo, in metres.</summary>
    public const float POWER_RANGE = 5;

    private const float WISHED_GAP = 1;
    /// <summary>
    /// Guns closer than this pay for crowding and guns farther apart pay for isolation, so they
    /// settle towards this spacing.
    /// </summary>
    private const float NEXT_GUN = 8;

    /// <summary>What a position gains for mirroring a building of the same size; symmetry makes a base look planned.</summary>
    private const float MIRROR_BONUS = 2;

    /// <summary>
    /// Added to the cost instead of ruling the cell out, so a building can still stand in a gate
    /// when other cells are dearer.
    /// </summary>
    private const float GATE_COST = 4;

    private readonly DesignTables m_Tables;
    private readonly Random m_Dice;
    private readonly int m_AreaLevel;
    private readonly BaseStyle m_Style;
    private readonly List<PlacedBuilding> m_Placed = [];
    private readonly List<Wall> m_Walls = [];
    /// <summary>
    /// Goes up for each dynamo, powered building and mortar, even one that finds no room, so the
    /// three kinds share one rotation of cores.
    /// </summary>
    private int m_CoreTurn;

    private BasePlanner(DesignTables tables, int areaLevel, int variant, Random dice)
    {
        m_Tables = tables;
        m_AreaLevel = areaLevel;
        m_Dice = dice;
        m_Style = BaseStyle.Get(variant, areaLevel, dice);
    }

    /// <summary>In the order of placement: what depends on others comes after them, and small things fill the rest.</summary>
    private enum Purpose
    {
        Producer,
        Wall,
        Dynamo,
        Powered,
        Mortar,
        Gun,
        SeaGun,
        Guards,
        Support,
        Mine,
    }

    /// <summary>Lays out everything that a headquarters allows, at the highest levels.</summary>
    public static BasePlan PlanFull(DesignTables tables, Faction faction, int hqLevel, int variant, Random dice) =>
        Plan(tables, new BaseStock(tables, faction, hqLevel, static _ => 0), variant, dice);

    /// <summary>The highest level of a building that a headquarters level allows.</summary>
    public static int GetLevelFor(DesignTables tables, BuildingData building, int hqLevel)
    {
        // Stops at the first level that asks too much. The level passed in isn't checked, so it is
        // the least that can come back.
        while (tables.GetNextLevelData(building) is { } next && next.m_HQUnlockReq <= hqLevel)
            building = next;
        return building.m_Level;
    }

    /// <summary>
    /// The suffix is all that follows the first underscore: "X_Lamp" needs power, but "X_Big_Lamp"
    /// doesn't match.
    /// </summary>
    public static bool NeedsPower(BuildingData building) => SuffixOf(building) is "Lamp" or "Loft" or "Flak";

    public static bool IsDynamo(BuildingData building) => SuffixOf(building) is "Dynamo";

    /// <summary>Places the stock, as far as it fits.</summary>
    internal static BasePlan Plan(DesignTables tables, BaseStock stock, int variant, Random dice)
    {
        var planner = new BasePlanner(tables, stock.AreaLevel, variant, dice);
        planner.m_Placed.AddRange(stock.Fixed);
        // Groups run in the numeric order of Purpose, so reordering that enum reorders the
        // placement.
        foreach (IGrouping<Purpose, BuildingData> group in stock.Movable.GroupBy(planner.GetPurpose).OrderBy(group => group.Key))
        {
            // All posts take the data of the first one, even if the group holds several levels.
            if (group.Key == Purpose.Wall)
                planner.BuildWalls(group.First(), group.Count());
            else
                group.OrderByDescending(building => building.m_GridSize).ToList().ForEach(building => planner.Place(building, group.Key));
        }

        return new BasePlan(stock.AreaLevel, planner.m_Placed, planner.m_Walls);
    }

    private static ReadOnlySpan<char> SuffixOf(BuildingData building) => building.m_Name.AsSpan(building.m_Name.IndexOf('_') + 1);

    private static float GetNearest(Point[] others, Point to, float farthest)
    {
        // Starting from the cap makes it the answer for an empty array too, so callers need no
        // special case.
        float nearest = farthest * farthest;
        foreach (Point other in others)
            nearest = Math.Min(nearest, (other.X - to.X) * (other.X - to.X) + (other.Z - to.Z) * (other.Z - to.Z));
        return MathF.Sqrt(nearest);
    }

    /// <summary>
    /// The distance to the range: for 2 to 3, a value of 1 gives 1, 2.5 gives 0 and 5 gives 2.
    /// </summary>
    private static float Outside(float value, float least, float most) =>
        value < least ? least - value
        : value > most ? value - most
        : 0;

    /// <summary>
    /// The first match wins, so the order of the arms matters: a turret with a powered suffix
    /// becomes Powered, and one deployed at sea SeaGun, before the Gun arm is reached.
    /// </summary>
    private Purpose GetPurpose(BuildingData building) => building switch
    {
        _ when AddOnSlots.NeedsSlot(m_Tables, building) => Purpose.Producer,
        _ when IsDynamo(building) => Purpose.Dynamo,
        _ when NeedsPower(building) => Purpose.Powered,
        _ when SuffixOf(building) is "Mortar" => Purpose.Mortar,
        { m_DeployElement: MovementElement.Sea } => Purpose.SeaGun,
        { m_Role: BuildingRole.Wall } => Purpose.Wall,
        { m_Role: BuildingRole.Trap } => Purpose.Mine,
        { m_Role: BuildingRole.Turret } => Purpose.Gun,
        { m_Role: BuildingRole.Spawner } => Purpose.Guards,
        _ => Purpose.Support,
    };

    private void BuildWalls(BuildingData post, int count)
    {
        // The count is a ceiling: posts that find no room are left out of the base.
        var walls = new WallPlanner(m_Style, BaseLand.GetLand(m_AreaLevel), [.. m_Placed.Select(placed => placed.GetFootprint())], count);
        walls.Build();
        m_Placed.AddRange(walls.Posts.Select(at => new PlacedBuilding(post, at.X, at.Z)));
        m_Walls.AddRange(walls.Walls);
    }

    private void Place(BuildingData building, Purpose purpose)
    {
        // Called once per building, because it advances the core turn and captures what stands
        // now.
        Func<Point, float> getCost = GetCost(purpose);
        // A building at X = 1 is mirrored to X = 5. Cell centres are whole or half metres, which
        // floats hold exactly, so the set can compare them.
        HashSet<Point> mirrors = [.. Find(other => other.m_GridSize == building.m_GridSize).Select(at => (2 * BaseStyle.AXIS_X - at.X, at.Z))];
        Point[] cells =
        [
            .. GetCells(building, purpose).OrderBy(cell =>
                getCost(cell) + m_Dice.NextSingle() - (mirrors.Contains(cell) ? MIRROR_BONUS : 0) + (IsInGate(building, cell) ? GATE_COST : 0)),
        ];
        Footprint[] buildings = [.. m_Placed.Where(placed => placed.Building.m_Role != BuildingRole.Wall).Select(placed => placed.GetFootprint())];
        Footprint[] walls = [.. m_Walls.Select(wall => wall.GetFootprint())];
        float[] gaps = purpose == Purpose.Producer ? [0] : [WISHED_GAP, 0];

        // Tries all cells with the wished gap before any without it, so a dear cell with room
        // beats a cheap cramped one. The query is lazy and ends at the first hit; without a hit
        // the building is left out.
        m_Placed.AddRange((
            from gap in gaps
            from cell in cells
            where !buildings.Any(Footprint.Of(building, cell.X, cell.Z).Widen(gap).Overlaps)
                && BuildingPlaces.IsFree(m_Tables, building, cell.X, cell.Z, m_AreaLevel, m_Placed, walls)
            select new PlacedBuilding(building, cell.X, cell.Z)).Take(1).ToArray());
    }

    /// <summary>On the edge of a yard, where it would plug a gap in the walls.</summary>
    private bool IsInGate(BuildingData building, Point cell) => building.m_Role != BuildingRole.Trap
        && Array.Exists(m_Style.Yards, yard => Math.Abs(yard.GetDepth(cell.X, cell.Z)) < building.m_GridRadius + 0.5f);

    private IEnumerable<Point> GetCells(BuildingData building, Purpose purpose)
    {
        if (purpose == Purpose.Producer)
            return m_Placed.Where(placed => placed.Building.IsStorage()).SelectMany(AddOnSlots.GetSlots);

        Footprint ground = purpose == Purpose.SeaGun ? BaseLand.GetWater(m_AreaLevel) : BaseLand.GetLand(m_AreaLevel);
        Point[] dynamos = Find(IsDynamo);
        // Starts lie one metre apart: ground 10 wide and a building 3 wide give 8 of them, and a
        // start at 2 has its centre at 3.5. Without a dynamo in range GetNearest returns its cap,
        // which fails the strict comparison, so a powered building gets no cells.
        return
            from x in Enumerable.Range((int)ground.MinX, (int)ground.Width - building.GetGridWidth() + 1)
            from z in Enumerable.Range((int)ground.MinZ, (int)ground.Depth - building.GetGridDepth() + 1)
            select (X: x + building.GetGridWidth() / 2f, Z: z + building.GetGridDepth() / 2f) into cell
            where purpose != Purpose.Powered || GetNearest(dynamos, cell, POWER_RANGE) < POWER_RANGE
            select cell;
    }

    /// <summary>Returns how badly a position suits the next building of a purpose, in metres from where it should be.</summary>
    private Func<Point, float> GetCost(Purpose purpose)
    {
        Point[] same = Find(other => GetPurpose(other) == purpose);
        Point[] core = purpose is Purpose.Dynamo or Purpose.Powered or Purpose.Mortar ? [m_Style.Cores[m_CoreTurn++ % m_Style.Cores.Length]] : [];
        Footprint land = BaseLand.GetLand(m_AreaLevel);
        // Depth is positive inside the guarded yards and negative outside: guns want to be 2 to 3
        // metres inside, support 2 to 8 metres outside. The divisors weigh the wishes against each
        // other.
        return purpose switch
        {
            Purpose.Dynamo => cell => GetNearest(core, cell, 50) + 2 * GetCrowding(cell, 8),
            Purpose.Powered or Purpose.Mortar => cell => GetNearest(core, cell, 50) / 2 + GetCrowding(cell, 6) / 2,
            Purpose.Gun => cell => Outside(GetDepth(cell), 2, 3) + GetCrowding(cell, NEXT_GUN) + GetIsolation(cell) / 4 - GetAdvance(cell),
            Purpose.SeaGun => cell => Outside(BaseLand.LAND_BORDER_LEFT - cell.X, 5, 7) + GetCrowding(cell, 10) + Math.Abs(cell.Z - m_Style.Cores[0].Z) / 4,
            Purpose.Guards => cell => Outside(GetDepth(cell), 2, 8) / 2 + GetCrowding(cell, 12) / 2,
            Purpose.Support => cell => Outside(land.GetDepth(cell.X, cell.Z), 2, 5) + Outside(GetDepth(cell), -8, -2) / 2 + GetCrowding(cell, 10) / 2,
            Purpose.Mine => GetMineCost(same),
            _ => _ => 0,
        };

        float GetCrowding(Point cell, float wished) => wished - GetNearest(same, cell, wished);
        // A gun 12 metres from its nearest neighbour gets 4, which the gun cost divides to 1; at 6
        // metres crowding charges 2 instead.
        float GetIsolation(Point cell) => same.Length == 0 ? 0 : Outside(GetNearest(same, cell, 50), 0, NEXT_GUN);
        float GetDepth(Point cell) => m_Style.GetDepth(cell.X, cell.Z);
        // Keeps the pull to the front weak: 25 metres straight ahead are worth one metre of
        // misplacement.
        float GetAdvance(Point cell) => m_Style.GetAdvance(cell.X, cell.Z) / 25;
    }

    /// <summary>Mines lie where attackers walk: in the gates, which are the open stretches of a yard's edge.</summary>
    private Func<Point, float> GetMineCost(Point[] mines)
    {
        Point[] posts = Find(other => other.m_Role == BuildingRole.Wall);
        Footprint[] walls = [.. m_Walls.Select(wall => wall.GetFootprint().Widen(1.5f))];
        // On a yard's edge, 2.5 metres from a post, with no mine within 5 metres and no wall
        // beside it, the cost is 0. Beside a wall it is 3 more, which steers mines into the gates.
        return cell => Math.Abs(m_Style.GetDepth(cell.X, cell.Z)) + Outside(GetNearest(posts, cell, 10), 2, 3) / 2
            + (5 - GetNearest(mines, cell, 5)) + (walls.Any(wall => wall.GetDepth(cell.X, cell.Z) > 0) ? 3 : 0);
    }

    /// <summary>
    /// Returns a copy of the centres, so later placements don't alter a cost function already
    /// built.
    /// </summary>
    private Point[] Find(Func<BuildingData, bool> accepts) =>
        [.. m_Placed.Where(placed => accepts(placed.Building)).Select(placed => (placed.X, placed.Z))];
}
