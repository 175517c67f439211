namespace Ironvale.Game;

/// <summary>The registry of a battle's units: it spawns them, finds them and updates them once per frame.</summary>
public sealed partial class UnitManager : Behaviour
{
    /// <summary>Passed as a spawn's instance id, it requests an automatic one.</summary>
    public const int INVALID_INSTANCE_ID = Unit.INVALID_ID;

    private const int CAPACITY = 100;

    private static UnitManager? s_Singleton;

    private readonly Dictionary<int, Unit> m_Units = new(CAPACITY);
    private readonly List<Unit?> m_UnitList = new(CAPACITY);
    private readonly List<BuildingUnit?> m_BuildingList = new(CAPACITY);
    private readonly List<SoldierUnit?> m_SoldierList = new(CAPACITY);
    private readonly UnitIndex m_Index;
    private readonly SquadIndex m_Squads;
    private readonly UnitQuery m_Query;
    private NewUnitQueue m_NewUnits = null!;
    private Unit? m_LeaderUnit;
    private int m_UpdateIndex;
    private bool m_UpdateEnabled = true;

    static UnitManager() => Host.OnReset(static () =>
    {
        s_Singleton = null;
        OnSpawnUnit = null;
        OnSpawnSquad = null;
    });

    public UnitManager()
    {
        m_Index = new UnitIndex(m_UnitList);
        m_Squads = new SquadIndex(m_UnitList);
        m_Query = new UnitQuery(m_UnitList, m_Index);
    }

    internal BattleMemory Memory { get; } = new();

    /// <summary>Before movement and projectiles; in the late pass, before joints and animation tracks.</summary>
    public override int Order => -500;

    public static bool Exists() => s_Singleton != null;

    /// <summary>Null outside a battle.</summary>
    public static UnitManager? Get() => s_Singleton;

    /// <summary>
    /// The shared query, reset to all living units. This empties the list that its last run returned, so copy results
    /// before applying hits or pushing behaviours.
    /// </summary>
    public static UnitQuery GetQuery()
    {
        UnitQuery query = s_Singleton?.m_Query ?? throw new InvalidOperationException("There are no units outside a battle");
        query.Clear();
        return query;
    }

    public Unit? GetUnit(int id) => m_Units.GetValueOrDefault(id);

    /// <summary>The live slot list; removed units leave null slots.</summary>
    public List<Unit?> GetUnitList() => m_UnitList;

    /// <inheritdoc cref="GetUnitList"/>
    public List<BuildingUnit?> GetAllBuildings() => m_BuildingList;

    /// <inheritdoc cref="GetUnitList"/>
    public List<SoldierUnit?> GetAllSoldiers() => m_SoldierList;

    /// <summary>
    /// Refills a list with the units, dead or alive, whose hit box may be within a radius, in slot order. It holds some
    /// that are a little farther away, so callers still apply their own range test.
    /// </summary>
    public void GetUnitsNear(Vector3 position, float radius, List<Unit> result) => m_Index.Collect(position, radius, result);

    /// <summary>The living members in slot order.</summary>
    public List<Unit> GetSquad(int squadID)
    {
        List<Unit> members = [];
        GetSquad(squadID, members);
        return members;
    }

    /// <summary>Refills a list with the living members in slot order.</summary>
    public void GetSquad(int squadID, List<Unit> result) => m_Squads.Collect(squadID, result);

    public Unit? GetLeader() => m_LeaderUnit.Exists() && !m_LeaderUnit.GetHealth().IsDead() ? m_LeaderUnit : null;

    /// <summary>Those spawned in this frame, which are in no list yet.</summary>
    public IEnumerable<Unit> GetNewUnits() => m_NewUnits.Units;

    /// <summary>Lets the units that were just spawned join the registry now.</summary>
    public void UpdateNewUnits() => m_NewUnits.UpdateQueue(lateUpdate: false);

    public void EnableUpdates(bool enable) => m_UpdateEnabled = enable;

    public void Add(Unit unit)
    {
        if (!m_Units.TryAdd(unit.GetID(), unit))
        {
            Log.Error($"UnitManager.Add() Duplicate unit ID {unit.GetID()}");
            return;
        }

        FillSlot(m_UnitList, unit);
        if (unit is BuildingUnit building)
            FillSlot(m_BuildingList, building);
        if (unit is SoldierUnit soldier)
            FillSlot(m_SoldierList, soldier);
        m_Index.Invalidate();
        m_Squads.Invalidate();
    }

    public void RemoveUnit(int id)
    {
        if (!m_Units.Remove(id, out Unit? unit))
            return;
        m_UnitList[m_UnitList.IndexOf(unit)] = null;
        if (unit is BuildingUnit building)
            m_BuildingList[m_BuildingList.IndexOf(building)] = null;
        if (unit is SoldierUnit soldier)
            m_SoldierList[m_SoldierList.IndexOf(soldier)] = null;
        m_Index.Invalidate();
        m_Squads.Invalidate();
        AttackTokenManager.ReturnTokens(id);
    }

    internal void OnSquadChanged() => m_Squads.Invalidate();

    protected override void WhenCreated()
    {
        s_Singleton = this;
        m_NewUnits = Object.Add<NewUnitQueue>();

        // An aborted battle leaves its totals behind.
        BattleDamageHandler.Instance.ClearDamageDealtInfo();
    }

    protected override void WhenDestroyed()
    {
        if (s_Singleton == this)
            s_Singleton = null;
    }

    protected override void EachFrame()
    {
        m_Index.Invalidate();
        if (!m_UpdateEnabled)
            return;
        BaseTargetingSO.ReplenishTokens();
        if (Time.Beats > 0)
            AdvanceUpdateIndex();
        for (int i = 0, count = m_UnitList.Count; i < count; i++)
            m_UnitList[(i + m_UpdateIndex) % count]?.OnUpdate();
        UpdateNewUnits();
    }

    protected override void AfterFrame()
    {
        m_Index.Invalidate();
        for (int i = 0, count = m_UnitList.Count; i < count; i++)
            m_UnitList[(i + m_UpdateIndex) % count]?.OnLateUpdate();
    }

    private static void FillSlot<T>(List<T?> slots, T unit)
        where T : Unit
    {
        int free = slots.IndexOf(null);
        if (free < 0)
            slots.Add(unit);
        else
            slots[free] = unit;
    }

    /// <summary>Units take turns at going first, because the frame's target scans are rationed.</summary>
    private void AdvanceUpdateIndex()
    {
        for (int step = 1; step < m_UnitList.Count; step++)
        {
            int slot = (m_UpdateIndex + step) % m_UnitList.Count;
            if (m_UnitList[slot] == null)
                continue;
            m_UpdateIndex = slot;
            return;
        }
    }
}
