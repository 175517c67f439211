using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>A crate that is opened on purchase; the crate popup buys it.</summary>
public sealed class StoreItem3Cargo : StoreItem3Standard
{
    [Authored] public Text? CargoTierText { get; private set; }
    [Authored] public CargoContentsView? Contents { get; private set; }

    public override void Initialize(StoreData offer)
    {
        int tier = PlayerWallet.Get()!.GetPvPTier();
        if (CargoShipmentContentsDB.TryGet(offer.m_CargoContentID1, out CargoShipmentContents? cargo))
            Contents!.Show(cargo, tier);
        base.Initialize(offer);
        SetImage(offer.GetCargoSprite());
        LocUtil.AssignText(CargoTierText, $"{LocUtil.Localize("Text_STORE_Tier")} {tier}");
    }

    public override void OnInfoButtonClicked() => ScreenManager.Get().OpenScreen<CargoInfoScreen>(ScreenType.CargoInfo)?.Initialize(Offer);

    protected override void OnPurchaseValidated() => OnInfoButtonClicked();
}
