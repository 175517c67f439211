using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>Describes a crate that the store offers, and buys it.</summary>
public sealed class CargoInfoScreen : Screen
{
    private StoreData? m_StoreData;

    [Authored] public CargoContentsView? Contents { get; private set; }
    [Authored] public SceneObject? BuyButton { get; private set; }
    [Authored] public Text? PriceText { get; private set; }
    [Authored] public Image? CostIcon { get; private set; }

    public void Initialize(StoreData row)
    {
        if (!CargoShipmentContentsDB.TryGet(row.m_CargoContentID1, out CargoShipmentContents? cargo))
        {
            Log.Error($"CargoInfoScreen.Initialize() There is no cargo {row.m_CargoContentID1} in store data {row.m_ID}");
            Close();
            return;
        }

        m_StoreData = row;
        Contents!.Show(cargo, PlayerWallet.Get()!.GetPvPTier());

        // The crate's own text describes the unlocking time of a crate won in battle; a bought one opens at once.
        LocUtil.LocalizeAndAssignText(Contents.DescriptionText, "Text_Store_Crate_Desc");
        if (ShowPrice(row))
            UISheenStandard.EnableLoopingSheenAnimation(BuyButton);
        else
            UISheenStandard.DisableLoopingSheenAnimation(BuyButton);
    }

    public void ButtonPurchase()
    {
        if (m_StoreData is not { } row || !IsOpen() || !BuyButton!.Active || !OfferPrices.CheckOrPrompt(row))
            return;
        if (row.IsAlliance())
        {
            ServerInterface.PurchaseAllianceStoreItem(row.m_ID);
            StoreScreen.CountPurchase(row.m_ID);
        }
        else
        {
            CargoManager.PurchaseCargo(row, row.m_ID, row.m_CargoContentID1);
        }

        Close();
    }

    protected override void TimeSlicedPostLoadUpdate()
    {
        if (m_StoreData != null)
            ShowPrice(m_StoreData);
    }

    /// <summary>Returns whether the player can pay. For an offer that has ended, the server would send an empty crate.</summary>
    private bool ShowPrice(StoreData row)
    {
        BuyButton!.Active = !row.HasEnded();
        return OfferPrices.Show(row, PriceText, CostIcon!);
    }
}
