using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>A pack of one resource; its popup checks the price and buys it.</summary>
public sealed class StoreItem3Resource : StoreItem3Standard
{
    /// <summary>By how much each smaller pack is drawn smaller than the next.</summary>
    private const float LESS = .13f;

    [Authored] public Text? ContentText { get; private set; }

    protected override bool AllowIAPs => true;

    protected override Goods Goods => Niche.KindOf(Content.Type);

    private (CurrencyType Type, int Amount) Content => Offer.ListCurrencies().FirstOrDefault();

    public override void Initialize(StoreData offer)
    {
        base.Initialize(offer);
        LoadOfferImage();
        ItemImage!.Transform.LocalScale = Vector3.One * (1 - LESS * CountLargerPacks());
        LocUtil.AssignText(ContentText, offer.ListCurrencies()
            .Select(static entry => $"{CurrencyTexts.GetLocalName(entry.Type)} {UI.Util.ResourceQuantity(entry.Amount)}")
            .FirstOrDefault(""));
    }

    private int CountLargerPacks() => StoreDataDB.GetValues().Count(other => other.m_Category == Offer.m_Category
        && other.m_ItemType == Offer.m_ItemType && other.GetCurrencies()[(int)Content.Type] > Content.Amount);

    /// <summary>True if the page should scroll to this pack when the player lacks that currency.</summary>
    public bool IsResource(CurrencyType type) => type == CurrencyType.HardCurrency && Offer.m_ItemType == StoreItemType.PremiumCurrency;

    public override void OnPurchaseButtonClicked() => OnInfoButtonClicked();

    public override void OnInfoButtonClicked() => ScreenManager.Get().OpenScreen<ResourceInfoScreen>(ScreenType.ResourceInfo)?.Populate(Offer.m_ID);
}
