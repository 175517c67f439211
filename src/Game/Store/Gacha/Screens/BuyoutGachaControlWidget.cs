/*
 * Fills the locker page and turns its clicks into requests. Initialize picks the locker and its
 * drop table, then sets title, timer, final prize, tiles, progress and buttons from the manager's
 * current counts; it has to run again to show new ones. The click handlers check expiry first,
 * then status or price, and only then call BuyoutGachaManager. Between refreshes only the timer
 * and the prices are rewritten.
 */
using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>The locker's prizes with their stock, its timer, and the buttons that draw, claim and refill.</summary>
public sealed partial class BuyoutGachaControlWidget : Behaviour
{
    [Authored] private Image m_BGImage = null!;
    [Authored] private Text m_TitleText = null!, m_TimerText = null!;
    [Authored] private GachaItem m_GachaItemPrefab = null!;
    [Authored] private Grid m_ScrollViewGrid = null!;
    [Authored] private ProgressBar m_ProgressbarLeftRate = null!;
    [Authored] private Text m_TextLeftCount = null!;
    [Authored] private GachaItem m_FinalItem = null!;
    [Authored] private Text m_FinalItemName = null!;
    [Authored] private GachaActionButton m_BuyRewardButton = null!, m_BuyRewardButtonMultitimes = null!;
    [Authored] private GachaActionButton m_ClaimBuyoutButton = null!, m_ResetButton = null!;

    [Authored] private GetMoreButton m_GetMoreButton = null!;

    private int m_MultiRollCount;

    private static BuyoutGachaManager Manager => BuyoutGachaManager.Instance!;

    private static Faction Faction => PlayerWallet.Get()!.GetPlayerFaction();

    /// <summary>Shows how much of the locker's stock has been drawn.</summary>
    public static void ShowDrawn(ProgressBar bar, Text text, int drawn, int total)
    {
        int shown = Math.Min(drawn, total);
        // An empty locker counts as fully drawn, which also avoids dividing by zero. With 3 of 12
        // drawn the bar stands at 0.25; 13 of 12 is shown as 12 of 12, with the text for a
        // finished locker.
        bar.Value = total == 0 ? 1 : shown / (float)total;
        LocUtil.AssignText(text, LocUtil.Localize(drawn < total ? "Text_Buyout_RewardLeft" : "Text_Buyout_Done", shown, total));
    }

    public void Initialize()
    {
        // Without an active locker, the row that the tables list as running now for the player's
        // faction is shown instead.
        BuyoutGachaData? gacha = Manager.GetActiveBuyoutGachaData() ?? BuyoutGachaDB.Instance.GetRunning(Faction, ServerTime.UtcNow);
        if (gacha == null || BuyoutDropTableDB.Instance.GetTable(gacha.BuyoutDropTableCoreID) is not { } table)
            return;
        LocUtil.LocalizeAndAssignText(m_TitleText, gacha.TitleLocalizeKey);
        UpdateTimer();
        // Title and timer are already set here; without a final prize for this faction the rest of
        // the page stays as it was.
        if (table.GetFinalItem(Faction) is not { } final)
            return;

        m_FinalItem.Setup(final, 0);
        LocUtil.AssignText(m_FinalItemName, final.GetTitleText());
        m_BGImage.Sprite = BuyoutGachaManager.GetBGSprite();
        CreateUnitModel(CardDB.GetCardDataByName(final.ItemName));
        ListPrizes(table);
        // One call gives status and both counts, so bar and buttons agree: 47 of 50 drawn leaves 3
        // for the stock checks.
        GachaStatus status = Manager.GetGachaStatus(out int drawn, out int total);
        UpdateProgressbar(drawn, total);
        Updatebuttons(status, gacha, total - drawn);
    }

    public void RefreshPrices()
    {
        foreach (GachaActionButton button in (GachaActionButton[])[m_BuyRewardButton, m_BuyRewardButtonMultitimes, m_ResetButton])
            button.ShowPrice();
        ShowWayToMissing();
    }

    public void onBuyReward(int times)
    {
        // The cast comes before the multiplication, so a large count times the price is computed
        // as a long and can't overflow an int. If the player can't pay, CanPay has already opened
        // the popup and no request is sent.
        if (GetOpenGacha() is { } gacha && CanPay(gacha.GetRollCurrencyType(), (long)times * gacha.RollcostValue))
            Manager.TryBuyoutGacha(gacha.ID, times);
    }

    public void onBuyRewardxTimes() => onBuyReward(m_MultiRollCount);

    public void onClaimFinalItem()
    {
        if (GetOpenGacha() is { } gacha && Expect(GachaStatus.ReadyToClaim))
            Manager.TryClaimFinalItem(gacha.ID);
    }

    public void onReset()
    {
        // The price is checked last, so the popup for missing currency appears only when a refill
        // is really due.
        if (GetOpenGacha() is { } gacha && Expect(GachaStatus.ReadyToReset) && CanPay(gacha.GetResetCurrencyType(), gacha.ResetCostValue))
            Manager.TryGachaReset(gacha.ID);
    }

    /// <summary>
    /// A setting below 1 becomes 1, so the multiple draw never asks for zero prizes.
    /// </summary>
    protected override void WhenCreated() => m_MultiRollCount = Math.Max(1, GlobalTunableDB.Instance.GetInt("BuyoutGacha_MultiRoll_Count", 0));

    protected override void EachFrame() => UpdateTimer();

    /// <summary>Shows a message and returns null if the locker has ended.</summary>
    private static BuyoutGachaData? GetOpenGacha()
    {
        // If the server has sent no locker, the comparison with null also leads into this branch;
        // the result may then be null, and the callers do nothing.
        if (Manager.GetActiveGachaDataFromServer()?.IsExpired() != true)
            return Manager.GetActiveBuyoutGachaData();

        ConfirmationScreen.Instance?.Open(new ConfirmationInfo
        {
            LocalizedTitleText = LocUtil.Localize("Text_TimeExpired_Title"),
            LocalizedDescriptionText = LocUtil.Localize("Text_TimeExpired_Desc"),
            LocalizedConfirmButtonText = LocUtil.Localize("Text_Common_Okay"),
            ShowCancelButton = false,
        });
        return null;
    }

    /// <summary>
    /// Opens the popup for the missing currency as a side effect, so callers only have to stop on
    /// false.
    /// </summary>
    private static bool CanPay(CurrencyType currency, long price)
    {
        bool canAfford = CurrencyManager.Instance.CanAffordCost(currency, price);
        if (!canAfford)
            NeedCurrencyScreen.Prompt(currency, price);
        return canAfford;
    }

    /// <summary>
    /// Asks the manager again at the click, since the buttons show the status from the last
    /// Initialize.
    /// </summary>
    private static bool Expect(GachaStatus status)
    {
        bool isExpected = Manager.GetGachaStatus(out _, out _) == status;
        if (!isExpected)
            Log.Error("onClaimBuyoutPrize is failed");
        return isExpected;
    }

    /// <summary>
    /// A shown refill button decides; otherwise the single draw does, so currency lacking only for
    /// the multiple draw isn't offered here.
    /// </summary>
    private void ShowWayToMissing() =>
        m_GetMoreButton.Show(m_ResetButton.Object.Active ? m_ResetButton.Missing : m_BuyRewardButton.Missing);

    private void UpdateTimer()
    {
        if (Manager.GetActiveGachaDataFromServer() is { } running)
            LocUtil.AssignText(m_TimerText, DropTexts.GetTimeLeftText(ServerTime.TimestampToDateTime(running.end)));
    }

    private void ListPrizes(BuyoutDropTableData table)
    {
        // The final tile is authored and not a copy, so it has to survive the clearing.
        foreach (GachaItem tile in m_ScrollViewGrid.Object.GetAllBelow<GachaItem>(inactive: true).Where(tile => tile != m_FinalItem))
            World.DestroyNow(tile.Object);
        foreach (BuyoutDropData prize in table.Get())
        {
            // The final prize has its own tile, and prizes of other factions are left out.
            if (prize.FactionFilter == Faction && prize.RollType != BuyoutRollType.BuyoutFinalItem)
                World.Copy(m_GachaItemPrefab, m_ScrollViewGrid.Transform).Setup(prize, Manager.GetCurrentRollCount(prize.ID));
        }

        // Copies are added at the end of the grid, so the final tile is moved behind them again.
        m_FinalItem.Transform.SetLast();
    }

    private void UpdateProgressbar(int cur, int total) => ShowDrawn(m_ProgressbarLeftRate, m_TextLeftCount, cur, total);

    private void Updatebuttons(GachaStatus status, BuyoutGachaData gacha, int remain)
    {
        // Draws stay on show while the final prize can be claimed, so the player may go on
        // emptying the locker. With GachaStatus.Max all four buttons are hidden.
        bool showsDraws = status is GachaStatus.Normal or GachaStatus.ReadyToClaim;
        Show(m_BuyRewardButton, showsDraws, 1, remain >= 1);
        // With a count of 10 and 4 prizes left, this button is disabled while the single draw
        // stays usable.
        Show(m_BuyRewardButtonMultitimes, showsDraws, m_MultiRollCount, remain >= m_MultiRollCount);
        Show(m_ClaimBuyoutButton, status == GachaStatus.ReadyToClaim, 1, true);
        Show(m_ResetButton, status == GachaStatus.ReadyToReset, 1, true);
        // Reads which buttons are active and what they cost, so it must follow the Show calls.
        ShowWayToMissing();

        void Show(GachaActionButton button, bool isShown, int times, bool hasStock)
        {
            button.Object.Active = isShown;
            button.Setup(gacha, times);
            // Setup has just enabled the button unless the locker has expired; the stock check
            // therefore comes after it and only disables.
            if (!hasStock)
                button.SetButton(false);
        }
    }
}
