/*
 * Loads a map in stages: first the level and, if needed, the template of a base, then two
 * navigation scenes for land or sea, and last it hands the map's water and obstacle colliders to
 * Shore. When all loading passes are over, the base is put into the world. Other code waits for
 * IsDoneLoading before it relies on any of this.
 */
using System.Collections;

namespace Ironvale.Game;

/// <summary>Loads the island of the current mode, its navigation data and, on unowned islands, the predefined base.</summary>
public sealed class MapManager : BaseLoadingBehaviour
{
    [SceneName] public const string MAP_NAME_SKARN = "Skarn_Level01";
    [SceneName] public const string MAP_NAME_BRASK = "Ironvale_Level01";
    [SceneName] private const string LAND_NAVIGATION = "NavMesh", LAND_VEHICLE_NAVIGATION = "NavMeshVehicle";
    [SceneName] private const string SEA_NAVIGATION = "NavMeshWater", SEA_VEHICLE_NAVIGATION = "NavMeshVehicleWater";

    private static MapManager? s_Singleton;

    /// <summary>
    /// Stays null unless the battle is not PvP and names a base; waiting code must take null as
    /// done.
    /// </summary>
    private BundleAssetHandle<Template>? m_BasePrefab;

    /// <summary>The base that designers placed on the map, if any.</summary>
    [Authored] private SceneObject? m_Base;

    public static int AIR_GRAPH_MASK => NavAreas.Mask("Air");

    public static int LAND_TAG => NavAreas.Mask("Land");

    public static int WATER_TAG => NavAreas.Mask("Sea");

    public static int BEACH_TAG => NavAreas.Mask("Shore");

    public static int VEHICLE_LAND_TAG => NavAreas.Mask("VehicleLand");

    public static int VEHICLE_WATER_TAG => NavAreas.Mask("VehicleSea");

    public static int VEHICLE_BEACH_TAG => NavAreas.Mask("VehicleShore");

    public static bool IsDoneLoading => s_Singleton.Exists() && s_Singleton.IsLoadingFinished;

    public static MapManager? Get()
    {
        // Asking too early is only logged; the caller still gets the instance if one exists.
        if (!IsDoneLoading)
            Log.Error("MapManager.Get() No one should be trying to access us, we're not done loading");
        return s_Singleton.Exists() ? s_Singleton : null;
    }

    /// <summary>Returns the scene of a faction's home island.</summary>
    public static string HomeLevel(Faction owner) => owner == Faction.Brask ? MAP_NAME_BRASK : MAP_NAME_SKARN;

    protected override void WhenCreated() => s_Singleton = this;

    protected override IEnumerator LoadingUpdate()
    {
        BattleInitData? battle = Modes.InBattleOrReplay ? BattleInitData.Get() : null;
        BundleLevelHandle level = BraskABM.LoadLevelBundleAsset(LevelOf(battle), additive: true);
        // Without a battle the comparison is null == false, which does not hold, so no base is
        // loaded at home.
        if (battle?.IsPvp() == false && battle.GetPveBaseName() is { Length: > 0 } name)
            m_BasePrefab = BraskABM.Instance.LoadAssetAsyncFromCatalog<Template>(name);
        yield return Wait.Until(() => level.IsDone() && m_BasePrefab?.IsDone() != false);

        // Outside battles this is false, so the home island gets land navigation.
        bool isSea = battle?.GetMapElement() == MovementElement.Sea;
        BundleLevelHandle? troops = LoadNavigation(isSea ? SEA_NAVIGATION : LAND_NAVIGATION);
        BundleLevelHandle? vehicles = LoadNavigation(isSea ? SEA_VEHICLE_NAVIGATION : LAND_VEHICLE_NAVIGATION);
        yield return Wait.Until(() => troops?.IsDone() != false && vehicles?.IsDone() != false);
        // Must come after the waits, because it sees only colliders that are already in the world.
        CollectAreas();
    }

    protected override void AllLoadingPassesFinished()
    {
        // A loaded template takes precedence over the base set on the map; whichever is used moves
        // to the origin.
        if (m_BasePrefab?.GetAsset() is { } template)
            m_Base = World.Copy(template);
        if (!m_Base.Exists())
            return;
        Log.Info("Base instantiated");
        m_Base.Transform.Position = Vector3.Zero;
    }

    private static string LevelOf(BattleInitData? battle)
    {
        if (battle?.IsPvp() == false)
            return battle.GetEnemyMapName();
        // A PvP battle decides by its map's faction, otherwise the player's side counts. None has
        // to become Brask here, since HomeLevel would answer it with the Skarn map.
        return HomeLevel(battle?.GetMapFaction() ?? (Played.Side == Faction.None ? Faction.Brask : Played.Side));
    }

    private static BundleLevelHandle? LoadNavigation(string scene) => BraskABM.Instance.LoadSceneAsyncFromCatalog(scene, additive: true);

    private static void CollectAreas()
    {
        // Beach counts as an obstacle, so Shore reports it as blocked; colliders on other layers
        // are ignored.
        int water = Layers.Index(GameLayers.PATHFINDING_WATER);
        int[] obstacles = [Layers.Index(GameLayers.PATHFINDING_BEACH), Layers.Index(GameLayers.PATHFINDING_OBSTACLE)];
        foreach (Collider collider in World.All<Collider>())
        {
            if (collider.Object.Layer == water)
                Shore.AddWater(collider);
            else if (obstacles.Contains(collider.Object.Layer))
                Shore.AddObstacle(collider);
        }
    }
}
