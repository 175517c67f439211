using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>
/// Shown when the builder is busy. The player can finish the current job, speed it up or wait; then the new job starts. It is never
/// pushed on the screen stack, because constructions only complete while the stack is empty.
/// </summary>
public sealed class BuilderBusyScreen : Screen
{
    private const float TIME_OUT = 1;

    private PlayerBuilding? m_BuildingUnderConstruction;
    private PlayerBuilding? m_UpgradeBuilding;
    private BuildingData? m_ConstructBuildingData;
    private bool m_UpgradeInstant;
    private float m_TimeOut;

    [Authored] public Text? MessageText { get; private set; }
    [Authored] public Text? BuildingText { get; private set; }
    [Authored] public Text? InstantCostText { get; private set; }
    [Authored] public WorkInProgress? Work { get; private set; }
    [Authored] public BuildingView? View { get; private set; }

    private static ScreenManager Screens => ScreenManager.Get();

    /// <summary>Opens it for a new building, or a different screen if the player also lacks resources.</summary>
    public static void Prompt(BuildingData row, bool canAfford)
    {
        if (!canAfford)
            NoResourcesandBuilderScreen.Prompt(screen => screen.InitBuild(row));
        else
            Prompt(screen => screen.InitializeConstruction(row));
    }

    /// <summary>Opens it for an upgrade, or a different screen if the player also lacks resources.</summary>
    public static void Prompt(PlayerBuilding building, bool canAfford)
    {
        if (!canAfford)
            NoResourcesandBuilderScreen.Prompt(screen => screen.InitUpgrade(building));
        else
            Prompt(screen => screen.InitializeUpgrade(building, instant: false));
    }

    public static void ShowForInstantUpgrade(PlayerBuilding building) => Prompt(screen => screen.InitializeUpgrade(building, instant: true));

    public void InitializeUpgrade(PlayerBuilding building, bool instant)
    {
        m_UpgradeBuilding = building;
        m_ConstructBuildingData = null;
        m_UpgradeInstant = instant;
    }

    public void InitializeConstruction(BuildingData row)
    {
        m_UpgradeBuilding = null;
        m_ConstructBuildingData = row;
        m_UpgradeInstant = false;
    }

    public void ButtonInstant()
    {
        PlayerBuilding busy = m_BuildingUnderConstruction!;
        if (!busy.HasServerID)
            return;
        Close();
        int cost = busy.CalculateInstantCompleteCost();
        if (!CurrencyManager.Instance.CanAffordCost(CurrencyType.HardCurrency, cost))
        {
            NeedCurrencyScreen.Prompt(CurrencyType.HardCurrency, cost);
        }
        else
        {
            busy.DoInstantCompletion();
            CompleteBuilding();
        }
    }

    public void ButtonSpeedUp()
    {
        Close();
        if (m_BuildingUnderConstruction!.IsUnderConstruction())
            SpeedUpPopUp.Show(m_BuildingUnderConstruction, CompleteBuilding, ReturnToScreen);
        else
            CompleteBuilding();
    }

    /// <summary>Returns to the screen that the request came from.</summary>
    public void ButtonClose()
    {
        Close();
        BuildingUpgradeScreen.ReturnTo(m_UpgradeBuilding);
    }

    /// <summary>Starts the requested job once the builder is free, if it is still affordable.</summary>
    public void CompleteBuilding()
    {
        if (PlayerBaseConstructionManager.IsConstructionOrUpgradesUnderway())
            return;
        if (m_UpgradeBuilding != null && m_UpgradeInstant)
            UpgradeOffer.Confirm(m_UpgradeBuilding, static _ => { });
        else if (m_UpgradeBuilding != null)
            Upgrade(m_UpgradeBuilding);
        else if (m_ConstructBuildingData != null)
            Construct(m_ConstructBuildingData);
    }

    protected override void OnOpen()
    {
        m_TimeOut = TIME_OUT;
        if (m_BuildingUnderConstruction == null)
            return;
        BuildingData busy = m_BuildingUnderConstruction.GetData();
        string message = m_UpgradeBuilding == null ? "Text_BUILD_BuilderBusy_Message"
            : m_UpgradeInstant ? "Text_BUILD_BuilderBusy_Message_Instant"
            : "Text_BUILD_BuilderBusy_Message_Upgrade";
        LocUtil.LocalizeAndAssignText(MessageText, message, busy.GetTextName(), (m_UpgradeBuilding?.GetData() ?? m_ConstructBuildingData)!.GetTextName());
        LocUtil.AssignText(BuildingText, LocUtil.LocalizeUpper(busy.m_TextName));
        View!.Show(busy, underConstruction: true);
    }

    protected override void OnCloseDone() => View!.Remove();

    protected override void PostLoadUpdate()
    {
        if (!IsOpen() || m_BuildingUnderConstruction is not { } busy)
            return;
        if (!busy.IsUnderConstruction())
            WaitAndGoOn(busy);
        else
            ShowWork(busy);
    }

    private static void Prompt(Action<BuilderBusyScreen> initialize)
    {
        if (Screens.InstantiateScreen(ScreenType.BuilderBusy) is not BuilderBusyScreen screen)
            return;
        initialize(screen);
        // The screen has to load the first time, and the job may have finished by then.
        screen.m_BuildingUnderConstruction = PlayerBaseConstructionManager.GetConstructionOrUpgradeUnderway();
        screen.Open();
        // The store may lie above other pages, and the job wouldn't end while one is open.
        PlayerBaseConstructionManager.LeavePages();
    }

    private void ShowWork(PlayerBuilding busy)
    {
        Prices.WriteOnButton(InstantCostText, busy.CalculateInstantCompleteCost());
        Work!.Show(busy);
    }

    /// <summary>Shows the completion message for a moment before continuing.</summary>
    private void WaitAndGoOn(PlayerBuilding done)
    {
        Work!.ShowDone(done);
        m_TimeOut -= Time.Step;
        if (m_TimeOut > 0)
            return;
        Close();
        CompleteBuilding();
    }

    /// <summary>The job may have finished while the other screen was closing.</summary>
    private void ReturnToScreen()
    {
        if (PlayerBaseConstructionManager.IsConstructionOrUpgradesUnderway())
            Open();
        else
            CompleteBuilding();
    }

    private static void Upgrade(PlayerBuilding building)
    {
        if (CanPay(building.GetData().m_UpgradesToID))
            building.ConfirmUpgrade();
        else
            Screens.OpenScreen<CantAffordBuildingPurchaseScreen>(ScreenType.CantAffordBuildingPurchase)?.InitializeUpgrade(building);
    }

    private static void Construct(BuildingData row)
    {
        if (!CanPay(row.m_ID))
            Screens.OpenScreen<CantAffordBuildingPurchaseScreen>(ScreenType.CantAffordBuildingPurchase)?.InitializeBuild(row);
        else if (PlayerBaseConstructionManager.Instance?.ConstructBuilding(row.m_ID) == true)
            AudioManager.Instance?.PlayButtonSound(AudioManager.ButtonType.CHOOSE_BUILDING);
        Screens.CloseScreen(ScreenType.Store);
    }

    private static bool CanPay(int id) =>
        CurrencyManager.Instance.CanAffordCosts(PlayerBaseConstructionManager.GetConstructionCosts(id, canSpendHardCurrency: false));
}
