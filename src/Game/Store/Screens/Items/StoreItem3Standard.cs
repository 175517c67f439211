/*
 * Fills a tile from a StoreData row and keeps its price and remaining time current. Initialize
 * stores the offer and then calls the virtual Refresh methods, so a subclass must have ready
 * whatever its overrides read before it calls the base. A purchase click passes through
 * OfferPrices.CheckOrPrompt, and only a success reaches OnPurchaseValidated, where subclasses open
 * their popup.
 */
using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>An offer from the store table, with its price on the button.</summary>
public abstract class StoreItem3Standard : StoreItem3
{
    [Authored] public Text? NameText { get; private set; }
    [Authored] public Text? CostText { get; private set; }
    [Authored] public Image? CostIcon { get; private set; }

    /// <summary>Behind the image.</summary>
    [Authored] public Niche? Niche { get; private set; }

    /// <summary>Whether this kind of offer may be sold for real money.</summary>
    protected virtual bool AllowIAPs => false;

    /// <summary>
    /// Null until Initialize has run, so sorting, clicks and updates must wait for it.
    /// </summary>
    protected StoreData Offer { get; private set; } = null!;

    /// <summary>What the offer is, for the colour of its niche.</summary>
    protected virtual Goods Goods => Enum.TryParse(Offer.m_Rarity, out Rarity rarity) ? Niche.KindOf(rarity) : Goods.Tools;

    public override StoreData? GetStoreData() => Offer;

    public virtual void Initialize(StoreData offer)
    {
        // Set before anything else because Goods and the Refresh methods read it.
        Offer = offer;
        // Both cases are only logged and the tile is still filled in; for the first, RefreshPrice
        // hides the price.
        if (OfferPrices.IsShownInRealMoney(offer) && !AllowIAPs)
            Log.Error($"[{GetType().Name}] {offer.m_ID} IAPs are not allowed for this store item type");
        else if (OfferPrices.IsShownInRealMoney(offer) && !offer.IsIAP())
            Log.Error($"[{GetType().Name}] Tried to get cost for real cost item, but IAP is null!");
        LocUtil.AssignText(NameText, LocUtil.LocalizeUpper(offer.m_TextName));
        Niche?.Show(Goods);
        SetupBanner(offer);
        RefreshPrice();
        RefreshLimit();
        RefreshTimeRemaining();
    }

    /// <summary>
    /// The higher m_Priority is greater, so 5 is listed before 3. Null and tiles of another kind
    /// rank below this one.
    /// </summary>
    public override int CompareTo(StoreItem3? other) => other is StoreItem3Standard item ? Offer.m_Priority.CompareTo(item.Offer.m_Priority) : 1;

    public override void RefreshPrice()
    {
        OfferPrices.Show(Offer, CostText, CostIcon!);
        // This must follow Show, as it overwrites the price written there.
        if (OfferPrices.IsShownInRealMoney(Offer) && !AllowIAPs)
            LocUtil.AssignText(CostText, "XXX");
    }

    public override void RefreshLimit() => SetupLimitTextForEvent(Offer);

    public override void RefreshTimeRemaining() => SetupTimerText(Offer);

    public override void OnPurchaseButtonClicked()
    {
        if (OfferPrices.CheckOrPrompt(Offer))
            OnPurchaseValidated();
    }

    public override void MarkItemSeen() => StoreNews.MarkSeen(Offer);

    protected virtual void OnPurchaseValidated()
    {
    }

    protected override void OnUpdate()
    {
        // The limit isn't renewed by the tick; after Initialize it changes only through
        // RefreshLimit.
        RefreshPrice();
        RefreshTimeRemaining();
    }

    protected void LoadOfferImage() => LoadStillLife(SpriteLoader.InOwnColours(Offer.m_ItemImageSprite));

    protected void LoadStillLife(string name) => LoadImage(BraskABM.Instance.LoadAssetAsync<Sprite>(SpriteLoader.STILL_LIFES, name));
}
