/*
 * Shows a bundle with a picture, a short text and a list of its contents. Both the info button and
 * a purchase click that passes the price check open the same popup, so no purchase starts from the
 * tile itself.
 */
using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>A pack of several things; its popup buys it.</summary>
public sealed class StoreItem3Bundle : StoreItem3Standard
{
    private const int ENTRIES_PER_LINE = 2, MOST_ENTRIES = 4;

    [Authored] public Text? ContentsText { get; private set; }
    [Authored] public BundleContentList? Contents { get; private set; }

    protected override bool AllowIAPs => true;

    public override void Initialize(StoreData offer)
    {
        // The base sets Offer, which LoadOfferImage and GenerateContentsString read, so it has to
        // run first.
        base.Initialize(offer);
        if (offer.m_ItemType == StoreItemType.HeroPromoBundle)
            LoadStillLife(offer.m_ItemImageSprite + SpriteLoader.TALL_CLOSE_UP);
        else
            LoadOfferImage();
        LocUtil.AssignText(ContentsText, GenerateContentsString());
        Contents!.Show(offer);
    }

    public override void OnInfoButtonClicked() => ScreenManager.Get().OpenScreen<BundleInfoPopup>(ScreenType.BundleInfo)?.Populate(Offer.m_ID);

    protected override void OnPurchaseValidated() => OnInfoButtonClicked();

    private string GenerateContentsString()
    {
        if (Offer.m_ItemType is StoreItemType.PromoBundle or StoreItemType.Bundle or StoreItemType.HeroPromoBundle)
            return LocUtil.Localize(Offer.m_TextDescription);
        // Other packs list their currencies by type, at most four and two to a line, so three
        // entries fill one line and half of the next. The "x" is left out from EventCurrency01
        // upwards.
        IEnumerable<string> entries =
            from entry in Offer.ListCurrencies().Take(MOST_ENTRIES)
            let times = entry.Type < CurrencyType.EventCurrency01 ? "x" : ""
            select $"{CurrencyTexts.GetLocalName(entry.Type)} {times}{Core.Util.FormatNumber(entry.Amount)}";
        return string.Join('\n', entries.Chunk(ENTRIES_PER_LINE).Select(static line => string.Join(", ", line)));
    }
}
