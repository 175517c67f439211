using Ironvale.Game.Island;

namespace Ironvale.Game;

/// <summary>A building in a scene, aligned to the grid, on a plinth or a raft.</summary>
public abstract class BuildingUnit : Unit
{
    /// <summary>Above this height a building gets no plinth.</summary>
    private const float HIGHEST_GROUND = 1;

    [Authored] private Template? m_SkirtPrefab;
    [Authored] private Template? m_PlatformPrefab;
    [Authored] private Template? m_SmokePrefab;

    private SceneObject? m_Skirt;
    private SkinnedRenderer? m_Model;

    /// <summary>Null in a battle, unless the player is defending their own base.</summary>
    public PlayerBuilding? PlayerBuilding { get; internal set; }

    /// <summary>The raft under a building on water.</summary>
    public SceneObject? Platform { get; private set; }

    /// <summary>The building itself, without what stands on it.</summary>
    public SkinnedRenderer? Model => m_Model.Exists() ? m_Model : m_Model = Object.GetBelow<SkinnedRenderer>();

    /// <summary>The buildings of the base under attack in a battle or replay, else those of the player's base.</summary>
    public static IEnumerable<BuildingUnit> GetAllOnScreen() => Modes.InBattleOrReplay
        ? UnitManager.Get()?.GetAllBuildings().OfType<BuildingUnit>() ?? []
        : PlayerData.GetPlayerBaseData().GetBuildings().Select(static building => building.GetUnit()).OfType<BuildingUnit>();

    /// <summary>
    /// Whether nobody may be drawn within it. That holds until its collapse is over, but nothing is left of a piece of wall, and traps lie flat on
    /// the ground.
    /// </summary>
    public bool IsSolid => GetBuildingData()?.m_Role switch
    {
        BuildingRole.Trap => false,
        BuildingRole.Wall => !GetHealth().IsDead(),
        _ => true,
    };

    /// <summary>Whether anybody aims at it, also between two hits.</summary>
    public bool IsEmbattled => GetTargetable().GetTargetingMeCount() > 0;

    public BuildingData? GetBuildingData() => GetData() as BuildingData;

    public override float GetHitBoxRadius() => GetBuildingData()?.m_GridRadius ?? base.GetHitBoxRadius();

    /// <summary>Width and depth of its footprint.</summary>
    public Vector2 GetDimensions() =>
        GetBuildingData() is { } row ? BraskUtil.GridDimensionsToWorld(row.GetDimensions(), Transform.Rotation) : Vector2.Zero;

    public Transform GetGridTransform() => Transform;

    public Vector3 GetGridPosition() => Transform.Position;

    public Vector2 GetGridPosition2() => Core.Util.Vector3To2(GetGridPosition());

    public override void Register(int id, Team team, int squad, UnitData data, TunableHandle tunableHandle)
    {
        // An opponent's building may have the same id as one of the player's.
        if (!Modes.InBattleOrReplay)
            PlayerBuilding ??= PlayerData.GetPlayerBaseData().GetBuilding(id);
        base.Register(id, team, squad, data, tunableHandle);
        SetTransform(GetRootTransform());
        SnapToGrid();
        UpdateCurrentElement();
        RaiseModel();
        UpdateSkirt();
    }

    /// <summary>Adapts the building to the ground at its current position.</summary>
    protected void UpdateCurrentElement()
    {
        if (GetBuildingData() is not { } row)
            return;
        SetCurrentElement(
            row.IsHQ() ? MovementElement.Both
            : row.m_DeployElement != MovementElement.Both ? row.m_DeployElement
            : Modes.InBattleOrReplay ? GetElementAround()
            : Shore.GetElement(GetGridPosition()));
    }

    /// <summary>Gives a model its cached shadow, its chimney smoke and the halos of its lamps.</summary>
    protected void Furnish(SceneObject model)
    {
        SetStatic(model);
        Chimneys.Light(model, m_SmokePrefab);
        if (HomeIsland.Current is { } island && model.GetBelow<SkinnedRenderer>() is { } renderer)
            Lamps.Light(renderer.Object, island.Halos);
    }

    protected void UpdateSkirt()
    {
        bool needsSkirt = GetCurrentElement() == MovementElement.Land && GetGridPosition().Y < HIGHEST_GROUND;
        m_Skirt = Lay(m_Skirt, m_SkirtPrefab, needsSkirt, BraskUtil.SKIRT_HEIGHT + 0.01f);
        Platform = Lay(Platform, m_PlatformPrefab, GetCurrentElement() is MovementElement.Sea or MovementElement.Both, 0);
    }

    /// <summary>A ruin lies on the ground itself.</summary>
    protected void ShowSkirt(bool isShown) => m_Skirt?.Active = isShown;

    /// <summary>A building on the shoreline can be reached from land and from sea.</summary>
    private MovementElement GetElementAround()
    {
        Vector2 size = GetDimensions() + new Vector2(2), corner = GetGridPosition2() + (size / 2);
        int east = Maths.Round(corner.X), north = Maths.Round(corner.Y), west = east - (int)size.X, south = north - (int)size.Y;
        MovementElement element = ElementAt(east, north);
        bool isUniform = ElementAt(east, south) == element && ElementAt(west, north) == element && ElementAt(west, south) == element;
        return isUniform ? element : MovementElement.Both;

        static MovementElement ElementAt(int x, int z) => Shore.GetTileElement(new TileManager.Tile(x, z));
    }

    private SceneObject? Lay(SceneObject? laid, Template? template, bool isNeeded, float height)
    {
        if (isNeeded == laid.Exists() || template == null)
            return laid;
        if (!isNeeded)
        {
            World.Destroy(laid);
            return null;
        }

        laid = World.Copy(template, Transform);
        laid.Transform.LocalPosition = new Vector3(0, height, 0);
        SetStatic(laid);
        return laid;
    }

    /// <summary>Static objects have their shadow drawn once and cached.</summary>
    internal static void SetStatic(SceneObject part, bool isStatic = true)
    {
        foreach (SkinnedRenderer renderer in part.GetAllBelow<SkinnedRenderer>(inactive: true))
            renderer.IsStatic = isStatic;
    }

    private void SnapToGrid()
    {
        // Add-ons are aligned to their slots instead of the grid.
        if (GetBuildingData() is not { } row || AddOnSlots.NeedsSlot(DBManager.Tables, row))
            return;
        Vector2 size = GetDimensions();
        Transform.Position = BraskUtil.ClampPositionToGrid(GetGridPosition(), Maths.Round(size.X), Maths.Round(size.Y));
    }

    /// <summary>Lifts the model onto its plinth, if it has one.</summary>
    private void RaiseModel()
    {
        if (m_SkirtPrefab == null || GetBuildingData() is not { } row)
            return;
        bool isOnPlinth = row.m_Role is not (BuildingRole.Resource or BuildingRole.Trap) && GetCurrentElement() == MovementElement.Land;
        if (!isOnPlinth && !row.IsIntel())
            return;
        foreach (Transform child in Transform.Children)
            child.LocalPosition += new Vector3(0, BraskUtil.SKIRT_HEIGHT, 0);
    }
}
