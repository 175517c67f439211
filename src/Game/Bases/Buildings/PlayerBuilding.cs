using System.Globalization;

namespace Ironvale.Game;

/// <summary>One building of a base: its data, position and construction state.</summary>
public sealed partial class PlayerBuilding
{
    private BuildingUnitPlayerBase? m_Unit;
    private BuildingData? m_Data;
    private ConstructionState m_ConstructionState = ConstructionState.AwaitingConfirmation;
    private Vector3 m_Position;
    private int m_BuildingID;
    private bool m_Destroyed;

    /// <summary>Raised when it is removed from its base.</summary>
    public event Action? OnDestroyed;

    public event Action<Vector3>? OnMoved;

    /// <summary>Raised just before its scene object is replaced.</summary>
    public event Action? OnBuildingChanged;

    public enum ConstructionState
    {
        Completed,
        UnderConstruction,
        AwaitingConfirmation,
        ConstructionConfirmed,
        UpgradeConfirmed,
    }

    public bool HasData => m_Data != null;

    /// <summary>Until the server confirms a new building its id is 0, or -1 for a wall that the player is continuing.</summary>
    public bool HasServerID => m_BuildingID > 0;

    public BuildingData GetData() => m_Data ?? throw new InvalidOperationException("The building has no row");

    public int GetTypeID() => m_Data?.m_ID ?? CardData.INVALID_ID;

    public int GetBuildingID() => m_BuildingID;

    public void SetBuildingID(int id)
    {
        m_BuildingID = id;
        GetUnit()?.SetID(id);
    }

    /// <summary>Null until it has been spawned.</summary>
    public BuildingUnitPlayerBase? GetUnit() => m_Unit.Exists() ? m_Unit : null;

    public void SetUnit(BuildingUnitPlayerBase unit)
    {
        if (m_Destroyed)
            Log.Error("PlayerBuilding.GetUnit: Trying to set the unit on a destroyed PlayerBuilding.");
        else
            m_Unit = unit;
    }

    public Vector3 GetPosition()
    {
        if (GetUnit() is { } unit)
            m_Position = unit.GetGridPosition();
        return m_Position;
    }

    public void SetPosition(Vector3 position)
    {
        m_Position = position;
        GetUnit()?.MoveTo(position);
        OnMoved?.Invoke(position);
    }

    public ConstructionState GetConstructionState() => m_ConstructionState;

    public bool IsCompleted() => m_ConstructionState == ConstructionState.Completed;

    /// <summary>False until its first construction has ended. During upgrades, it works as before.</summary>
    public bool IsInUse => GetData().m_Level > 1 || IsCompleted();

    public bool IsUnderConstruction() => m_ConstructionState == ConstructionState.UnderConstruction;

    public bool IsConstructionAwaitingConfirmation() => m_ConstructionState == ConstructionState.AwaitingConfirmation;

    public bool IsConstructionConfirmed() => m_ConstructionState == ConstructionState.ConstructionConfirmed;

    public bool IsUpgradeConfirmed() => m_ConstructionState == ConstructionState.UpgradeConfirmed;

    public bool IsDestroyed() => m_Destroyed;

    public bool IsHQ() => GetData().IsHQ();

    public bool IsStorage() => GetData().IsStorage();

    public bool IsIntelStorage() => GetData().IsIntelStorage();

    public bool IsProducer() => GetData().IsProducer();

    public bool CanMove() => GetData().CanMove();

    public bool IsGarrison() => GetData().IsGarrison();

    public bool IsHelipad() => GetData().IsHelipad();

    public bool IsMaxLevel() => GetData().GetNextLevelData() == null;

    public void InitializeWithType(int typeID, ConstructionState state)
    {
        m_Data = BuildingDB.Get(typeID);
        m_ConstructionState = state;
        UpdateProductionAndStorageStats();
    }

    public void InitializeFromUpdate(int buildingID, BuildingUpdate update)
    {
        bool isComplete = update.state == BuildingUpdate.STATE_COMPLETED;
        InitializeWithType(NameId.Of(update.buildingType), isComplete ? ConstructionState.Completed : ConstructionState.UnderConstruction);
        if (!isComplete && m_Data != null)
            m_ConstructionTimer.InitTimer((m_Data.m_BuildTime * 60) - (ServerTime.UtcNowTimestamp - update.startTime));
        m_Position = new Vector3(Number(update.x), 0, Number(update.z));
        m_BuildingID = buildingID;
        m_UncollectedProduction = update.uncollectedResource;
    }

    /// <summary>Removes it from its base and from the scene.</summary>
    public void DestroyBuilding()
    {
        m_Destroyed = true;
        PlayerData.GetPlayerBaseData().RemoveBuilding(this);
        OnDestroyed?.Invoke();
    }

    /// <summary>Called once per frame for the active faction's buildings.</summary>
    public void Update()
    {
        UpdateTimers();
        UpdateConstruction();
        UpdateAfterConstruction();
        UpdateRepair();
        UpdateCollectionMarker();
        UpdateModel();
    }

    /// <summary>Brings production and construction time up to date. Outside the base, and for the other faction, nothing else does.</summary>
    public void UpdateTimers()
    {
        UpdateProduction();
        if (HasServerID)
            m_ConstructionTimer.Update();
    }

    public override string ToString() => m_Data == null ? nameof(PlayerBuilding) : $"{m_Data.m_Name} {m_BuildingID}";

    private static float Number(string text) =>
        float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out float value) ? value : 0;
}
