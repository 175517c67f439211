using System.Globalization;
using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>Shows the details of a building in the base.</summary>
public sealed class BuildingInfoScreen : Screen, IArrangesHud
{
    /// <summary>The margins above and below the facts.</summary>
    private const float EDGES = 72;

    private const float LEAST_HEIGHT = 440;

    private PlayerBuilding? m_Building;

    [Authored] public BuildingDescription? Description { get; private set; }
    /// <summary>As high as the facts need.</summary>
    [Authored] public RectTransform? Panel { get; private set; }

    [Authored] public Column? Facts { get; private set; }
    [Authored] public Text? ExperienceText { get; private set; }

    [Authored] public NextLevelGains? NextLevel { get; private set; }

    /// <summary>Covers the model view of a headquarters.</summary>
    [Authored] public Button? BaseButton { get; private set; }

    public static void Show(PlayerBuilding building)
    {
        if (ScreenManager.Get().InstantiateScreen(ScreenType.BuildingInfo) is not BuildingInfoScreen screen)
            return;
        screen.Initialize(building);
        screen.Open();
    }

    public void Initialize(PlayerBuilding building) => m_Building = building;

    /// <summary>Bound to the model view, which only takes clicks for a headquarters.</summary>
    public static void ClickBuilding(RectTransform element) => BuildingDescription.ExplainHeadquarters("BUILDING_INFO_BUILDING_", element);

    public Surroundings Arrange(Surroundings below) => below.WithoutHud with { Depth = ScreenDepth.SubTop };

    protected override void OnOpen()
    {
        BuildingData row = m_Building!.GetFinishedData();
        BaseButton!.Enabled = row.IsHQ();
        Description!.Show(m_Building);
        NextLevel!.Show(row);
        LayoutPass.RebuildNow((RectTransform)Facts!.Transform);
        Panel!.SizeDelta = Panel.SizeDelta with { Y = MathF.Max(LEAST_HEIGHT, Facts.Preferred(Axis.Vertical) + EDGES) };
        LocUtil.AssignText(ExperienceText, row.m_PlayerXP.ToString(CultureInfo.InvariantCulture));
    }

    /// <summary>Returns to the building's context screen.</summary>
    protected override void OnCloseDone()
    {
        Description!.Hide();
        PlayerBaseMoveManager.Instance?.SelectBuilding(m_Building);
    }
}
