/*
 * Keeps a local copy of the server's charge count and of the time its reset period began, and
 * derives the rest from them: time left, price and texts. OnLogin reads the limits and then asks
 * for the state; answers, battle rewards and purchases all pass through UpdateFromServer. Between
 * answers, the clock decides: once the period is over, the charges count as full whatever the
 * stored number says. EachFrame shows the pending message and watches for the refill.
 */
using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>Tracks the charges without which a battle pays no loot, and sells their early reset.</summary>
public sealed class BattleCargoManager : Singleton<BattleCargoManager>
{
    private int m_RemainingCharges;
    private DateTime m_ResetTimerStartTime = ServerTime.Epoch;
    /// <summary>
    /// Seconds since the last check for a refill, or null while no check is running.
    /// </summary>
    private float? m_UpdateTimer;
    /// <summary>
    /// Set when an update takes the charges from some to none, and kept until the player is in a
    /// mode where the toast may appear.
    /// </summary>
    private bool m_ChargesSpentNeedMessage;

    public int MaxCharges { get; private set; }

    public TimeSpan ResetTimerDuration { get; private set; }

    /// <summary>The price in Diamonds when the whole period is still to wait.</summary>
    public int MaxCost { get; private set; }

    private DateTime ResetTime => m_ResetTimerStartTime + ResetTimerDuration;

    public void OnLogin()
    {
        MaxCharges = GlobalTunableDB.Instance.GetInt("BattleCargo_MaxCharges");
        ResetTimerDuration = TimeSpan.FromSeconds(GlobalTunableDB.Instance.GetInt("BattleCargo_ResetDuration"));
        MaxCost = GlobalTunableDB.Instance.GetInt("BattleCargo_ResetDiamondCost");
        GetBattleCargoState();
    }

    public void GetBattleCargoState() => ServerInterface.GetBattleCargoState(OnReceivedBattleCargoState);

    public void Refresh() => GetBattleCargoState();

    /// <summary>The server refills them at the end of the period, however many are left, and reports it after the next battle.</summary>
    public int GetRemainingCharges() => IsResetTimerExpired() ? MaxCharges : m_RemainingCharges;

    public string GetRemainingChargesText() => GetRemainingChargesText(GetRemainingCharges());

    public string GetRemainingChargesText(int charges) => $"{charges}/{MaxCharges}";

    public float GetRemainingChargesPercent() => GetRemainingChargesPercent(GetRemainingCharges());

    /// <summary>
    /// With a maximum of 0, as before login, the result is 1 and not a division by zero.
    /// </summary>
    public float GetRemainingChargesPercent(int charges) => MaxCharges > 0 ? (float)charges / MaxCharges : 1;

    /// <summary>Zero while charges are left.</summary>
    public TimeSpan GetTimeToReset() => GetRemainingCharges() < 1 && !IsResetTimerExpired() ? ResetTime - ServerTime.UtcNow : TimeSpan.Zero;

    /// <summary>
    /// Cuts off fractions, so the last second before the reset already counts as 0.
    /// </summary>
    public int GetSecondsToReset() => (int)GetTimeToReset().TotalSeconds;

    /// <summary>
    /// The price falls in step with the time left: with a period of 8 hours, 2 hours left and a
    /// MaxCost of 100, it is 25. Fractions are dropped, so it can reach 0 shortly before the reset,
    /// and it is 0 while charges are left.
    /// </summary>
    public int GetCurrentResetCost() => ResetTimerDuration > TimeSpan.Zero ? (int)(GetTimeToReset() / ResetTimerDuration * MaxCost) : 0;

    public bool IsResetTimerExpired() => ServerTime.UtcNow > ResetTime;

    public BattleCargoState GetState() => new(GetRemainingCharges(), ServerTime.DateTimeToTimestamp(m_ResetTimerStartTime));

    /// <summary>Returns false, and sends nothing, if there is nothing to reset or the player can't pay.</summary>
    public bool PurchaseReset()
    {
        // Taken before the charges are refilled below, because with charges left the price would
        // be 0.
        int cost = GetCurrentResetCost();
        if (GetSecondsToReset() <= 0 || cost <= 0 || !CurrencyManager.Instance.CanAffordCost(CurrencyType.HardCurrency, cost))
            return false;

        // Charges and Diamonds change at once, without waiting for the server; its answer then
        // overwrites both with its own figures.
        m_RemainingCharges = MaxCharges;
        CurrencyManager.Instance.DeductCost(CurrencyType.HardCurrency, cost, CurrencySource.battle_cargo_reset);
        ServerInterface.PurchaseBattleCargoReset(OnPurchaseResetComplete);
        return true;
    }

    public void UpdateFromServer(BattleCargoState? state)
    {
        if (state == null)
            return;
        // Compares with the old count, so it must precede the assignment below. Going from 2 to 0
        // raises the flag, 0 to 0 doesn't, and the |= keeps a message that hasn't been shown yet.
        m_ChargesSpentNeedMessage |= m_RemainingCharges > 0 && state.RemainingCharges == 0;
        m_RemainingCharges = state.RemainingCharges;
        m_ResetTimerStartTime = ServerTime.TimestampToDateTime(state.ResetTimestamp);
    }

    protected override void WhenCreated()
    {
        // Both events are static and would go on calling a destroyed manager, so WhenDestroyed
        // must remove exactly these handlers.
        PlayerWallet.OnFactionChanged += OnFactionChanged;
        ServerInterface.OnBattleComplete += OnBattleComplete;
    }

    protected override void WhenDestroyed()
    {
        PlayerWallet.OnFactionChanged -= OnFactionChanged;
        ServerInterface.OnBattleComplete -= OnBattleComplete;
        base.WhenDestroyed();
    }

    protected override void EachFrame()
    {
        // While the mode changes, the message and the refill check both wait.
        if (Modes.IsChanging)
            return;
        if (m_ChargesSpentNeedMessage && Modes.Current is (GameMode.Base or GameMode.WorldMap))
        {
            m_ChargesSpentNeedMessage = false;
            ToastScreen.QueueToast(LocUtil.Localize("Text_BattleCargo_CargoUnavailable"));
        }

        CheckRefill();
    }

    private void CheckRefill()
    {
        if (m_UpdateTimer == null || GetRemainingCharges() > 0)
            return;
        m_UpdateTimer += Time.Step;
        if (m_UpdateTimer < 1)
            return;

        // Starts the next second, so the time left is looked at about once a second and not in
        // each frame.
        m_UpdateTimer = 0;
        if (GetSecondsToReset() < 1)
        {
            m_UpdateTimer = null;
            m_RemainingCharges = MaxCharges;
        }
    }

    private void OnFactionChanged(Faction faction) => Refresh();

    private void OnBattleComplete(Messages.BattleRewards rewards) => UpdateFromServer(rewards.battle_cargo);

    private void OnReceivedBattleCargoState(BattleCargoRefreshResponse response)
    {
        UpdateFromServer(response.BattleCargoState);
        // Starts the refill check if the server reports no charges; an answer without a state
        // doesn't match and leaves the timer alone.
        if (response.BattleCargoState is { RemainingCharges: <= 0 })
            m_UpdateTimer = 0;
    }

    private void OnPurchaseResetComplete(BattleCargoPurchaseResponse response)
    {
        UpdateFromServer(response.BattleCargoInfo);
        // The server's balances replace the locally reduced ones; without them the local deduction
        // stands.
        if (response.Currencies != null)
            CurrencyManager.Instance.SetCurrencies(response.Currencies, CurrencySource.battle_cargo_reset);
    }
}
