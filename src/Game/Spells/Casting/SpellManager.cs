/*
 * Loads in two steps: LoadingUpdate requests a plane template and the templates of the battle's
 * spells and waits for them, then AllLoadingPassesFinished walks the loaded templates and requests
 * the units they depend on. InstantiateSpell later turns a loaded template into a tuned and
 * registered spell; it does not load on demand, so the card's id must have gone through LoadSpell
 * before. Lookups by card id find only spells that were instantiated, not those merely loaded.
 * Instance ids come from a static counter that restarts with each new manager.
 */
using System.Collections;
using System.Diagnostics.CodeAnalysis;

namespace Ironvale.Game;

/// <summary>Loads the templates of a battle's spells, creates spell objects from them and finds those by card id.</summary>
public sealed class SpellManager : BaseLoadingBehaviour
{
    public const int INVALID_INSTANCE_ID = 0;

    private const string BRASK_PLANE = "Spell_Vireth_Model01";
    private const string SKARN_PLANE = "Spell_Intercepter_Model01";

    private static SpellManager? s_Singleton;
    private static int s_UniqueID;

    private readonly Dictionary<int, BaseSpell> m_Spells = [];
    /// <summary>
    /// A null handle is kept too: it counts as loaded, is not requested again, and FindPrefab
    /// reports it as not loaded.
    /// </summary>
    private readonly Dictionary<int, BundleAssetHandle<Template>?> m_SpellPrefabs = new(6);
    private BundleAssetHandle<Template>? m_PlanePrefab;

    /// <summary>Whether every template requested so far has arrived or failed.</summary>
    public bool AreTemplatesLoaded => m_SpellPrefabs.Values.Append(m_PlanePrefab).All(static handle => handle?.IsDone() != false);

    /// <summary>
    /// A call that comes too early is only logged; the caller still gets the instance, which may
    /// then be null or lack templates.
    /// </summary>
    public static SpellManager Get()
    {
        if (!s_Singleton.Exists() || !s_Singleton.IsLoadingFinished)
            Log.Error("SpellManager.Get() No one should be trying to access us, we're not done loading");
        return s_Singleton!;
    }

    /// <summary>The first spell created for a card id.</summary>
    public BaseSpell GetSpell(int spellDataID) => m_Spells[spellDataID];

    /// <summary>
    /// For cards of which no spell may have been created yet; GetSpell throws for such an id.
    /// </summary>
    public bool TryGetSpell(int spellDataID, [NotNullWhen(true)] out BaseSpell? spell) => m_Spells.TryGetValue(spellDataID, out spell);

    public Template? GetPlanePrefab() => m_PlanePrefab?.GetAsset();

    public void LoadSpell(int spellID)
    {
        if (!m_SpellPrefabs.ContainsKey(spellID) && DBManager.Tables.Spells.Get(spellID) is { } data)
            m_SpellPrefabs[spellID] = BraskABM.Instance.LoadAssetAsyncFromCatalog<Template>(data.m_Name);
    }

    /// <returns>Null, with a logged error, when the card or its template is missing.</returns>
    public BaseSpell? InstantiateSpell(int id, Team team)
    {
        if (DBManager.Tables.Spells.Get(id) is not { } data)
        {
            Log.Error($"SpellDB.Instantiate() No spell data for {id}");
            return null;
        }

        if (FindPrefab(data) is not { } prefab)
            return null;
        BaseSpell spell = World.Copy(prefab);
        spell.Object.Name = $"{team}_{prefab.Name}_{s_UniqueID}";
        SpellTunablesDB.TuneSpell(id, spell.Object);
        // Raised before use, the counter gives the first spell 1, so INVALID_INSTANCE_ID is not
        // handed out.
        spell.Register(++s_UniqueID, team, data);
        // A second spell of the same card is returned but not stored, so lookups keep finding the
        // first.
        m_Spells.TryAdd(id, spell);
        return spell;
    }

    protected override void WhenCreated()
    {
        s_Singleton = this;
        s_UniqueID = INVALID_INSTANCE_ID;
    }

    protected override void WhenDestroyed()
    {
        base.WhenDestroyed();
        // A newer manager may have taken the place already, and must keep it.
        if (s_Singleton == this)
            s_Singleton = null;
    }

    protected override IEnumerator LoadingUpdate()
    {
        yield return Wait.Until(UnitLoader.IsDoneLoading);
        BattleInitData setup = BattleInitData.Get();
        // Not by the player's faction: the replay of a raid shows the enemy's spells. While scouting, these are still the last battle's.
        bool isSkarn = setup.GetSpells().Any(static id => DBManager.Tables.Spells.Get(id)?.m_Faction == Faction.Skarn);
        m_PlanePrefab = BraskABM.Instance.LoadAssetAsyncFromCatalog<Template>(isSkarn ? SKARN_PLANE : BRASK_PLANE);
        // The level 1 flare is requested whatever the battle's lists contain; LoadSpell skips ids
        // that repeat.
        LoadSpell(CardNames.NameLevelToID(SpellData.FLARE, 1));
        foreach (int id in setup.GetSpells().Concat(setup.GetLeaderSpells()))
            LoadSpell(id);
        yield return Wait.Until(() => AreTemplatesLoaded);
    }

    /// <summary>Requests the units that the loaded spells summon.</summary>
    protected override void AllLoadingPassesFinished()
    {
        foreach ((int id, BundleAssetHandle<Template>? handle) in m_SpellPrefabs)
        {
            foreach (IUnitDependency summoner in handle?.GetAsset()?.Root.GetAllBelow<IUnitDependency>(inactive: true) ?? [])
            {
                // Tunables go first, so that GetDependencies answers for the tuned summoner.
                AbilityTunablesDB.ApplyAbilityTunables(id, summoner);
                foreach (int unitID in summoner.GetDependencies())
                    UnitLoader.Load(unitID);
            }
        }
    }

    private BaseSpell? FindPrefab(SpellData data)
    {
        if (!m_SpellPrefabs.TryGetValue(data.m_ID, out BundleAssetHandle<Template>? handle))
            Log.Error($"SpellDB.Spawn() No preload request for {data}");
        else if (handle?.GetAsset() is not { } template)
            Log.Error($"SpellDB.Spawn() Template not loaded for {data}");
        else if (template.Get<BaseSpell>() is not { } spell)
            Log.Error($"SpellDB.Spawn() Template has no spell component for {data}");
        else
            return spell;
        return null;
    }
}
