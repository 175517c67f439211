/*
 * Presents the active locker as a store tile, although its data comes from the gacha manager and
 * not from the store table. CreateOffer builds a substitute offer with the locker's ID, so that
 * the inherited tile code can work with it. Initialize keeps the active locker in m_Gacha, from
 * which price and remaining time are then renewed on each tick. A purchase click skips the usual
 * price check and opens the locker's screen.
 */
using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>The running Lucky Locker with its final prize; the button leads to the locker's own screen.</summary>
public sealed class StoreItem3Gacha : StoreItem3Standard
{
    private BuyoutGachaData? m_Gacha;

    [Authored] public Text? ContentsText { get; private set; }
    [Authored] public ProgressBar? DrawnBar { get; private set; }
    [Authored] public Text? DrawnText { get; private set; }

    /// <summary>The price of one draw.</summary>
    [Authored] public Text? DrawPriceText { get; private set; }
    [Authored] public Image? DrawPriceIcon { get; private set; }

    public static BuyoutGachaData? ActiveGacha => BuyoutGachaManager.Instance!.GetActiveBuyoutGachaData();

    /// <summary>Lockers have no row in the store table. This one sorts to the top of the packs.</summary>
    public static StoreData CreateOffer(BuyoutGachaData gacha) => new()
    {
        m_ID = gacha.ID,
        m_ItemType = StoreItemType.BuyoutGacha,
        m_Category = "Packs",
        m_TextName = "Text_EventHub_BuyoutGacha",
        m_TextDescription = "Text_Store_BuyoutGachaTooltip",
        m_CostResourcePremium = 1,
        m_Priority = int.MaxValue,
    };

    protected override Goods Goods => Goods.Legendary;

    public override void Initialize(StoreData offer)
    {
        // This has to precede the base call, which runs RefreshPrice and RefreshTimeRemaining;
        // both are overridden here and read m_Gacha.
        m_Gacha = ActiveGacha;
        base.Initialize(offer);
        Faction faction = PlayerWallet.Get()!.GetPlayerFaction();
        // Without a locker or a final prize for the player's faction, the tile keeps the name that
        // the base took from the offer and loads no picture.
        if (m_Gacha == null || BuyoutDropTableDB.Instance.GetTable(m_Gacha.BuyoutDropTableCoreID)?.GetFinalItem(faction) is not { } prize)
            return;
        LoadStillLife("Bundle_" + prize.ItemName + SpriteLoader.WIDE_CLOSE_UP);
        LocUtil.AssignText(NameText, LocUtil.LocalizeUpper(m_Gacha.TitleLocalizeKey));
        LocUtil.AssignText(ContentsText, GenerateContentsString());
        BuyoutGachaManager.Instance!.GetGachaStatus(out int drawn, out int total);
        BuyoutGachaControlWidget.ShowDrawn(DrawnBar!, DrawnText!, drawn, total);
    }

    /// <summary>The next locker gets a tile of its own.</summary>
    public override bool HasEnded() => ActiveGacha?.ID != Offer.m_ID;

    public override void RefreshPrice()
    {
        // The button carries words instead of a price, so its currency icon is hidden, even when
        // there is no locker.
        CostIcon!.Object.Active = false;
        if (m_Gacha == null)
            return;
        DrawPriceIcon!.Sprite = SpriteLoader.GetCurrencyImage(m_Gacha.GetRollCurrencyType());
        // Write fills in the price and reports whether a draw is affordable. That changes only the
        // wording and look of the button; a click opens the locker either way.
        bool canDraw = Prices.Write(DrawPriceText, m_Gacha.GetRollCurrencyType(), m_Gacha.RollcostValue);
        LocUtil.AssignText(CostText, LocUtil.LocalizeUpper(canDraw ? "Text_BTN_UnlockNow" : "Text_Crates_LookInside"));
        Prices.ShowLead(PurchaseButton!, canDraw);
    }

    /// <summary>
    /// The end comes from the locker itself, not from the store schedule that the base would ask.
    /// </summary>
    public override void RefreshTimeRemaining() => SetTimeRemainingText();

    /// <summary>The locker takes the place of the store and of the cards behind it.</summary>
    public override void OnPurchaseButtonClicked()
    {
        ScreenManager screens = ScreenManager.Get();
        // Unwinding must come before opening, or it would close the locker's screen as well.
        screens.UnwindStack();
        screens.GetScreen(ScreenType.UnitCollectionRoom)?.CloseNow();
        screens.OpenScreen(ScreenType.BuyoutGacha);
    }

    public override void OnInfoButtonClicked()
    {
    }

    private string GenerateContentsString() => LocUtil.Localize(Offer.m_TextDescription);

    private void SetTimeRemainingText()
    {
        if (m_Gacha == null)
        {
            DisableTimerText();
            return;
        }

        LocUtil.AssignText(TimerText, DropTexts.GetTimeLeftText(m_Gacha.EndDateTime));
    }
}
