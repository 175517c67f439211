/*
 * Shows the crate of a store row with its price and carries out the purchase. Initialize stores
 * the row; until then ButtonPurchase and the periodic price update do nothing. A purchase checks
 * the currencies one by one and either prompts for the missing one or sends the order and closes
 * the screen. For a crate that isn't an alliance offer, CargoManager receives
 * OnCargoSequenceComplete, which reopens the store on the page remembered before the purchase.
 */
using System.Globalization;
using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>Describes a crate that the store offers, and buys it.</summary>
public sealed class CargoInfoScreen : Screen
{
    /// <summary>
    /// Set only once the row's crate has been found. It must outlive the closing of the screen,
    /// because OnCargoSequenceComplete still reads it after ButtonPurchase has called Close.
    /// </summary>
    private StoreData? m_StoreData;
    private StorePage m_CachedStorePage;

    [Authored] public CargoContentsView? Contents { get; private set; }
    [Authored] public SceneObject? ItemContents { get; private set; }
    [Authored] public Text? ItemRangeText { get; private set; }
    [Authored] public SceneObject? BuyButton { get; private set; }
    [Authored] public Text? PriceText { get; private set; }
    [Authored] public Image? CostIcon { get; private set; }

    private static ScreenManager Screens => ScreenManager.Get();

    public void Initialize(StoreData row)
    {
        // The lookup comes before the row is stored, so a row with an unknown crate closes the
        // screen and never becomes the one to buy.
        if (!CargoShipmentContentsDB.TryGet(row.m_CargoContentID1, out CargoShipmentContents? cargo))
        {
            Log.Error($"CargoInfoScreen.Initialize() There is no cargo {row.m_CargoContentID1} in store data {row.m_ID}");
            Close();
            return;
        }

        m_StoreData = row;
        PlayerWallet wallet = PlayerWallet.Get()!;
        Contents!.Show(cargo, wallet.GetPvPTier());
        MinMax items = cargo.CalculateItemMinMax(wallet.GetPlayerFaction(), wallet.GetPvPTier());
        ItemContents!.Active = items.Min > 0;
        LocUtil.AssignText(ItemRangeText, items.ToString());

        // ShowPrice writes the price and also tells whether the player can pay, so only an
        // affordable offer gets the sheen. Later price updates ignore the result and leave the
        // sheen as it is set here.
        if (ShowPrice(row))
            UISheenStandard.EnableLoopingSheenAnimation(BuyButton);
        else
            UISheenStandard.DisableLoopingSheenAnimation(BuyButton);
    }

    public void ButtonPurchase()
    {
        if (m_StoreData is not { } row || !IsOpen())
            return;
        // A row can cost several currencies, so each is checked by itself and the first that falls
        // short ends the purchase before anything is sent. A price of 0 or less doesn't match the
        // pattern and needs no check.
        foreach (CurrencyType type in (CurrencyType[])[CurrencyType.HardCurrency, CurrencyType.PersistentEventCurrency, EventCurrencyOf(row), CurrencyType.Alliance])
        {
            if (PriceIn(row, type) is > 0 and long price && !CurrencyManager.Instance.CanAffordCost(type, price))
            {
                NeedCurrencyScreen.Prompt(type, price, OnCurrencyScreenStoreButtonClicked);
                return;
            }
        }

        // Read before the stack is cleared, while the store screen can still name its open page;
        // without a store screen or page, the cargo page is used.
        m_CachedStorePage = Screens.GetScreen<StoreScreen>(ScreenType.Store)?.GetOpenPage() ?? StorePage.Cargo;
        Features.StoreScreen?.OnCargoOpened(row);
        Screens.ClearStack();
        // An alliance purchase goes straight to the server without a callback, so only the other
        // branch leads to OnCargoSequenceComplete.
        if (row.IsAlliance())
            ServerInterface.PurchaseAllianceStoreItem(row.m_ID);
        else
            CargoManager.PurchaseCargo(row, row.m_ID, row.m_CargoContentID1, OnCargoSequenceComplete);
        Close();
    }

    /// <summary>
    /// ButtonPurchase leaves this screen open when it prompts, so it has to be closed here before
    /// the request is passed on to the store.
    /// </summary>
    public void OnCurrencyScreenStoreButtonClicked(CurrencyType missing)
    {
        Close();
        NeedCurrencyScreen.HandleStoreButton(missing);
    }

    /// <summary>
    /// The purchase count is raised before the store screen is initialized, so the page is set up
    /// after the count has changed.
    /// </summary>
    public void OnCargoSequenceComplete()
    {
        StoreScreen? store = Screens.OpenScreen<StoreScreen>(ScreenType.Store);
        Features.StoreScreen?.IncrementPurchaseCount(m_StoreData!.m_ID);
        store?.Initialize("Cargo_Sequence", m_CachedStorePage, CurrencyType.None);
    }

    protected override void TimeSlicedPostLoadUpdate()
    {
        if (m_StoreData != null)
            ShowPrice(m_StoreData);
    }

    /// <summary>
    /// An index of 0 or less means that the row has no event currency, and gives None.
    /// </summary>
    private static CurrencyType EventCurrencyOf(StoreData row) =>
        row.CostEventCurrencyIndex > 0 ? Currencies.ConvertCurrency((FactionCurrency)row.CostEventCurrencyIndex) : CurrencyType.None;

    /// <summary>The alliance price rises with every purchase.</summary>
    private static long PriceIn(StoreData row, CurrencyType type) => type == CurrencyType.Alliance && row.m_CostResourceArdel > 0
        ? Features.StoreScreen?.GetPriceForAllianceItem(row) ?? row.m_CostResourceArdel
        : (long)row.GetCostForCurrencyType(type);

    /// <summary>Returns whether the player can pay.</summary>
    private bool ShowPrice(StoreData row)
    {
        // A premium cost takes precedence: a row with a premium cost of 50 and a real-money price
        // is not treated as a real-money offer.
        bool isRealMoney = row.m_CostResourcePremium < 1 && row.m_CostRealMoney > 0;
        CurrencyType type = isRealMoney ? CurrencyType.None : row.GetCurrencyType();
        CostIcon!.Object.Active = type != CurrencyType.None;
        if (type != CurrencyType.None)
        {
            CostIcon.Sprite = SpriteLoader.GetCurrencyImage(type);
            return Prices.WriteOnButton(PriceText, type, PriceIn(row, type));
        }

        // Real-money and free rows end up here. The label is written after the 0, or the 0 would
        // replace it, and the result is true because no wallet currency is needed.
        Prices.WriteOnButton(PriceText, 0);
        // The platform's own price is preferred; without it, the row's amount gets two decimals
        // and a point in any locale, so 4.5 reads $4.50.
        LocUtil.AssignText(PriceText, isRealMoney
            ? Features.StoreScreen?.GetPlatformPrice(row) ?? "$" + row.m_CostRealMoney.ToString("F2", CultureInfo.InvariantCulture)
            : LocUtil.Localize("Text_ENUM_FREE"));
        return true;
    }
}
