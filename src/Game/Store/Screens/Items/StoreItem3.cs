/*
 * Carries the behaviour that store tiles share: button clicks, a picture that arrives late, a
 * countdown, a purchase limit and a banner. WhenCreated ties the two buttons to abstract handlers,
 * so each subclass decides what a click does. EachFrame puts the picture in place as soon as its
 * handle delivers it, then calls OnUpdate once per UpdateTick. Subclasses fill the tile through
 * the protected helpers and override the Refresh methods for what can change while the page is
 * open.
 */
namespace Ironvale.Game;

/// <summary>One offer on a store page. Its image appears once it has loaded.</summary>
public abstract class StoreItem3 : Behaviour, IComparable<StoreItem3>
{
    private BundleAssetHandle<Sprite>? m_SpriteHandle;
    private float m_UpdateTimer;

    [Authored] public Image? ItemImage { get; private set; }
    [Authored] public Button? PurchaseButton { get; private set; }
    [Authored] public Button? InfoButton { get; private set; }
    [Authored] public SceneObject? TimerContainer { get; private set; }
    [Authored] public Text? TimerText { get; private set; }
    [Authored] public SceneObject? LimitContainer { get; private set; }
    [Authored] public Text? LimitText { get; private set; }
    [Authored] public BannerWidget? BannerContainer { get; private set; }

    /// <summary>Seconds between checks of prices and limits.</summary>
    protected virtual float UpdateTick => 1;

    /// <summary>The price in Pact Tokens, which can rise with each purchase.</summary>
    public static int GetPriceForAllianceItem(StoreData offer) =>
        offer.m_CostResourceArdel > 0 ? StoreRules.GetAlliancePrice(DBManager.Tables, offer, offer.GetPurchasedCount() ?? 0) : 0;

    public RectTransform GetPurchaseButtonRect() => PurchaseButton!.Rect;

    public RectTransform GetItemImageRect() => ItemImage!.Rect;

    /// <summary>Null for a building.</summary>
    public virtual StoreData? GetStoreData() => null;

    /// <summary>
    /// A tile without an offer never ends, since null is not equal to true.
    /// </summary>
    public virtual bool HasEnded() => GetStoreData()?.HasEnded() == true;

    public virtual void RefreshPrice()
    {
    }

    public virtual void RefreshLimit()
    {
    }

    public virtual void RefreshTimeRemaining() => DisableTimerText();

    /// <summary>The greatest item is listed first.</summary>
    public abstract int CompareTo(StoreItem3? other);

    public abstract void OnPurchaseButtonClicked();

    public abstract void OnInfoButtonClicked();

    /// <summary>Called when the player has viewed its page.</summary>
    public virtual void MarkItemSeen()
    {
    }

    protected abstract void OnUpdate();

    /// <summary>Shows how many purchases are left; event offers count them in the event's record.</summary>
    protected void SetupLimitTextForEvent(StoreData offer)
    {
        // MaxBuy of 0 or less means no limit. A null count, for an offer missing from the schedule
        // or from the event's record, hides the limit too, as nothing can be subtracted. With
        // MaxBuy 5 and 2 bought, the text gets 3 and 5.
        if (offer.MaxBuy <= 0 || (offer.IsEventItem() ? offer.GetEventPurchasedCount() : offer.GetPurchasedCount()) is not { } bought)
        {
            DisableLimitText();
            return;
        }

        LimitContainer?.Active = true;
        if (LimitText != null)
            LocUtil.LocalizeAndAssignText(LimitText, "TXT_PURCHASE_LIMIT_BANNER_TEXT", offer.MaxBuy - bought, offer.MaxBuy);
    }

    protected void DisableLimitText() => LimitContainer?.Active = false;

    protected void SetupTimerText(StoreData offer)
    {
        if (offer.GetTimeRemaining() == null)
            DisableTimerText();
        else if (TimerText != null)
            LocUtil.AssignText(TimerText, offer.GetTimeRemainingString());
    }

    protected void DisableTimerText() => TimerContainer?.Active = false;

    protected void SetupBanner(StoreData? offer) => BannerContainer?.InitializeBanner(offer);

    protected void SetImage(Sprite? sprite)
    {
        ItemImage!.Sprite = sprite;
        ItemImage.Enabled = true;
    }

    protected void LoadImage(BundleAssetHandle<Sprite> handle)
    {
        // The disabled image is the sign for EachFrame to keep asking the handle; SetImage enables
        // it again and so ends the polling.
        ItemImage!.Enabled = false;
        m_SpriteHandle = handle;
    }

    protected override void WhenCreated()
    {
        PurchaseButton?.Clicked.Add(OnPurchaseButtonClicked);
        InfoButton?.Clicked.Add(OnInfoButtonClicked);
    }

    protected override void EachFrame()
    {
        if (!ItemImage!.Enabled && m_SpriteHandle?.GetAsset() is { } sprite)
            SetImage(sprite);

        m_UpdateTimer += Time.Step;
        if (m_UpdateTimer < UpdateTick)
            return;
        // The excess over a tick is dropped, so a long frame leads to one update and not to
        // several in a row.
        m_UpdateTimer = 0;
        OnUpdate();
    }

    /// <summary>
    /// The handle is held for the tile's whole life because the image shows its sprite; it is null
    /// if the sprite came through SetImage alone.
    /// </summary>
    protected override void WhenDestroyed() => m_SpriteHandle?.Unload();
}
