/*
 * Switches the battle cargo section between the charges and the offer to reset them, and handles
 * the paid reset. SetupBattleCargo redraws everything from BattleCargoManager, which is asked anew
 * each time, so no count or price is stored here. A click on the reset button leads to the
 * currency prompt or to a confirmation, whose callback buys the reset and redraws the section.
 */
using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>The battle cargo section: the charges left, or the time and price of their reset.</summary>
public sealed partial class CratePanel
{
    [Authored] public SceneObject? BattleCargoAvailable { get; private set; }
    [Authored] public Text? ChargeCountText { get; private set; }
    [Authored] public ProgressBar? ChargeBar { get; private set; }
    [Authored] public SceneObject? BattleCargoUnavailable { get; private set; }
    [Authored] public Button? ResetButton { get; private set; }
    [Authored] public Text? ResetCostText { get; private set; }
    [Authored] public Text? ResetTimerText { get; private set; }

    private static BattleCargoManager BattleCargo => BattleCargoManager.Instance!;

    public void SetupBattleCargo()
    {
        // One test drives both objects, so exactly one of them is active; the reset time and price
        // are written only when they are shown.
        bool hasCharges = BattleCargo.GetRemainingCharges() > 0;
        BattleCargoAvailable!.Active = hasCharges;
        BattleCargoUnavailable!.Active = !hasCharges;
        LocUtil.AssignText(ChargeCountText, BattleCargo.GetRemainingChargesText());
        ChargeBar!.Value = BattleCargo.GetRemainingChargesPercent();
        if (!hasCharges)
            UpdateBattleCargoTimerAndCostText();
    }

    public void UpdateBattleCargoTimerAndCostText()
    {
        LocUtil.AssignText(ResetTimerText, UI.Util.SecondsToDayHrMin(BattleCargo.GetSecondsToReset()));
        int cost = BattleCargo.GetCurrentResetCost();
        Prices.WriteOnButton(ResetCostText, cost);
        // The price rounds down, and in the last minutes there is nothing left to sell.
        ResetButton!.Object.Active = cost > 0;
    }

    public void OnBattleCargoResetButtonClicked()
    {
        // The charges may have been refilled since the last redraw, and then there is nothing to
        // reset.
        if (BattleCargo.GetRemainingCharges() > 0)
            return;
        // Read once, so that the check, the message and the confirmation all use the same figure.
        int cost = BattleCargo.GetCurrentResetCost();
        if (!CurrencyManager.Instance.CanAffordCost(CurrencyType.HardCurrency, cost))
        {
            NeedCurrencyScreen.Prompt(CurrencyType.HardCurrency, cost);
            return;
        }

        ScreenManager.Get().OpenScreen<HardCurrencyConfirmScreen>(ScreenType.HardCurrencyConfirm)?.Initialize(
            LocUtil.Localize("Text_BattleCargo_Title"), LocUtil.Localize("Text_BattleCargo_ResetMessage", cost), cost, OnResetBattleCargoConfirmed);
    }

    /// <summary>
    /// Runs as the callback of the confirmation, and redraws at once so that the section doesn't
    /// wait for the next periodic update.
    /// </summary>
    public void OnResetBattleCargoConfirmed()
    {
        BattleCargo.PurchaseReset();
        SetupBattleCargo();
    }
}
