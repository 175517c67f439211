/*
 * Asks whether to pay Diamonds for both the missing resources and the end of the job that occupies
 * the builder. Prompt creates the screen, has the caller set the wanted building through InitBuild
 * or InitUpgrade, and only then opens it. While it is open, PostLoadUpdate follows the running job
 * and the stock; when the job ends by itself, the price shrinks to the resources alone. ClickedBuy
 * finishes the running job and then starts the wanted one.
 */
using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>Shown when the builder is busy and resources are missing; one Diamond price covers both.</summary>
public sealed class NoResourcesandBuilderScreen : Screen
{
    private BuildingData? m_BuildingData;
    /// <summary>
    /// Null when a new building is wanted instead of an upgrade.
    /// </summary>
    private PlayerBuilding? m_UpgradeBuilding;
    private PlayerBuilding? m_BuildingInProgress;
    /// <summary>
    /// The shortfall that the texts were last written for; PostLoadUpdate compares it with the
    /// present one.
    /// </summary>
    private Shortfall m_Shown;
    /// <summary>
    /// True while the price still includes finishing the running job; ShowBuilderFree clears it and
    /// only Initialize sets it again.
    /// </summary>
    private bool m_UpdateTimer = true;

    [Authored] public Text? Desc { get; private set; }
    [Authored] public MissingResource? MissingOil { get; private set; }
    [Authored] public MissingResource? MissingIntel { get; private set; }
    [Authored] public BuildingView? View { get; private set; }
    [Authored] public WorkInProgress? Work { get; private set; }
    [Authored] public Text? CostText { get; private set; }
    [Authored] public Text? BuyText { get; private set; }

    /// <summary>A raid can take more of the stock while the question is open.</summary>
    private Shortfall Missing => Shortfall.Of(m_BuildingData!);

    /// <summary>
    /// Worked out afresh at each reading. With 30 Diamonds for resources and 12 for the job it is
    /// 42, and 30 once the builder is free.
    /// </summary>
    private int Total => Missing.Price + (m_UpdateTimer ? m_BuildingInProgress!.CalculateInstantCompleteCost() : 0);

    internal static void Prompt(Action<NoResourcesandBuilderScreen> initialize)
    {
        if (ScreenManager.Get().InstantiateScreen(ScreenType.CantAfforBuildingBusyBuilder) is not NoResourcesandBuilderScreen screen)
            return;
        // Must come before Open, because OnOpen reads the building in progress that Initialize
        // looks up.
        initialize(screen);
        screen.Open();
        PlayerBaseConstructionManager.LeavePages();
    }

    public void InitBuild(BuildingData row) => Initialize(row, null);

    /// <summary>
    /// The building must have a next level.
    /// </summary>
    public void InitUpgrade(PlayerBuilding building) => Initialize(building.GetData().GetNextLevelData()!, building);

    public void ClickedBuy()
    {
        // Until the running job has its server id the click is ignored and the screen stays open.
        if (!m_BuildingInProgress!.HasServerID)
            return;
        // Read once, so that the check and the offer to buy Diamonds use the same sum.
        int total = Total;
        Close();
        if (!CurrencyManager.Instance.CanAffordCost(CurrencyType.HardCurrency, total))
        {
            NeedCurrencyScreen.Prompt(CurrencyType.HardCurrency, total);
            return;
        }

        AudioManager.Instance?.PlayButtonSound(AudioManager.ButtonType.CHOOSE_BUILDING);
        ScreenManager.Get().ClearStack();
        // The running job has to end first, since the wanted one needs its builder.
        m_BuildingInProgress.DoInstantCompletion();
        if (m_UpgradeBuilding == null)
            PlayerBaseConstructionManager.Instance?.ConstructBuilding(m_BuildingData!.m_ID, canSpendHardCurrency: true);
        // The permission to spend Diamonds has to precede the confirmation, as the resources are
        // still short. Both calls are skipped for a new building, which gets its permission as an
        // argument above.
        m_UpgradeBuilding?.SetCanSpendHardCurrency();
        m_UpgradeBuilding?.ConfirmUpgrade();
    }

    public void ClickedShop()
    {
        Close();
        BuildingUpgradeScreen.ShowStoreFor(m_UpgradeBuilding, "Out_Of_Resources_Build_Screen");
    }

    public void ClickedClose()
    {
        Close();
        BuildingUpgradeScreen.ReturnTo(m_UpgradeBuilding);
    }

    protected override void OnOpen()
    {
        LocUtil.LocalizeAndAssignText(BuyText, "Text_UI_Finish");
        View!.Show(m_BuildingInProgress!.GetData(), underConstruction: true);
        ShowMissing();
    }

    protected override void OnCloseDone() => View!.Remove();

    protected override void PostLoadUpdate()
    {
        if (!IsOpen())
            return;
        // ShowBuilderFree clears the flag, so it runs once and neither branch is taken afterwards.
        if (m_UpdateTimer && m_BuildingInProgress!.IsUnderConstruction())
            Work!.Show(m_BuildingInProgress);
        else if (m_UpdateTimer)
            ShowBuilderFree();
        // Shortfall is a record and compares by value, so the texts are rewritten only when an
        // amount has changed.
        if (Missing != m_Shown)
            ShowMissing();
        Prices.WriteOnButton(CostText, Total);
    }

    private void Initialize(BuildingData wanted, PlayerBuilding? upgrade)
    {
        m_BuildingData = wanted;
        m_UpgradeBuilding = upgrade;
        m_BuildingInProgress = PlayerBaseConstructionManager.GetConstructionOrUpgradeUnderway();
        m_UpdateTimer = true;
    }

    /// <summary>Called when only the resources are still missing. The button no longer finishes anything.</summary>
    private void ShowBuilderFree()
    {
        m_UpdateTimer = false;
        View!.Remove();
        LocUtil.LocalizeAndAssignText(BuyText, "Text_UI_Buy");
        Work!.ShowDone(m_BuildingInProgress!);
        ShowMissing();
    }

    private void ShowMissing()
    {
        // Has to be stored before the texts are written, because DescribeBoth takes its amounts
        // from here.
        m_Shown = Missing;
        LocUtil.AssignText(Desc, m_UpdateTimer ? DescribeBoth(m_BuildingInProgress!.GetData().GetTextName()) : m_Shown.Message);
        MissingIntel!.Init(CurrencyType.Gold, m_Shown.Intel, m_Shown.IsLong);
        MissingOil!.Init(CurrencyType.Oil, m_Shown.Oil, m_Shown.IsLong);
    }

    private string DescribeBoth(string busy) => (m_Shown.Oil > 0, m_Shown.Intel > 0) switch
    {
        (true, true) => LocUtil.Localize(
            "Text_BUILD_All_Out_Multiple", busy, Core.Util.FormatNumber(m_Shown.Intel), LocUtil.Localize("Text_ENUM_Intel"),
            Core.Util.FormatNumber(m_Shown.Oil), LocUtil.Localize("Text_ENUM_Oil")),
        (_, true) => LocUtil.Localize("Text_BUILD_All_Out", busy, Core.Util.FormatNumber(m_Shown.Intel), LocUtil.Localize("Text_ENUM_Intel")),
        _ => LocUtil.Localize("Text_BUILD_All_Out", busy, Core.Util.FormatNumber(m_Shown.Oil), LocUtil.Localize("Text_ENUM_Oil")),
    };
}
