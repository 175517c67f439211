/*
 * Fills the popup for one pack and carries out its purchase. Populate shows the contents, then the
 * artwork, then the timer, which later updates keep current. OfferPopup.ButtonPurchase leads
 * either to Purchase, for prices in game currency, or to OnRealMoneyHandOff, which raises
 * IsOpeningPack until PackDoneOpening is called. Separately, OnPostLoadStart queues the popup by
 * itself at most once per UTC day.
 */
using System.Globalization;
using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>
/// Describes a pack and buys it. Once a day it opens by itself for the most important timed offer; on the first day only if the player
/// can pay for it.
/// </summary>
public sealed partial class BundleInfoPopup : OfferPopup
{
    /// <summary>
    /// Preference key that holds the UTC date of the last automatic opening, as yyyy-MM-dd.
    /// </summary>
    private const string SHOWN_MARKER = "MAIN_STORE_BUNDLE_POPUP";

    [Authored] public BundleContentList? Contents { get; private set; }

    /// <summary>Its parent is the timer panel.</summary>
    [Authored] public Text? BundleTimer { get; private set; }

    /// <summary>True while a real-money purchase is being completed.</summary>
    public bool IsOpeningPack { get; private set; }

    public override void Populate(string id)
    {
        base.Populate(id);
        // Must precede the layout, which takes HighestHero and HighestRarity from Contents.
        Contents!.Show(Offer!);
        SetStoreItemTypeLayout(Offer!.m_ItemType, Contents.HighestHero, Contents.HighestRarity);
        UpdateStoreItemTimer();
    }

    public void PackDoneOpening() => IsOpeningPack = false;

    /// <summary>Flies the listed currencies to their bars.</summary>
    /// <returns>True if the last flight will close the popup.</returns>
    public bool PlayPurchaseFX()
    {
        BundleContentItem[] slots = [.. Contents!.ShownItems];
        foreach (BundleContentItem slot in slots.Where(static slot => slot.CurrencyType != CurrencyType.None))
        {
            UIZoopAnimation.StartZoop(slot.Icon!.Object, false);
            // Only the last slot's flight carries Close. With a currency followed by a hero, the
            // currency flies but closes nothing, and the method returns false.
            Action? onComplete = slot == slots[^1] ? () => Close() : null;
            WorldUINotificationManager.Get()?.SpawnCurrencyExplosion(
                slot.Icon.Rect, slot.CurrencyType, WorldUINotificationManager.CURRENCY_EXPLOSION_SIZE, onComplete, ScreenDepth.Top);
        }

        return slots is [.., { CurrencyType: not CurrencyType.None }];
    }

    protected override void Purchase(StoreData offer)
    {
        // An alliance price is tested first, so an offer that has both this price and cargo takes
        // the alliance route.
        if (offer.m_CostResourceArdel >= 1)
        {
            ServerInterface.PurchaseAllianceStoreItem(offer.m_ID);
            StoreScreen.CountPurchase(offer.m_ID);
            Close();
        }
        else if (offer.m_CargoContentValue1 >= 1)
        {
            CargoManager.PurchaseCargo(offer, offer.m_ID, offer.m_CargoContentID1);
            Close();
        }
        else
        {
            PurchaseCurrencies(offer);
        }
    }

    /// <summary>
    /// The base class calls this before PlatformStore.Buy, so the flag is already up when the
    /// purchase starts.
    /// </summary>
    protected override void OnRealMoneyHandOff() => IsOpeningPack = true;

    protected override void OnPostLoadStart()
    {
        // On the install day (day 0) an offer the player can't afford ends here, before the marker
        // is written, so a later load on that day can still open the popup.
        if (Modes.Current != GameMode.Base || !EntryPrompts.Enabled || !TutorialChunkPlayer.IsBaseTutorialComplete()
            || StoreScheduleManager.Instance?.GetHighestPriorityTimedStoreData(includeEventItems: false) is not { } offer
            || (BraskAnalyticsManager.Instance?.GetTotalDaysSinceInstall() == 0 && !offer.CanAfford()))
            return;

        string today = ServerTime.UtcNow.ToString("yyyy-MM-dd", CultureInfo.InvariantCulture);
        if (Prefs.Has(SHOWN_MARKER) && Prefs.GetText(SHOWN_MARKER) == today)
            return;
        // The day is used up when the popup is queued, not when the player sees it.
        Prefs.SetText(SHOWN_MARKER, today);
        Prefs.Save();
        ScreenManager.Get().EnqueueScreen(ScreenType.BundleInfo, onOpen: opened => (opened as BundleInfoPopup)?.Populate(offer.m_ID));
    }

    protected override void TimeSlicedPostLoadUpdate()
    {
        base.TimeSlicedPostLoadUpdate();
        if (Offer != null)
            UpdateStoreItemTimer();
    }

    private void PurchaseCurrencies(StoreData offer)
    {
        // Blocks a second click, and lets the flight's callback close the popup, which it does
        // only while the button is hidden.
        PurchaseButton!.Active = false;
        ServerInterface.PurchaseStoreItem(offer);
        StoreScreen.CountPurchase(offer.m_ID);
        (CurrencyType Type, int Amount)[] currencies = [.. offer.ListCurrencies()];
        // One icon per unit up to the cap: an amount of 3 sends three icons if the cap is higher.
        foreach ((CurrencyType type, int amount) in currencies)
            FlyToBar(type, Math.Min(WorldUINotificationManager.CURRENCY_EXPLOSION_SIZE, amount));
        // Without a flight, no callback would close the popup.
        if (currencies.Length == 0)
            Close();
    }

    private void UpdateStoreItemTimer()
    {
        // Null means no countdown and hides the panel; zero or less shows the expired text.
        long? seconds = Offer!.GetTimeRemaining();
        BundleTimer!.Transform.Parent!.Object.Active = seconds != null;
        if (seconds > 0)
            LocUtil.AssignText(BundleTimer, $"{LocUtil.Localize("Text_STORE_BundleDuration")} {UI.Util.SecondsToString(seconds.Value)}");
        else if (seconds != null)
            LocUtil.LocalizeAndAssignText(BundleTimer, "Text_Common_Expired");
    }
}
