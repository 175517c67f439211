using System.Collections;

namespace Ironvale.Game;

/// <summary>
/// Loads the battle template and the model of every unit that can appear in a battle. Its first pass loads and spawns the
/// defenders; a later pass, after the squad is chosen, adds the attacker's cards.
/// </summary>
public sealed class UnitLoader : BaseLoadingBehaviour
{
    /// <summary>Units that summoned units summon are still loaded; theirs are not.</summary>
    private const int DEPENDENCY_DEPTH = 2;

    private const int CAPACITY = 30;

    private static UnitLoader? s_Singleton;

    private readonly OrderedDictionary<int, BundleAssetHandle<Template>?> m_UnitPrefabs = new(CAPACITY);
    private readonly OrderedDictionary<int, BundleAssetHandle<Template>?> m_UnitModels = new(CAPACITY);
    private readonly Dictionary<int, Vector2> m_UnitExtents = [];
    private readonly HashSet<int> m_DependenciesProcessed = [];
    private bool m_FirstLoadingPass = true;

    static UnitLoader() => Host.OnReset(static () => s_Singleton = null);

    /// <summary>The loader even while it is loading, for callers that handle a missing template themselves.</summary>
    internal static UnitLoader? Current => s_Singleton;

    public static UnitLoader? Get()
    {
        if (!IsDoneLoading())
            Log.Error("UnitLoader.Get() No one should be trying to access us, we're not done loading");
        return s_Singleton;
    }

    public static bool Exists() => s_Singleton != null;

    public static bool IsDoneLoading() => s_Singleton?.IsLoadingFinished == true;

    public static void Load(int id) => s_Singleton?.LoadUnit(id);

    /// <summary>Hit-box radius and height.</summary>
    public static Vector2 CalculateExtents(Collider collider)
    {
        switch (collider)
        {
            case BoxCollider box:
                return new Vector2((box.Size.X + box.Size.Z) / 4, box.Size.Y);
            case CapsuleCollider capsule:
                return new Vector2(capsule.Radius, capsule.Height);
            default:
                Log.Warning($"UnitLoader.CalculateExtents() Collider {collider.Name} has unexpected type {collider.GetType().Name}");
                return Vector2.One;
        }
    }

    public void LoadUnit(int id)
    {
        if (m_UnitPrefabs.ContainsKey(id) || UnitDB.Get().GetUnitData(id) is not { } data)
            return;
        m_UnitModels[id] = BraskABM.LoadUnitBundleAsset<Template>(BraskABM.UnitBundleAssetType.Model, data);
        m_UnitPrefabs[id] = BraskABM.LoadUnitBundleAsset<Template>(BraskABM.UnitBundleAssetType.Battle, data);
    }

    /// <summary>Null while it is loading or when the asset is missing.</summary>
    public Template? GetUnitPrefab(int id) => Find(m_UnitPrefabs, id, nameof(GetUnitPrefab));

    /// <inheritdoc cref="GetUnitPrefab"/>
    public Template? GetModelPrefab(int id) => Find(m_UnitModels, id, nameof(GetModelPrefab));

    /// <summary>Hit-box radius and height of a card's units, before any is spawned.</summary>
    public Vector2 GetExtents(int id)
    {
        if (m_UnitExtents.TryGetValue(id, out Vector2 extents))
            return extents;
        if (FindCollider(id) is not { } collider)
            return Vector2.One;
        extents = CalculateExtents(collider);
        m_UnitExtents[id] = extents;
        return extents;
    }

    protected override void WhenCreated() => s_Singleton = this;

    protected override void WhenDestroyed()
    {
        base.WhenDestroyed();
        if (s_Singleton == this)
            s_Singleton = null;
    }

    protected override IEnumerator LoadingUpdate()
    {
        yield return Wait.Until(static () => MapManager.IsDoneLoading);
        if (m_FirstLoadingPass)
        {
            LoadDefenders();
            LoadReplayUnits();
        }
        else
        {
            LoadSquad();
        }

        yield return Wait.Until(AreAllLoaded);
        for (int depth = 0; depth < DEPENDENCY_DEPTH; depth++)
        {
            LoadDependencies();
            yield return Wait.Until(AreAllLoaded);
        }
    }

    protected override void AllLoadingPassesFinished()
    {
        if (!m_FirstLoadingPass || UnitManager.Get() is not { } units)
            return;
        m_FirstLoadingPass = false;
        if (BattleInitData.Get().IsPvp())
        {
            foreach (OpponentData.Building building in OpponentData.Get().GetBuildings())
                units.SpawnBuilding(building);
        }
        else
        {
            SpawnerManager.Spawn();
        }

        // Walls come before any behaviour starts. Behaviours spawn units too, but in a replay only once its first tick starts them,
        // and the walls would otherwise get other ids there.
        TTNetwork.ReadNetworkState();
        units.UpdateNewUnits();
        SkirtManager.Get()?.CreateSkirts(forceBatch: true);
    }

    private static Template? Find(OrderedDictionary<int, BundleAssetHandle<Template>?> handles, int id, string caller)
    {
        if (!handles.TryGetValue(id, out BundleAssetHandle<Template>? handle))
            Log.Error($"UnitLoader.{caller}() {id} not loaded");
        return handle?.GetAsset();
    }

    /// <summary>
    /// Behaviours name the cards they spawn only once they are tuned, so a throw-away copy is asked. The others are tuned too:
    /// the first tuning of a class is slow, and would otherwise fall on the frame of a drop.
    /// </summary>
    private static List<int> GetDependencies(int id, Template prefab)
    {
        List<int> cards = [.. prefab.Root.GetAll<IUnitDependency>().SelectMany(static component => component.GetDependencies())];
        TunableHandle? handle = null;
        foreach (UnitProcess shared in prefab.Root.Get<Unit>()?.Processes.References ?? [])
        {
            handle ??= TunableHandle.Create(DBManager.Tables, UnitDB.Get().GetUnitData(id)!, BattleInitData.Get().GetRank(id));
            UnitProcess copy = World.Copy(shared);
            handle.Tune(copy);
            cards.AddRange((copy as IUnitDependency)?.GetDependencies() ?? []);
            World.DestroyNow(copy);
        }

        return cards;
    }

    private void LoadDefenders()
    {
        if (!BattleInitData.Get().IsPvp())
        {
            SpawnerManager.Load();
            return;
        }

        foreach (OpponentData.Building building in OpponentData.Get().GetBuildings())
            LoadUnit(building.DataID);
    }

    private void LoadReplayUnits()
    {
        if (!Modes.InReplay || BattleInitData.GetReplayData() is not { } replay)
            return;
        foreach (ReplayDataSpawn spawn in replay.SpawnEvents)
        {
            LoadUnit(spawn.UnitID);
            UnitManager.Get()?.ReserveID(spawn.InstanceID);
        }
    }

    private void LoadSquad()
    {
        foreach (var card in BattleInitData.Get().GetCards())
            LoadUnit(card.ID);
    }

    private void LoadDependencies()
    {
        List<int> cards = [];
        foreach ((int id, BundleAssetHandle<Template>? handle) in m_UnitPrefabs)
        {
            if (m_DependenciesProcessed.Add(id) && handle?.GetAsset() is { } prefab)
                cards.AddRange(GetDependencies(id, prefab));
        }

        cards.ForEach(LoadUnit);
    }

    private bool AreAllLoaded() => m_UnitPrefabs.Values.Concat(m_UnitModels.Values).All(static handle => handle?.IsDone() != false);

    /// <summary>The template's collider, else the model's.</summary>
    private Collider? FindCollider(int id)
    {
        Template? prefab = m_UnitPrefabs.GetValueOrDefault(id)?.GetAsset(), model = m_UnitModels.GetValueOrDefault(id)?.GetAsset();
        if (prefab?.Root.GetBelow<Collider>(inactive: true) is { } own)
            return own;
        if (prefab == null || model == null)
        {
            Log.Error($"UnitLoader.GetExtents() {id} not loaded");
            return null;
        }

        Collider? collider = model.Root.GetBelow<Collider>(inactive: true);
        if (collider == null)
            Log.Warning($"UnitLoader.CalculateExtents() Couldn't find collider on {model.Name}");
        return collider;
    }
}
