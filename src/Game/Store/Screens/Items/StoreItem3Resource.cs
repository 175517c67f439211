using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>A pack of one resource; its popup checks the price and buys it.</summary>
public sealed class StoreItem3Resource : StoreItem3Standard
{
    [Authored] public Text? ContentText { get; private set; }

    protected override bool AllowIAPs => true;

    public override void Initialize(StoreData offer)
    {
        base.Initialize(offer);
        LoadOfferImage();
        LocUtil.AssignText(ContentText, offer.ListCurrencies()
            .Select(static entry => $"{CurrencyTexts.GetLocalName(entry.Type)} {UI.Util.ResourceQuantity(entry.Amount)}")
            .FirstOrDefault(""));
    }

    /// <summary>True if the page should scroll to this pack when the player lacks that currency.</summary>
    public bool IsResource(CurrencyType type) => type == CurrencyType.HardCurrency && Offer.m_ItemType == StoreItemType.PremiumCurrency;

    public override void OnPurchaseButtonClicked() => OnInfoButtonClicked();

    public override void OnInfoButtonClicked() => ScreenManager.Get().OpenScreen<ResourceInfoScreen>(ScreenType.ResourceInfo)?.Populate(Offer.m_ID);
}
