using System.Globalization;
using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>Shows the next headquarters level and what it unlocks, or announces that it has been reached.</summary>
public sealed class HQUpgradeScreen : DataScreen<HQUpgradeScreenData>
{
    private readonly List<SimpleUnitPanel> m_UnlockedBuildingPanels = [];

    [Authored] public Text? NameText { get; private set; }
    [Authored] public Text? LevelText { get; private set; }
    [Authored] public Text? UpgradeLevelText { get; private set; }
    [Authored] public Text? ExperienceText { get; private set; }

    /// <summary>Points from the current level to the next.</summary>
    [Authored] public SceneObject? LevelArrow { get; private set; }
    [Authored] public BuildingView? View { get; private set; }
    [Authored] public UnitAttributes? UnitAttributes { get; private set; }
    [Authored] public UpgradeOffer? Offer { get; private set; }

    /// <summary>Cloned for each kind of building whose limit the next level raises.</summary>
    [Authored] public SimpleUnitPanel? UnlockedBuildingSource { get; private set; }
    [Authored] public ScrollView? UnlockedBuildings { get; private set; }

    private PlayerBuilding Building => ScreenData!.Building;

    /// <summary>Bound to the model view.</summary>
    public static void ClickBase(RectTransform element) => BuildingDescription.ExplainHeadquarters("HQ_UPGRADE_BASE_", element);

    public void ButtonUpgrade()
    {
        Close();
        Offer!.Upgrade();
    }

    public void ButtonInstant() => Offer!.UpgradeAtOnce(this);

    protected override void OnPostLoadStart() => UnlockedBuildingSource!.Object.Active = false;

    protected override void OnOpen()
    {
        BuildingData row = Building.GetData();
        bool isComplete = ScreenData!.UpgradeComplete;
        ResourceCanvas.Get()?.SetDepth(isComplete ? ScreenDepth.Background : ScreenDepth.SubTop);
        BuildingData? from = isComplete ? BuildingDB.Get(CardNames.NameLevelToID(row.m_Name, row.m_Level - 1)) : row;
        BuildingData? to = isComplete ? row : row.GetNextLevelData();
        if (from == null || to == null)
        {
            Close();
            Log.Error($"BuildingUpgradeScreen.Initialize: Invalid upgrade ID {row.m_UpgradesToID} on buidling {row.m_FullName}.");
            return;
        }

        Show(from, to);
        LevelText!.Object.Active = !isComplete;
        LevelArrow!.Active = !isComplete;
        if (isComplete)
        {
            LocUtil.AssignText(UpgradeLevelText, $"{LocUtil.Localize("Text_UI_Level")} {to.m_Level}");
            Offer!.ShowMessage(LocUtil.Localize("Text_NOTIFY_UpgradeComplete"), BraskColorManager.BraskColors.UpgradeHQ);
        }
        else
        {
            Offer!.Initialize(Building, to);
        }
    }

    protected override void OnCloseDone()
    {
        ResourceCanvas.Get()?.SetDepth(ScreenDepth.Background);
        View!.Remove();
        PlayerBaseMoveManager.Instance?.SelectBuilding(Building);
    }

    private void Show(BuildingData from, BuildingData to)
    {
        LocUtil.AssignText(NameText, LocUtil.LocalizeUpper(from.m_TextName));
        LocUtil.AssignText(LevelText, from.m_Level.ToString(CultureInfo.InvariantCulture));
        LocUtil.AssignText(UpgradeLevelText, to.m_Level.ToString(CultureInfo.InvariantCulture));
        LocUtil.AssignText(ExperienceText, $"+{to.m_PlayerXP}");
        UnitAttributes!.Initialize(from, to);
        View!.Show(to);
        ListUnlocked(from.m_Level, to.m_Level);
    }

    private void ListUnlocked(int from, int to)
    {
        m_UnlockedBuildingPanels.ForEach(static panel => World.Destroy(panel.Object));
        m_UnlockedBuildingPanels.Clear();
        Faction faction = PlayerWallet.Get()!.GetPlayerFaction();
        foreach (BuildingRestriction limits in BuildingRestrictionDB.GetValues())
        {
            int gain = limits.m_Limit.ElementAtOrDefault(to) - limits.m_Limit.ElementAtOrDefault(from);
            if (gain < 1 || BuildingDB.Get(CardNames.NameLevelToID(limits.m_ID, 1)) is not { m_Hidden: false } row || row.m_Faction != faction)
                continue;
            SimpleUnitPanel panel = World.Copy(UnlockedBuildingSource!, UnlockedBuildingSource!.Transform.Parent);
            panel.Object.Active = true;
            panel.Initialize(row);
            LocUtil.AssignText(panel.Object.GetBelow<Text>(), $"x{gain}");
            m_UnlockedBuildingPanels.Add(panel);
        }

        UnlockedBuildings!.Position = new Vector2(0, 1);
    }
}
