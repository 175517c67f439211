/*
 * Holds the row, position and construction state of one base building, and the timer that measures
 * its remaining build time. One of the two initializers has to run first, because GetData and the
 * members built on it throw while there is no row. InitializeWithType sets the row and state;
 * InitializeFromUpdate goes through it, then restores timer, position, id and uncollected goods
 * from server data. The state and the timer are separate: a timer that runs out does not change
 * the state here, SetConstructionComplete does.
 */
using System.Globalization;

namespace Ironvale.Game;

/// <summary>One building of a base: its row, its place, and how far its construction has come.</summary>
public sealed partial class PlayerBuilding
{
    private readonly SafeTimer m_ConstructionTimer = new();
    private BuildingData? m_Data;
    private ConstructionState m_ConstructionState = ConstructionState.AwaitingConfirmation;
    private Vector3 m_Position;
    private int m_BuildingID;
    private float m_UncollectedProduction;

    public enum ConstructionState
    {
        Completed,
        UnderConstruction,
        AwaitingConfirmation,
        ConstructionConfirmed,
        UpgradeConfirmed,
    }

    public bool HasData => m_Data != null;

    /// <summary>Bought outright: it takes no time.</summary>
    public bool IsInstantBuilding { get; private set; }

    /// <summary>A running construction was finished early for Diamonds.</summary>
    public bool IsInstantComplete { get; private set; }

    /// <summary>What lacks is paid in Diamonds.</summary>
    public bool CanSpendHardCurrency { get; private set; }

    public BuildingData GetData() => m_Data ?? throw new InvalidOperationException("The building has no row");

    /// <summary>
    /// Unlike GetData, this doesn't throw without a row but returns INVALID_ID, so it can be called
    /// before initialization.
    /// </summary>
    public int GetTypeID() => m_Data?.m_ID ?? CardData.INVALID_ID;

    /// <summary>The server's id; 0 until it has answered for a new building.</summary>
    public int GetBuildingID() => m_BuildingID;

    public void SetBuildingID(int id) => m_BuildingID = id;

    public Vector3 GetPosition() => m_Position;

    public ConstructionState GetConstructionState() => m_ConstructionState;

    public bool IsUnderConstruction() => m_ConstructionState == ConstructionState.UnderConstruction;

    public void SetConstructionComplete() => m_ConstructionState = ConstructionState.Completed;

    public void SetInstantBuild() => IsInstantBuilding = true;

    public void SetInstantComplete() => IsInstantComplete = true;

    public void SetCanSpendHardCurrency() => CanSpendHardCurrency = true;

    public bool IsHQ() => GetData().IsHQ();

    public bool IsProducer() => GetData().IsProducer();

    public void InitializeWithType(int typeID, ConstructionState state)
    {
        m_Data = DBManager.Tables.Buildings.Get(typeID);
        m_ConstructionState = state;
    }

    public void InitializeFromUpdate(int buildingID, PlayerData.BuildingUpdate update)
    {
        // Any state other than completed counts as under construction.
        bool isComplete = update.state == PlayerData.BuildingUpdate.STATE_COMPLETED;
        InitializeWithType(NameId.Of(update.buildingType), isComplete ? ConstructionState.Completed : ConstructionState.UnderConstruction);
        // The build time is in minutes, the timer in seconds. A row of 5 minutes that started 120
        // seconds ago leaves 300 - 120 = 180. Without a row there is no build time, so the timer
        // stays untouched.
        if (!isComplete && m_Data != null)
            m_ConstructionTimer.InitTimer((m_Data.m_BuildTime * 60) - (ServerTime.UtcNowTimestamp - update.startTime));
        m_Position = new Vector3(Number(update.x), 0, Number(update.z));
        m_BuildingID = buildingID;
        m_UncollectedProduction = update.uncollectedResource;
    }

    /// <summary>One second more than the build time, so that the server is never asked too early.</summary>
    public void StartConstructionTimer() => m_ConstructionTimer.InitTimer(IsInstantBuilding ? 0 : (GetData().m_BuildTime * 60) + 1);

    public float GetConstructionTime() => m_ConstructionTimer.GetRemainingTime();

    /// <summary>In minutes.</summary>
    public float GetMaxUpgradeTime() => DBManager.Tables.GetNextLevelData(GetData())?.m_BuildTime ?? 0;

    /// <summary>A speed-up item ran the timer out.</summary>
    public bool IsCompletedWithSpeedUp { get; private set; }

    /// <summary>
    /// Records that the item finished the job, but leaves the construction state as it is. The
    /// result is true even if time remains.
    /// </summary>
    public bool DoSpeedUp(int seconds)
    {
        m_ConstructionTimer.ApplyDeltaTime(-seconds);
        if (m_ConstructionTimer.IsDone())
            IsCompletedWithSpeedUp = true;
        return true;
    }

    /// <summary>
    /// The cast drops the fraction: half of a capacity of 25 becomes 12.
    /// </summary>
    public void CheatSetUncollectedProductionPercent(float percent) =>
        m_UncollectedProduction = (int)(Math.Clamp(percent, 0, 1) * GetData().m_ProductionCapacity);

    public override string ToString() => $"{m_Data?.m_Name} {m_BuildingID}";

    /// <summary>
    /// The invariant culture reads "1.5" alike on devices whose language uses a decimal comma. Text
    /// that is missing or no number becomes 0.
    /// </summary>
    private static float Number(string text) =>
        float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out float value) ? value : 0;
}
