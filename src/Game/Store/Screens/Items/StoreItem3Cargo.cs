using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>A crate that is opened on purchase; the crate popup buys it.</summary>
public sealed class StoreItem3Cargo : StoreItem3Standard
{
    [Authored] public Text? CargoTierText { get; private set; }
    [Authored] public CargoContentsView? Contents { get; private set; }

    protected override Goods Goods => Goods.Crates;

    public override void Initialize(StoreData offer)
    {
        int tier = PlayerWallet.Get()!.GetPvPTier();
        if (CargoShipmentContentsDB.TryGet(offer.m_CargoContentID1, out CargoShipmentContents? cargo))
            ShowContents(cargo, tier);
        base.Initialize(offer);
        SetImage(offer.GetCargoSprite());
        LocUtil.AssignText(CargoTierText, $"{LocUtil.Localize("Text_STORE_Tier")} {tier}");
    }

    public override void OnInfoButtonClicked() => ScreenManager.Get().OpenScreen<CargoInfoScreen>(ScreenType.CargoInfo)?.Initialize(Offer);

    protected override void OnPurchaseValidated() => OnInfoButtonClicked();

    /// <summary>A sure rare card takes the place of the items, so that all crates have as many lines.</summary>
    private void ShowContents(CargoShipmentContents cargo, int tier)
    {
        Contents!.Show(cargo, tier);
        if (Contents.MinimumFields.Any(static field => field.Object.Active))
            Contents.Items!.Object.Active = false;
    }
}
