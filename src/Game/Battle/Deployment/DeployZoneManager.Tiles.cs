/*
 * Records which tiles are playable, occupied or close to a building, and answers from this whether
 * an element may land on a tile. After loading, buildings reserve their tiles first and the map's
 * colliders follow, so that clearing colliders can free ground that buildings took. Reservations
 * carry the Transform that made them, by which a destroyed building's tiles are found again. The
 * overlay meshes are built from these sets, so a change to the sets must mark them as dirty.
 */
using static Ironvale.Game.TileManager;

namespace Ironvale.Game;

/// <summary>The tile sets, built once from the battle's buildings and the map's zone colliders.</summary>
public sealed partial class DeployZoneManager
{
    private const string PLAYABLE = "Playable", BLOCKER = "DeployBlocker", CLEAR = "DeployZone";

    private readonly TileSet<Transform> m_PlayableTiles = new();
    private readonly TileSet<Transform> m_BlockedTiles = new();

    /// <summary>The rings around buildings.</summary>
    private readonly TileSet<Transform> m_BuildingTiles = new();

    /// <summary>Frees the footprint and the ring of a destroyed building.</summary>
    public void ReleaseTiles(Transform owner)
    {
        m_BlockedTiles.ReleaseAll(owner);
        m_BuildingTiles.ReleaseAll(owner);
        SetMeshesDirty();
        // While no zone is shown, the dirty meshes can wait until one is.
        if (m_DeployElement != MovementElement.Unassigned)
            UpdateZoneMesh();
    }

    /// <summary>
    /// The first failing test names the state, so unplayable or unreachable ground is not reported
    /// as blocked. Free deployment lifts the rings, but footprints and blockers still refuse.
    /// </summary>
    public DeployableState GetDeployableState(Tile tile, MovementElement element, bool freeDeploy)
    {
        if (!m_PlayableTiles.IsReserved(tile))
            return DeployableState.NotPlayable;
        if (!BraskUtil.CanPathToElement(element, tile.GetElement()))
            return DeployableState.CantPathTo;
        bool isBlocked = m_BlockedTiles.IsReserved(tile) || (!freeDeploy && IsNearBuilding(tile, element));
        return isBlocked ? DeployableState.Blocked : DeployableState.Deployable;
    }

    protected override void PostLoadStart()
    {
        foreach (BuildingUnit? building in UnitManager.Get()!.GetAllBuildings())
        {
            if (building.Exists() && building.Get<ObstacleBehaviour>() != null)
                ReserveBuilding(building);
        }

        int areas = OpponentData.Get().GetBaseAreasUnlocked();
        foreach (Collider collider in World.All<Collider>().Where(collider => Allowed(collider, areas)))
            ApplyCollider(collider);
        SetMeshesDirty();
    }

    /// <summary>
    /// Colliders under another parent, or none, pass. If the number is 2, those under Area2 pass
    /// and those under Area0 and Area1 don't: the areas replace each other and don't add up.
    /// </summary>
    private static bool Allowed(Collider collider, int areas) =>
        collider.Transform.Parent?.Name is not (("Area0" or "Area1" or "Area2") and var parent) || parent == $"Area{areas}";

    /// <summary>
    /// The corner lies just past the far end, and tiles count back from it. From x = 10 with size
    /// 3, margin 0 takes 9 to 7 and margin 1 takes 10 to 6, so a ring includes the footprint.
    /// </summary>
    private static void ReserveRect(TileSet<Transform> set, Tile corner, Vector2 size, int margin, Transform owner)
    {
        for (int i = 1 - margin; i <= size.X + margin; i++)
        {
            for (int k = 1 - margin; k <= size.Y + margin; k++)
                set.Reserve(new Tile(corner.x - i, corner.z - k), owner);
        }
    }

    /// <summary>The tiles whose centres lie under the collider's upper surface.</summary>
    private static IEnumerable<Tile> OnCollider(Collider collider)
    {
        Bounds bounds = collider.Bounds;
        var first = new Tile(bounds.Min);
        for (int x = first.x; x <= MathF.Ceiling(bounds.Max.X); x++)
        {
            for (int z = first.z; z <= MathF.Ceiling(bounds.Max.Z); z++)
            {
                var tile = new Tile(x, z);
                // The ray starts .1 above the top and is half the collider's height long. At
                // height 2 it ends .9 below the top, and a surface deeper than that yields no
                // tile.
                if (collider.Raycast(new Ray(tile.GetPosition(bounds.Max.Y + .1f), -Vector3.UnitY), bounds.Size.Y / 2, out _))
                    yield return tile;
            }
        }
    }

    private static void CreateNavObstacle(BoxCollider box)
    {
        SceneObject obstacle = World.Create(box.Name + "_NavmeshObstacle");
        obstacle.Transform.Position = box.Transform.Position + box.Center;
        obstacle.Transform.Rotation = box.Transform.Rotation;
        obstacle.Add<NavObstacle>().Size = box.Size;
    }

    /// <summary>Only buildings that the element could walk up to keep it away.</summary>
    private bool IsNearBuilding(Tile tile, MovementElement element)
    {
        if (m_BuildingTiles.GetTileInfo(tile) is not { } owners)
            return false;
        foreach (Transform owner in owners)
        {
            // What counts is the ground under the building, not the tile asked about.
            if (owner.Exists() && BraskUtil.CanPathToElement(element, new Tile(owner.Position).GetElement()))
                return true;
        }

        return false;
    }

    private void ReserveBuilding(BuildingUnit building)
    {
        BuildingData data = building.GetBuildingData()!;
        Vector2 size = building.GetDimensions(), far = building.GetGridPosition2() + size / 2;
        var corner = new Tile(Maths.Round(far.X), Maths.Round(far.Y));
        ReserveRect(m_BlockedTiles, corner, size, 0, building.Transform);
        // Walls, traps and an HQ that isn't an outpost's block their footprint but get no ring.
        if (data.m_Role is not (BuildingRole.Wall or BuildingRole.Trap) && (!data.IsHQ() || data.IsOutpostHQ()))
            ReserveRect(m_BuildingTiles, corner, size, SkirtManagerBase.DIRT_WIDTH, building.Transform);
    }

    private void ApplyCollider(Collider collider)
    {
        // The first match decides, and case matters: a name with both Playable and DeployZone adds
        // playable tiles and clears nothing.
        if (collider.Name.Contains(PLAYABLE, StringComparison.Ordinal))
        {
            foreach (Tile tile in OnCollider(collider))
                m_PlayableTiles.Reserve(tile, collider.Transform);
        }
        else if (collider.Name.Contains(BLOCKER, StringComparison.Ordinal))
        {
            if (collider is BoxCollider box)
                CreateNavObstacle(box);
            foreach (Tile tile in OnCollider(collider))
                m_BlockedTiles.Reserve(tile, collider.Transform);
        }
        else if (collider.Name.Contains(CLEAR, StringComparison.Ordinal))
        {
            foreach (Tile tile in OnCollider(collider))
            {
                m_BlockedTiles.ForceRelease(tile);
                m_BuildingTiles.ForceRelease(tile);
            }
        }
    }
}
