/*
 * Prices the resources that a purchase or an upgrade lacks and, once the player agrees to pay,
 * carries that purchase or upgrade out. InitializeBuild and InitializeUpgrade record what is
 * wanted before they call ShowShortage, since ShowMissing reads m_Wanted to fill in the amounts
 * and return the price. Leaving for the store or closing passes on m_UpgradeBuilding, whose null
 * value stands for a purchase.
 */
using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>Offers to pay Diamonds for the resources missing for a building or upgrade.</summary>
public sealed class CantAffordBuildingPurchaseScreen : ShortageScreen
{
    /// <summary>
    /// The row whose cost is compared: the building itself for a purchase, the next level for an
    /// upgrade.
    /// </summary>
    private BuildingData? m_Wanted;
    /// <summary>
    /// Set only for a purchase, as m_UpgradeBuilding is only for an upgrade. Each initializer
    /// clears the other field, so Buy can't carry out both.
    /// </summary>
    private BuildingData? m_BuildData;
    private PlayerBuilding? m_UpgradeBuilding;

    [Authored] public Text? MessageText { get; private set; }
    [Authored] public MissingResource? MissingOil { get; private set; }
    [Authored] public MissingResource? MissingIntel { get; private set; }
    [Authored] public SceneObject? StoreButton { get; private set; }

    public void InitializeBuild(BuildingData row)
    {
        m_Wanted = m_BuildData = row;
        m_UpgradeBuilding = null;
        ShowShortage();
    }

    public void InitializeUpgrade(PlayerBuilding building)
    {
        m_Wanted = building.GetData().GetNextLevelData();
        m_BuildData = null;
        m_UpgradeBuilding = building;
        ShowShortage();
    }

    public void ButtonStore()
    {
        Close();
        BuildingUpgradeScreen.ShowStoreFor(m_UpgradeBuilding, "Building_Purchase");
    }

    public void ButtonClose()
    {
        Close();
        BuildingUpgradeScreen.ReturnTo(m_UpgradeBuilding);
    }

    protected override void Buy()
    {
        if (!CurrencyManager.Instance.CanAffordCost(CurrencyType.HardCurrency, HardCurrencyCost))
        {
            Close();
            NeedCurrencyScreen.Prompt(CurrencyType.HardCurrency, HardCurrencyCost);
            return;
        }

        ScreenManager.Get().UnwindStack();
        Close();
        if (m_BuildData != null && PlayerBaseConstructionManager.Instance?.ConstructBuilding(m_BuildData.m_ID, canSpendHardCurrency: true) == true)
            AudioManager.Instance?.PlayButtonSound(AudioManager.ButtonType.CHOOSE_BUILDING);
        // Skipped for a purchase. The permission has to be set before ConfirmUpgrade runs.
        m_UpgradeBuilding?.SetCanSpendHardCurrency();
        m_UpgradeBuilding?.ConfirmUpgrade();
    }

    protected override int ShowMissing()
    {
        Shortfall missing = Shortfall.Of(m_Wanted!);
        LocUtil.AssignText(MessageText, Shortfall.FindLackOfRoom(m_Wanted!) ?? missing.Message);
        MissingOil!.Init(CurrencyType.Oil, missing.Oil, missing.IsLong);
        // Intel is counted as CurrencyType.Gold.
        MissingIntel!.Init(CurrencyType.Gold, missing.Intel, missing.IsLong);
        StoreButton!.Active = Modes.Current == GameMode.Base;
        return missing.Price;
    }
}
