/*
 * Requests the templates from which buildings are made, keeps their handles, and joins a shared
 * prefab and a level's model into a unit in the scene. Each getter first starts the load if nobody
 * has, then returns the asset, or null while it is not there yet. LoadingUpdate requests ahead
 * what the player's base needs and holds up loading until it has arrived, so that Spawn finds its
 * templates. Later requests go through the same caches.
 */
using System.Collections;

namespace Ironvale.Game;

/// <summary>Loads the templates of the base's buildings and assembles them.</summary>
public sealed class PlayerBasePrefabLoader : BaseLoadingBehaviour
{
    /// <summary>By core id: one template for all levels.</summary>
    private readonly Dictionary<int, BundleAssetHandle<Template>?> m_UnitPrefabs = [];

    /// <summary>By the level's data id.</summary>
    private readonly Dictionary<int, BundleAssetHandle<Template>?> m_UnitModels = [];

    /// <summary>By name.</summary>
    private readonly Dictionary<string, BundleAssetHandle<Template>?> m_ConstructionPrefabs = [];

    public static PlayerBasePrefabLoader? Instance
    {
        // An instance that no longer exists reads as null, so callers can rely on a null check.
        get => field.Exists() ? field : null;
        private set;
    }

    /// <summary>Creates a building from its two templates.</summary>
    /// <param name="prefab">The part shared by all levels.</param>
    /// <param name="model">The model of its level.</param>
    public static BuildingUnitPlayerBase? Assemble(Template prefab, Template model, PlayerBuilding building)
    {
        BuildingData row = building.GetData();
        SceneObject made = World.Copy(prefab, building.GetPosition(), Quaternion.Identity);
        if (made.Get<BuildingUnitPlayerBase>() is not { } unit)
        {
            Log.Error($"PlayerBase.Spawn() Unit prefab does not have Unit component {row.m_Name}");
            // The copy is already in the scene, so it must be removed before giving up.
            World.Destroy(made);
            return null;
        }

        SceneObject look = World.Copy(model);
        Core.Util.AssignParent(look.Transform, made.Transform);
        unit.SetModelInstance(look);
        made.Name = $"{prefab.Name}_{building.GetBuildingID()}";
        unit.PlayerBuilding = building;
        unit.Register(building.GetBuildingID(), Team.Defender, -1, row, TunableHandle.Create(DBManager.Tables, row, 0));
        return unit;
    }

    public void LoadUnitPrefab(BuildingData row)
    {
        // Tests for the key, not the handle: a request that returned null is stored as well and is
        // not repeated.
        if (!m_UnitPrefabs.ContainsKey(row.m_CoreID))
            m_UnitPrefabs[row.m_CoreID] = BraskABM.LoadUnitBundleAsset<Template>(BraskABM.UnitBundleAssetType.Base, row);
    }

    public void LoadUnitModel(BuildingData row)
    {
        if (!IsUnitModelLoaded(row.m_ID))
            m_UnitModels[row.m_ID] = BraskABM.LoadUnitBundleAsset<Template>(BraskABM.UnitBundleAssetType.Model, row);
    }

    public Template? GetUnitPrefab(BuildingData row)
    {
        LoadUnitPrefab(row);
        return m_UnitPrefabs[row.m_CoreID]?.GetAsset();
    }

    /// <summary>
    /// Levels 1 and 2 of a building share a prefab but need two models. IsReady joins both getters
    /// with &amp; instead of &amp;&amp;, so that the first call starts both loads.
    /// </summary>
    public Template? GetUnitModel(BuildingData row)
    {
        LoadUnitModel(row);
        return m_UnitModels[row.m_ID]?.GetAsset();
    }

    /// <summary>True from the request on, also while the model is still loading.</summary>
    public bool IsUnitModelLoaded(int id) => m_UnitModels.ContainsKey(id);

    /// <summary>True when both templates are loaded.</summary>
    public bool IsReady(BuildingData row) => GetUnitPrefab(row) != null & GetUnitModel(row) != null;

    /// <summary>The scaffold for a building of this faction and size.</summary>
    public Template? GetConstructionSitePrefab(BuildingData row)
    {
        string name = SiteOf(row);
        LoadConstructionSite(name);
        return m_ConstructionPrefabs[name]?.GetAsset();
    }

    /// <summary>Logs and returns null if a template is missing.</summary>
    public BuildingUnitPlayerBase? Spawn(PlayerBuilding building, bool addBuilding)
    {
        if (!building.HasData)
        {
            Log.Error($"PlayerBase.Spawn() Building has no data {building.GetTypeID()}");
            return null;
        }

        BuildingData row = building.GetData();
        if (GetUnitPrefab(row) is not { } prefab)
        {
            Log.Error($"PlayerBase.Spawn() No prefab not loaded for {row.m_FullName}");
            return null;
        }

        if (GetUnitModel(row) is not { } model)
        {
            Log.Error($"[PlayerBasePrefabLoader] model is null for {row.m_FullName}");
            return null;
        }

        // Comes after the template checks, so a missing template leaves the list as it was. Pass
        // false for a building that is already listed, because AddBuilding logs a duplicate but
        // still adds it.
        if (addBuilding)
            PlayerData.GetPlayerBaseData().AddBuilding(building);
        return Assemble(prefab, model, building);
    }

    protected override void WhenCreated() => Instance = this;

    protected override IEnumerator LoadingUpdate()
    {
        yield return Wait.Until(static () => MapManager.IsDoneLoading);
        Faction faction = PlayerWallet.Get()?.GetPlayerFaction() ?? Faction.None;
        // Level 1 rows are enough here, since prefabs are cached by core id and serve all levels.
        foreach (BuildingData row in BuildingDB.GetValues()
            .Where(row => row is { m_Level: 1, m_Hidden: false, m_DebugIgnore: false } && row.m_Faction == faction))
        {
            LoadUnitPrefab(row);
            LoadConstructionSite(SiteOf(row));
        }

        // Only models of existing buildings are requested now; others load when a getter first
        // asks for them.
        foreach (PlayerBuilding building in PlayerData.GetPlayerBaseData().GetBuildings())
            LoadUnitModel(building.GetData());
        // A null handle counts as done, since null != false is true, so a failed request can't
        // block loading. The handles are listed anew at each check, which includes loads that
        // started during the wait.
        yield return Wait.Until(() => AllHandles().All(static handle => handle?.IsDone() != false));
    }

    /// <summary>
    /// A Skarn row with grid size 3 gives Site_Skarn_3_Model01. Any other faction, None included,
    /// gets the Ironvale name.
    /// </summary>
    private static string SiteOf(BuildingData row) => $"Site_{(row.m_Faction == Faction.Skarn ? "Skarn" : "Ironvale")}_{row.m_GridSize}_Model01";

    private void LoadConstructionSite(string name)
    {
        if (!m_ConstructionPrefabs.ContainsKey(name))
            m_ConstructionPrefabs[name] = BraskABM.Instance.LoadAssetAsyncFromCatalog<Template>(name);
    }

    private IEnumerable<BundleAssetHandle<Template>?> AllHandles() => m_UnitPrefabs.Values.Concat(m_UnitModels.Values).Concat(m_ConstructionPrefabs.Values);
}
