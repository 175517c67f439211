/*
 * Turns the footprints of on-screen buildings into a grid of ground states and passes it to the
 * island as wear, together with plots for the buildings that are not at sea. CreateSkirts drives
 * this: CalculateTiles runs the buildings through ProcessBuilding and Mark, Raise keeps the
 * strongest state of each cell, and Paint hands over the result. Outside battles, the base class
 * and the slave create their skirts before the painting, and GetTile picks the concrete models.
 * Abandon bypasses the grid and deals with one destroyed building.
 */
using Ironvale.Game.Island;

namespace Ironvale.Game;

/// <summary>Keeps the ground in step with the buildings: a concrete pad under most, worn grass far around them, and no plants in their way.</summary>
public sealed class SkirtManager : SkirtManagerBase
{
    /// <summary>From a footprint to the outer ring of its dirt, inclusive.</summary>
    private const int REACH = DIRT_WIDTH + 1;
    /// <summary>
    /// The cell that world position 0 falls in; Mark adds these to turn world metres into grid
    /// indices.
    /// </summary>
    private const int COLUMN_AT_ORIGIN = 12, ROW_AT_ORIGIN = 22;

    private static SkirtManager? s_Singleton;

    [Authored] private TileSet m_BraskConcrete = new(), m_SkarnConcrete = new();

    private SkirtSlave? m_Slave;
    /// <summary>
    /// Set by each building that ProcessBuilding marks, so the last one decides which concrete
    /// GetTile uses for the whole grid.
    /// </summary>
    private Faction m_Faction;
    /// <summary>
    /// What Paint last gave the island, kept so that the next call can send just the differences.
    /// </summary>
    private HashSet<Plot> m_Plots = [];

    public static SkirtManager? Get() => s_Singleton.Exists() ? s_Singleton : null;

    public static bool Exists() => s_Singleton.Exists();

    public override void CreateSkirts(bool forceBatch)
    {
        m_Slave ??= Get<SkirtSlave>();
        if (m_Slave != null)
        {
            // Adding ROW_AT_ORIGIN turns the land limit into a row: a limit of 10 gives row 32, or
            // TOTAL_GRID_LENGTH if that is lower. This grid's end and the slave's start share that
            // row. Without a slave, m_ZEnd is left as it was.
            float limit = PlayerBaseBounds.GetBuildableLandLimit(MapInfo.GetBuildAreaLevel());
            m_Slave.m_ZStart = m_ZEnd = Math.Min(Maths.Round(MathF.Abs(limit + ROW_AT_ORIGIN)), TOTAL_GRID_LENGTH);
        }

        if (Modes.InBattleOrReplay)
        {
            // There, a BattleYard paves the ground, which can burn. Only its wear is needed.
            ClearGroundStates();
            // Raise cannot lower a cell, so without the clearing first, marks of buildings that
            // have since moved would remain.
            CalculateTiles();
        }
        else
        {
            base.CreateSkirts(forceBatch);
            m_Slave?.CreateSkirts(forceBatch);
        }

        if (HomeIsland.Current is { } island)
            Paint(island);
    }

    public override Model? GetTile(int i, int j)
    {
        TileSet concrete = m_Faction == Faction.Skarn ? m_SkarnConcrete : m_BraskConcrete;
        return m_GroundStates[i, j] switch
        {
            GroundState.Concrete => Pick(concrete, TileShape.Full, i, j),
            GroundState.ConcreteEdge => Pick(concrete, GetConcreteShape(i, j), i, j),
            _ => base.GetTile(i, j),
        };
    }

    public TileShape GetConcreteShape(int i, int j)
    {
        // A cell in both an outer column and an outer row counts as a side, so the tests for row
        // ends skip it.
        bool isSide = IsOuterColumn(i), isEnd = !isSide && IsOuterRow(j);
        return isSide && Ground(i, j + 1) == GroundState.Concrete ? TileShape.EdgeN
            : isSide && Ground(i, j - 1) == GroundState.Concrete ? TileShape.EdgeS
            : isEnd && Ground(i + 1, j) == GroundState.Concrete ? TileShape.EdgeE
            : isEnd && Ground(i - 1, j) == GroundState.Concrete ? TileShape.EdgeW
            : GetShape(i, j, GroundState.Concrete, GroundState.Dirt);
    }

    public void ProcessBuilding(BuildingUnit? unit, BuildingData? row)
    {
        if (row == null || unit == null)
        {
            Log.Error($"SkirtManager.ProcessBuilding() Getting passed a null {(row == null ? "building" : "unit")}");
            return;
        }

        // These leave no mark in the grid, but Paint still gives those that are not at sea a plot.
        if (row.m_Role is BuildingRole.Wall or BuildingRole.Trap || row.IsHQ() || unit.GetCurrentElement() != MovementElement.Land)
            return;
        m_Faction = row.m_Faction;
        Vector2 size = BraskUtil.GridDimensionsToWorld(row.GetDimensions(), unit.Transform.Rotation);
        // Resource buildings of factions other than Brask stand on bare dirt.
        bool hasPad = row.m_Role != BuildingRole.Resource || row.m_Faction == Faction.Brask;
        Mark(unit.GetGridPosition2(), Maths.Round(size.X), Maths.Round(size.Y), hasPad ? GroundState.Concrete : GroundState.Dirt);
    }

    /// <summary>Gives the ground of a destroyed building back to the island. A headquarters' court stays, and walls have none.</summary>
    public void Abandon(BuildingUnit unit)
    {
        // Missing building data counts as nothing to abandon. The same goes for a unit with
        // neither an intact model from its damage effects nor a skinned model below it.
        if (unit.GetBuildingData()?.m_Role is not (null or BuildingRole.HQ or BuildingRole.Wall)
            && unit.GetCurrentElement() != MovementElement.Sea
            && (unit.Get<BuildingDamageEffects>()?.GetIntactModel() ?? unit.Object.GetBelow<SkinnedRenderer>()?.Model) is { } intact)
            HomeIsland.Current?.Abandon(PlotOf(unit), intact, unit.Transform.Rotation);
    }

    /// <summary>Marks a footprint and the cells around it. The order in which footprints are marked makes no difference.</summary>
    internal void Mark(Vector2 center, int width, int depth, GroundState footprint)
    {
        // With a REACH of 3, say, a width of 4 centred on 0 starts at -5 + 12 = 7 and spans 10
        // columns, 7 to 16; the footprint itself covers 10 to 13.
        int west = Maths.Round(center.X - (width / 2f + REACH)) + COLUMN_AT_ORIGIN;
        int south = Maths.Round(center.Y - (depth / 2f + REACH)) + ROW_AT_ORIGIN;
        int columns = width + 2 * REACH, rows = depth + 2 * REACH;
        for (int u = 0; u < columns; u++)
        {
            for (int v = 0; v < rows; v++)
            {
                // Steps inward from the nearest border of the marked area. If DIRT_WIDTH were 2, a
                // concrete footprint would get DirtEdge at 0, Dirt at 1, ConcreteEdge at 2 and
                // Concrete from 3 on, which is where the footprint begins.
                int fromRing = Math.Min(Math.Min(u, columns - 1 - u), Math.Min(v, rows - 1 - v));
                Raise(west + u, south + v, fromRing switch
                {
                    0 => GroundState.DirtEdge,
                    > DIRT_WIDTH => footprint,
                    DIRT_WIDTH when footprint == GroundState.Concrete => GroundState.ConcreteEdge,
                    _ => GroundState.Dirt,
                });
            }
        }
    }

    protected override void WhenCreated()
    {
        s_Singleton = this;
        base.WhenCreated();
    }

    protected override void CalculateTiles()
    {
        foreach (BuildingUnit unit in BuildingUnit.GetAllOnScreen())
            ProcessBuilding(unit, unit.GetBuildingData());
        // Concrete on the grid's border becomes an edge. This has to follow all marking, as a
        // later Raise would lift the cell back to Concrete, and it writes directly because Raise
        // refuses a lower rank.
        foreach ((int i, int j) in Cells)
        {
            if (m_GroundStates[i, j] == GroundState.Concrete && (IsOuterColumn(i) || IsOuterRow(j)))
                m_GroundStates[i, j] = GroundState.ConcreteEdge;
        }
    }

    /// <summary>
    /// The numbers serve twice: as precedence in Raise and as the wear that Paint reports. Dirt
    /// must stay between DirtEdge and ConcreteEdge, or overlapping footprints would cover each
    /// other wrongly.
    /// </summary>
    private static int RankOf(GroundState state) => state switch
    {
        GroundState.Concrete => 4,
        GroundState.ConcreteEdge => 3,
        GroundState.Dirt => WornGround.MOST,
        GroundState.DirtEdge => 1,
        _ => 0,
    };

    /// <summary>
    /// Shared by Paint and Abandon, so a building that has not moved or changed is described by the
    /// same values in both.
    /// </summary>
    private static Plot PlotOf(BuildingUnit unit)
    {
        Vector3 place = unit.GetGridPosition();
        Vector2 size = unit.GetDimensions();
        BuildingRole? role = unit.GetBuildingData()?.m_Role;
        return new Plot(place.X, place.Z, size.X, size.Y, role is BuildingRole.Wall or BuildingRole.Trap, QuarterOf(role));
    }

    private static Quarter QuarterOf(BuildingRole? role) => role switch
    {
        BuildingRole.Resource => Quarter.Works,
        BuildingRole.Turret => Quarter.Guns,
        _ => Quarter.Town,
    };

    private void Raise(int i, int j, GroundState state)
    {
        // Footprints near the border reach past the grid, and those cells are dropped. Keeping the
        // higher rank lets a neighbour's dirt never overwrite concrete.
        if (Contains(i, j) && RankOf(state) > RankOf(m_GroundStates[i, j]))
            m_GroundStates[i, j] = state;
    }

    /// <summary>Grass and dirt are painted. Only changed ground is repainted, in the background, so this is cheap enough for a drag.</summary>
    private void Paint(HomeIsland island)
    {
        // Cells outside this grid take their state from the slave, if there is one, so both grids
        // form one sheet of wear.
        island.SetWear(WornGround.Of(GRID_OFFSET.X, GRID_OFFSET.Z, TOTAL_GRID_WIDTH, TOTAL_GRID_LENGTH,
            (i, j) => RankOf(m_Slave == null || Contains(i, j) ? Ground(i, j) : m_Slave.Ground(i, j))));
        // The comparison relies on plots being equal by value, since PlotOf builds new ones on
        // each call.
        HashSet<Plot> wanted = [.. BuildingUnit.GetAllOnScreen().Where(static unit => unit.GetCurrentElement() != MovementElement.Sea).Select(PlotOf)];
        if (m_Plots.SetEquals(wanted))
            return;
        // A building dragged from x 5 to x 6 appears as one plot to remove and another to add.
        // m_Plots is replaced last because both differences are taken against the old set.
        foreach (Plot plot in m_Plots.Except(wanted))
            island.RemovePlot(plot);
        foreach (Plot plot in wanted.Except(m_Plots))
            island.AddPlot(plot);
        island.Refresh();
        m_Plots = wanted;
    }
}
