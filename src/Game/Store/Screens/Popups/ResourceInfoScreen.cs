/*
 * Shows the first currency that an offer lists and sells the offer. Populate keeps that currency
 * in m_CurrencyType, and Purchase reads it later to choose the icons that fly.
 */
using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>Describes a pack of one resource, and buys it.</summary>
public sealed class ResourceInfoScreen : OfferPopup
{
    /// <summary>
    /// None if the offer lists no currency.
    /// </summary>
    private CurrencyType m_CurrencyType = CurrencyType.None;

    [Authored] public BundleContentItem? ContentItem { get; private set; }

    public override void Populate(string id)
    {
        base.Populate(id);
        UIZoopAnimation.StartZoop(BundleImage!.Object, true);
        (m_CurrencyType, int amount) = Offer!.ListCurrencies().FirstOrDefault((CurrencyType.None, 0));
        // A currency with no matching bundle content hides the row.
        ContentItem!.Object.Active = ContentsItem.ConvertToBundleContents(m_CurrencyType, out BundleContents kind);
        if (ContentItem.Object.Active)
            ContentItem.Populate(kind, Offer, CurrencyTexts.GetLocalName(m_CurrencyType), amount);
    }

    protected override void Purchase(StoreData offer)
    {
        PurchaseButton!.Active = false;
        if (offer.m_CostResourceArdel >= 1)
            ServerInterface.PurchaseAllianceStoreItem(offer.m_ID);
        else
            ServerInterface.PurchaseStoreItem(offer);
        StoreScreen.CountPurchase(offer.m_ID);
        // With nothing to fly, the popup closes here; otherwise FlyToBar sees to it.
        if (m_CurrencyType == CurrencyType.None)
        {
            Close();
            return;
        }

        FlyToBar(m_CurrencyType, WorldUINotificationManager.CURRENCY_EXPLOSION_SIZE);
    }
}
