using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>Offers to pay Diamonds for the resources missing for a building or upgrade.</summary>
public sealed class CantAffordBuildingPurchaseScreen : Screen
{
    private BuildingData? m_Wanted;
    private BuildingData? m_BuildData;
    private PlayerBuilding? m_UpgradeBuilding;
    private int m_HardCurrencyCost;

    [Authored] public Text? MessageText { get; private set; }
    [Authored] public MissingResource? MissingOil { get; private set; }
    [Authored] public MissingResource? MissingIntel { get; private set; }
    [Authored] public Text? InstantCostText { get; private set; }
    [Authored] public SceneObject? StoreButton { get; private set; }

    public void InitializeBuild(BuildingData row)
    {
        m_BuildData = row;
        m_UpgradeBuilding = null;
        Initialize(row);
    }

    public void InitializeUpgrade(PlayerBuilding building)
    {
        m_BuildData = null;
        m_UpgradeBuilding = building;
        Initialize(building.GetData().GetNextLevelData()!);
    }

    public void ButtonInstant()
    {
        // A raid may have taken resources since the price was shown.
        if (Shortfall.Of(m_Wanted!).Price > m_HardCurrencyCost)
        {
            Initialize(m_Wanted!);
            return;
        }

        if (!CurrencyManager.Instance.CanAffordCost(CurrencyType.HardCurrency, m_HardCurrencyCost))
        {
            Close();
            NeedCurrencyScreen.Prompt(CurrencyType.HardCurrency, m_HardCurrencyCost);
            return;
        }

        ScreenManager.Get().UnwindStack();
        Close();
        if (m_BuildData != null && PlayerBaseConstructionManager.Instance?.ConstructBuilding(m_BuildData.m_ID, canSpendHardCurrency: true) == true)
            AudioManager.Instance?.PlayButtonSound(AudioManager.ButtonType.CHOOSE_BUILDING);
        m_UpgradeBuilding?.SetCanSpendHardCurrency();
        m_UpgradeBuilding?.ConfirmUpgrade();
    }

    public void ButtonStore()
    {
        Close();
        ScreenManager.Get().OpenScreen<StoreScreen>(ScreenType.Store)?.Initialize("Building_Purchase", StorePage.Resources, CurrencyType.None);
    }

    public void ButtonClose()
    {
        Close();
        BuildingUpgradeScreen.ReturnTo(m_UpgradeBuilding);
    }

    private void Initialize(BuildingData row)
    {
        m_Wanted = row;
        Shortfall missing = Shortfall.Of(row);
        m_HardCurrencyCost = missing.Price;
        LocUtil.AssignText(MessageText, Shortfall.FindLackOfRoom(row) ?? missing.Message);
        MissingOil!.Init(CurrencyType.Oil, missing.Oil, missing.IsLong);
        MissingIntel!.Init(CurrencyType.Gold, missing.Intel, missing.IsLong);
        Prices.WriteOnButton(InstantCostText, m_HardCurrencyCost);
        StoreButton!.Active = GameFlowManager.GetMode() == GameMode.Base;
    }
}
