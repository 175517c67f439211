using System.Globalization;
using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>Shows a building's next level: its gains, cost and build time.</summary>
public sealed class BuildingUpgradeScreen : Screen, IArrangesHud
{
    private PlayerBuilding? m_Building;

    [Authored] public Text? NameText { get; private set; }
    [Authored] public Text? LevelText { get; private set; }
    [Authored] public Text? UpgradeLevelText { get; private set; }
    [Authored] public Text? ExperienceText { get; private set; }
    [Authored] public BuildingView? View { get; private set; }
    [Authored] public UnitAttributes? UnitAttributes { get; private set; }
    [Authored] public UnitAbilities? UnitAbilities { get; private set; }
    [Authored] public UpgradeOffer? Offer { get; private set; }

    /// <summary>The headquarters has its own screen. Either hides the building's buttons, and brings them back when it closes.</summary>
    public static void ShowFor(PlayerBuilding building)
    {
        ScreenManager screens = ScreenManager.Get();
        if (building.IsHQ())
        {
            screens.OpenScreen(ScreenType.HQUpgrade, new HQUpgradeScreenData(building, UpgradeComplete: false));
        }
        else if (screens.InstantiateScreen(ScreenType.BuildingUpgrade) is BuildingUpgradeScreen page)
        {
            page.m_Building = building;
            page.Open();
        }

        screens.CloseScreen(ScreenType.BuildingContext);
    }

    /// <summary>Leads back from a refused upgrade or, without a building, from a refused purchase.</summary>
    public static void ReturnTo(PlayerBuilding? building)
    {
        if (building != null)
            ShowFor(building);
        else if (!ScreenManager.Get().IsScreenOpen(ScreenType.Store))
            NonCombatHud.ButtonStore();
    }

    /// <summary>
    /// Opens the store for the resources that an upgrade or, without a building, a purchase lacks. The upgrade's page waits hidden below the
    /// store: if it only opened afterwards, it would cover a building that was bought there, and cancel its placement.
    /// </summary>
    public static void ShowStoreFor(PlayerBuilding? building, string source)
    {
        if (building != null)
        {
            ShowFor(building);
            // It would be seen for a moment while the store loads.
            ScreenManager.Get().GetTopScreen()?.Hide(hidden: true);
        }

        StoreScreen.ShowResourcesAbove(source, CurrencyType.None);
    }

    public void Initialize(PlayerBuilding building)
    {
        m_Building = building;
        BuildingData row = building.GetData();
        if (row.GetNextLevelData() is not { } next)
        {
            Close();
            Log.Error($"BuildingUpgradeScreen.Initialize: Invalid upgrade ID {row.m_UpgradesToID} on buidling {row.m_FullName}.");
            return;
        }

        LocUtil.AssignText(NameText, LocUtil.LocalizeUpper(row.m_TextName));
        LocUtil.AssignText(LevelText, row.m_Level.ToString(CultureInfo.InvariantCulture));
        LocUtil.AssignText(UpgradeLevelText, next.m_Level.ToString(CultureInfo.InvariantCulture));
        LocUtil.AssignText(ExperienceText, $"+{next.m_PlayerXP}");
        UnitAttributes!.Initialize(row, next);
        UnitAbilities!.Initialize(row);
        Offer!.Initialize(building, next);
        View!.Show(next);
    }

    public void ButtonUpgrade()
    {
        Close();
        Offer!.Upgrade();
    }

    public void ButtonInstant() => Offer!.UpgradeAtOnce(this);

    /// <summary>Can't be closed during the upgrade tutorial.</summary>
    public void ButtonClose()
    {
        if (!TutorialManager.InProgress(TutorialKey.UpgradeBuildingChunk))
            Close();
    }

    public Surroundings Arrange(Surroundings below) => below.WithoutHud with { Depth = ScreenDepth.SubTop };

    protected override void OnOpen() => Initialize(m_Building!);

    protected override void OnCloseDone()
    {
        PlayerBaseMoveManager.Instance?.SelectBuilding(m_Building);
        View!.Remove();
    }

    protected override void WhenEnabled() => ScreenManager.OnScreenClosed += OnScreenClosed;

    protected override void WhenDisabled() => ScreenManager.OnScreenClosed -= OnScreenClosed;

    /// <summary>A headquarters upgrade may have met the requirements, and the store may have shown another model.</summary>
    private void OnScreenClosed(Screen closed)
    {
        if (closed is not (HQUpgradeScreen or StoreScreen) || !IsOpen())
            return;
        Hide(hidden: false);
        Initialize(m_Building!);
    }
}
