using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>Base class for the popups that describe one offer and buy it.</summary>
public abstract class OfferPopup : Screen
{
    [Authored] public Text? BundleName { get; private set; }
    [Authored] public Text? Description { get; private set; }
    [Authored] public Image? BundleImage { get; private set; }
    [Authored] public Text? CostText { get; private set; }
    [Authored] public Image? CostIcon { get; private set; }
    [Authored] public SceneObject? PurchaseButton { get; private set; }

    /// <summary>Takes the button's place while the bought currency flies to its bar.</summary>
    [Authored] public SceneObject? BoughtSign { get; private set; }

    private bool m_HasEnded;

    protected StoreData? Offer { get; private set; }

    /// <param name="id">The offer's id in the store table.</param>
    public virtual void Populate(string id)
    {
        StoreData offer = Offer = StoreDataDB.Get(id) ?? throw new ArgumentException($"There is no offer {id}", nameof(id));
        LocUtil.AssignText(BundleName, LocUtil.LocalizeUpper(offer.m_TextName));
        LocUtil.LocalizeAndAssignText(Description, offer.m_TextDescription);
        BundleImage!.Sprite = SpriteLoader.GetStoreItemImage(offer.m_ItemImageSprite);
        PurchaseButton!.Active = true;
        BoughtSign?.Active = false;
        m_HasEnded = false;
        if (OfferPrices.Show(offer, CostText, CostIcon!))
            UISheenStandard.EnableLoopingSheenAnimation(PurchaseButton);
        else
            UISheenStandard.DisableLoopingSheenAnimation(PurchaseButton);
    }

    /// <summary>Every purchase hides the button or closes the popup, so a second click buys nothing.</summary>
    public void ButtonPurchase()
    {
        if (Offer is not { } offer || !IsOpen() || !PurchaseButton!.Active)
            return;
        if (offer.m_CostRealMoney > Core.Util.EPSILON)
            PurchaseForRealMoney(offer);
        else if (OfferPrices.CheckOrPrompt(offer))
            Purchase(offer);
    }

    /// <summary>The player can pay.</summary>
    protected abstract void Purchase(StoreData offer);

    protected virtual void OnRealMoneyHandOff()
    {
    }

    protected override void TimeSlicedPostLoadUpdate()
    {
        // The server would refuse an offer that has ended, after its reward has already been shown. At midnight it may begin anew.
        if (Offer != null && Offer.HasEnded() != m_HasEnded)
        {
            m_HasEnded = !m_HasEnded;
            PurchaseButton!.Active = !m_HasEnded;
        }

        // After a purchase the wallet is lower and an alliance price higher.
        if (Offer != null && IsOpen() && PurchaseButton!.Active)
            OfferPrices.Show(Offer, CostText, CostIcon!);
    }

    /// <summary>Flies icons from the offer's image to the resource bar, and then closes the popup.</summary>
    protected void FlyToBar(CurrencyType type, int icons)
    {
        StoreData? bought = Offer;
        BoughtSign?.Active = true;
        if (WorldUINotificationManager.Get() is { } flights)
            flights.SpawnCurrencyExplosion(BundleImage!.Rect, type, icons, CloseUnlessReused, ScreenDepth.Top);
        else
            Close();

        void CloseUnlessReused()
        {
            if (Offer == bought && !PurchaseButton!.Active)
                Close();
        }
    }

    private void PurchaseForRealMoney(StoreData offer)
    {
        if (!PlatformStore.IsReady)
        {
            ConfirmationScreen.Instance?.Open(new ConfirmationInfo
            {
                LocalizedTitleText = LocUtil.Localize("Text_Scripts_IAPPurchaseFailure_Title"),
                LocalizedDescriptionText = LocUtil.Localize("Text_Scripts_IAPPurchaseFailure_GC_Body"),
                LocalizedConfirmButtonText = LocUtil.Localize("Text_Common_Okay"),
                ShowCancelButton = false,
            });
            return;
        }

        ScreenManager.Get().CloseScreen(ScreenType.Store);
        OnRealMoneyHandOff();
        PlatformStore.Buy(offer);
        Close();
    }
}
