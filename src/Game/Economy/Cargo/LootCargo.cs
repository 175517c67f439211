namespace Ironvale.Game;

/// <summary>One of the player's crates: its timer, its price and how it is opened.</summary>
public sealed partial class LootCargo
{
    /// <summary>Crate slots per faction.</summary>
    public const int MAX_CARGOS = 7;

    /// <summary>Extra seconds added to a timer after login, so that a crate is never opened before the server allows it.</summary>
    private const int ALLOWANCE = 29;

    private readonly string m_CargoCoreID;
    private readonly CargoGrade m_Grade;
    private readonly int m_PvpTier;
    private readonly SafeTimer m_UnlockTimer = new();
    private int m_SlotIndex;
    private CargoState m_State;

    public LootCargo(CargoServerUpdate update)
    {
        m_CargoCoreID = update.type;
        m_Grade = GetCargoGradeForName(update.type);
        m_State = update.opened_state != 0 ? CargoState.Unlocking : CargoState.Closed;
        m_SlotIndex = update.slot;
        m_PvpTier = update.pvpTier;
        StartTimer(update.startTime);
    }

    public enum CargoState
    {
        Closed,
        Unlocking,
        Ready,
        Open,
    }

    /// <summary>The state before a payment opened the crate; null for a normal opening.</summary>
    public CargoState? StateBeforeFinalOpen { get; private set; }

    /// <summary>Whether it opens without a payment. A tutorial crate never becomes ready by itself.</summary>
    public bool IsWaitOver => m_State == CargoState.Ready || (m_State == CargoState.Unlocking && GetTimeRemaining() <= 0);

    public static CargoGrade GetCargoGradeForName(string cargoID)
    {
        if (cargoID == "Cargo_RateUs")
            return CargoGrade.Gold;
        return Enum.TryParse(cargoID, out CargoGrade grade) ? grade : CargoGrade.None;
    }

    public string GetID() => m_CargoCoreID;

    public CargoGrade GetGrade() => m_Grade;

    public CargoState GetState() => m_State;

    public int GetTier() => m_PvpTier;

    public int GetSlotIndex() => m_SlotIndex;

    public void SetSlotIndex(int slot) => m_SlotIndex = slot;

    public CargoShipmentContents? GetData()
    {
        CargoShipmentContents? data = CargoShipmentContentsDB.Get(m_CargoCoreID);
        if (data == null)
            Log.Error($"LootCargo.Constructor: Could not find cargo data matching ID {m_CargoCoreID}.");
        return data;
    }

    /// <summary>
    /// True if the record describes this crate with its timer still running. A new timer would add the allowance once more. Free crates move
    /// up from slot to slot, and theirs end at a fixed time.
    /// </summary>
    public bool IsStillUnlocking(CargoServerUpdate update) =>
        m_State == CargoState.Unlocking && m_Grade != CargoGrade.Free && update.opened_state != 0 && update.type == m_CargoCoreID;

    public float GetTimeRemaining() => m_UnlockTimer.GetRemainingTime();

    public float GetMaxUnlockTime() => GetData() is { } data ? CargoRules.GetUnlockSeconds(data) : float.PositiveInfinity;

    public int GetFullUnlockCost() => GetData() is { } data ? CargoRules.GetUnlockPrice(data) : int.MaxValue;

    public int GetImmediateUnlockCost() =>
        m_State != CargoState.Closed && GetData() is { } data ? CargoRules.GetUnlockPrice(data, GetTimeRemaining()) : GetFullUnlockCost();

    public void StartUnlock()
    {
        if (m_State != CargoState.Closed)
            return;
        float seconds = GetMaxUnlockTime();
        m_UnlockTimer.InitTimer(seconds);
        m_State = CargoState.Unlocking;
        BreadcrumbManager.SetLocalNotification(LocUtil.Localize("CargoText_NOTIFY_CargoReady"), seconds);
    }

    /// <summary>Call once per frame; a tutorial crate waits for its step.</summary>
    public void Update()
    {
        if (m_State != CargoState.Unlocking)
            return;
        m_UnlockTimer.Update();
        if (m_UnlockTimer.IsDone() && m_Grade != CargoGrade.Tutorial)
            m_State = CargoState.Ready;
    }

    /// <summary>Makes the crate ready immediately if the player can pay; the server deducts the price when it is opened.</summary>
    public bool ImmediateUnlock()
    {
        if (m_State is CargoState.Ready or CargoState.Open)
            return false;
        int cost = GetImmediateUnlockCost();
        if (!CurrencyManager.Instance.CanAffordCost(CurrencyType.HardCurrency, cost))
        {
            NeedCurrencyScreen.Prompt(CurrencyType.HardCurrency, cost);
            return false;
        }

        m_UnlockTimer.InitTimer(0);
        m_State = CargoState.Ready;
        return true;
    }

    public void OpenFinal(CargoState? stateBefore)
    {
        StateBeforeFinalOpen = stateBefore;
        if (m_State == CargoState.Unlocking && GetTimeRemaining() <= 0)
            m_State = CargoState.Ready;
        if (m_State != CargoState.Ready || !CargoManager.OpenTimedCargo(this, UI.NonCombatHud.ShowCargoMenu))
            return;
        m_State = CargoState.Open;
    }

    private void StartTimer(long startTime)
    {
        long now = ServerTime.UtcNowTimestamp;
        if (m_Grade == CargoGrade.Free)
        {
            m_UnlockTimer.InitTimer(startTime - now + ALLOWANCE);
        }
        else if (m_Grade == CargoGrade.Victory || m_State == CargoState.Unlocking)
        {
            float full = GetMaxUnlockTime();
            long duration = float.IsFinite(full) ? (long)full : 0;
            long elapsed = now - startTime;
            m_UnlockTimer.InitTimer(elapsed >= duration ? 0 : duration - elapsed + ALLOWANCE);
        }
    }
}
