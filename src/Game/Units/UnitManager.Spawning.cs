using Ironvale.Game.Core;

namespace Ironvale.Game;

/// <summary>Creates units from their battle template and their model.</summary>
public sealed partial class UnitManager
{
    private readonly HashSet<int> m_UsedIDs = [];
    private readonly HashSet<int> m_ReservedIDs = [];

    /// <summary>Holds the components that replace the targeting of every defender that is not a building.</summary>
    [Authored] private Template? m_DefenderBehaviours;

    private int m_UniqueID;
    private int m_UniqueSquadID;

    public static event Action<Unit>? OnSpawnUnit;

    /// <summary>Raised after <see cref="OnSpawnUnit"/> for each member of a deployed squad.</summary>
    public static event Action<Unit>? OnSpawnSquad;

    public int GetNextSquadID() => ++m_UniqueSquadID;

    /// <summary>Keeps automatic ids away from one that a replay will ask for later.</summary>
    public void ReserveID(int instanceID) => m_ReservedIDs.Add(instanceID);

    /// <summary>Finds out in playback which of the cards the battle has summoned near that place.</summary>
    /// <returns>0 if the replay doesn't say which; null if no such unit is missing, and outside playback.</returns>
    public int? FindMissingSummon(int[] cards, Vector3 summoner) => ReplayManager.FindMissingSummon(cards, summoner, m_UsedIDs);

    /// <returns>Null when the unit cannot be made, with an error in the log, and in playback when the battle had no such unit.</returns>
    public Unit? Spawn(
        UnitData data, TunableHandle tunables, Vector3 position, Quaternion rotation, Team team,
        int squad = Unit.NO_SQUAD, int overrideInstanceID = INVALID_INSTANCE_ID)
    {
        if (m_UsedIDs.Contains(overrideInstanceID))
        {
            Log.Error($"UnitManager.SpawnSingle() Trying to spawn a unit with a duplicate ID {overrideInstanceID}");
            return null;
        }

        bool isSummoned = overrideInstanceID == INVALID_INSTANCE_ID;
        if ((isSummoned && !ReplayManager.AllowsSummon(data.m_ID, m_UsedIDs)) || Assemble(data, position, rotation, team) is not { } unit)
            return null;
        int id = isSummoned ? ReplayManager.FindSummonID(data.m_ID, position, m_UsedIDs) ?? NextAutomaticID() : overrideInstanceID;
        m_UsedIDs.Add(id);
        unit.Register(id, team, squad, data, tunables);
        unit.Name = $"{team}_{data.m_FullName}_{id}";
        m_NewUnits.Add(unit);
        if (Modes.InReplay)
            UpdateNewUnits();

        // The defender's hero post may hold the same card at the same level.
        if (team == Team.Attacker && data.m_ID == BattleInitData.Get().GetLeader())
            m_LeaderUnit = unit;
        OnSpawnUnit?.Invoke(unit);
        return unit;
    }

    public Unit? SpawnSingle(
        Vector3 position, Quaternion rotation, int id, int rank, Team team, int squadID = Unit.NO_SQUAD, int instanceID = INVALID_INSTANCE_ID)
    {
        if (UnitDB.Get().GetUnitData(id) is { } data)
            return Spawn(data, TunableHandle.Create(DBManager.Tables, data, rank), position, rotation, team, squadID, instanceID);
        Log.Error($"UnitManager.SpawnSingle() No unit data for {id}");
        return null;
    }

    /// <summary>Spawns all members of a card in formation. Two or more get a new squad id when none is given.</summary>
    /// <returns>Null for an unknown card; a member that could not be made is a null entry.</returns>
    public Unit?[]? SpawnSquad(Vector3 position, Quaternion rotation, int id, TunableHandle tunables, Team team, int squadID = Unit.NO_SQUAD)
    {
        if (UnitDB.Get().GetUnitData(id) is not { } data)
        {
            Log.Error($"UnitManager.SpawnSquad() No unit data for {id}");
            return null;
        }

        var members = new Unit?[Math.Max(tunables.Instances, 1)];
        if (members.Length > 1 && squadID < 0)
            squadID = GetNextSquadID();
        for (int i = 0; i < members.Length; i++)
        {
            members[i] = Spawn(data, tunables, position + UnitFormation.GetSquadOffset(id, members.Length, i), rotation, team, squadID);
            if (members[i] is { } member)
                OnSpawnSquad?.Invoke(member);
        }

        return members;
    }

    /// <summary>Spawns a building of the opponent's base under the id that the server knows it by.</summary>
    public Unit? SpawnBuilding(OpponentData.Building building) => BuildingDB.Get(building.DataID) == null
        ? null
        : SpawnSingle(building.GetPosition(), Quaternion.Identity, building.DataID, RankupData.NO_RANK, Team.Defender, Unit.NO_SQUAD, building.InstanceID);

    private Unit? Assemble(UnitData data, Vector3 position, Quaternion rotation, Team team)
    {
        if (UnitLoader.Current is not { } loader || loader.GetUnitPrefab(data.m_ID) is not { } prefab || loader.GetModelPrefab(data.m_ID) is not { } model)
        {
            Log.Error($"UnitManager.SpawnSingle() No prefab not loaded for {data.m_FullName}");
            return null;
        }

        SceneObject clone = World.Copy(prefab, position, rotation);
        if (clone.Get<Unit>() is not { } unit)
        {
            Log.Error($"UnitManager.SpawnSingle() Unit prefab does not have Unit component {data.m_FullName}");
            World.Destroy(clone);
            return null;
        }

        if (team == Team.Defender && data is not BuildingData && m_DefenderBehaviours != null)
        {
            World.DestroyNow(clone.Get<TargetingBehviour>());
            Util.DuplicateBehaviours(clone, m_DefenderBehaviours.Root, Util.DuplicateBehaviourMode.UseShared);
        }

        Util.AssignParent(World.Copy(model, clone.Transform).Transform, clone.Transform);
        return unit;
    }

    private int NextAutomaticID()
    {
        do
            m_UniqueID--;
        while (m_UsedIDs.Contains(m_UniqueID) || m_ReservedIDs.Contains(m_UniqueID));
        return m_UniqueID;
    }
}
