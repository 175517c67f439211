/*
 * Runs the scouting before a battle. Initialize takes in the buildings and the loot, and has to
 * come before OnOpen, which marks objectives from that list. While the screen is enabled, taps
 * open or close the building panel and gestures close it; the buttons lead to the map, to the
 * squad, or resupply everything. TimeSlicedPostLoadUpdate keeps the supply cost, the loot and the
 * warning of a stronger opponent up to date.
 */
using System.Collections;

namespace Ironvale.Game.UI;

/// <summary>The first screen of a battle: the opponent's base, what it offers, and the figures of any building the player clicks.</summary>
public sealed class PreBattleScoutScreen : Screen, IArrangesHud
{
    private const float RAY_LENGTH = 9999;

    /// <summary>An opponent whose headquarters is this many levels above the player's is hard to beat.</summary>
    private const int MUCH_STRONGER = 2;

    /// <summary>
    /// Entries can be null or gone by the time of a tap, so each use has to filter or check them.
    /// </summary>
    private List<BuildingUnit?> m_Buildings = [];
    /// <summary>
    /// The building last opened, by which OnTap recognises a second tap on it.
    /// </summary>
    private BuildingUnit? m_SelectedBuilding;

    /// <summary>The player may have looked elsewhere before coming back from the squad.</summary>
    private bool m_HasShownBase;

    [Authored] private PreBattleObjectives m_Objectives = null!;
    [Authored] private PreBattleLootInfo m_LootInfo = null!;
    [Authored] private PreBattleBuildingInfoPopup m_BuildingInfo = null!;
    [Authored] private Button m_CloseButton = null!;
    [Authored] private Button m_EquipSquadButton = null!;
    [Authored] private Button m_StartSupplyAllButton = null!;
    [Authored] private SceneObject m_StartSupplyAllContainer = null!;
    [Authored] private Text m_StartSupplyAllLabel = null!;
    [Authored] private Text m_StartSupplyAllCostText = null!;
    [Authored] private Text m_StrongerText = null!;
    [Authored] private Text m_Objective1Text = null!;
    [Authored] private Text m_Objective2Text = null!;
    [Authored] private Text m_Objective3Text = null!;

    public void Initialize()
    {
        m_Buildings = UnitManager.Get()!.GetAllBuildings();
        m_LootInfo.Initialize();
    }

    public void OnBattleStarted() => m_Objectives.DestroyStars();

    public void UpdateSupplyContainerStates()
    {
        int total = PreBattleManager.GetTotalResupplyCost();
        m_StartSupplyAllContainer.Active = total > 0;
        Prices.WriteOnButton(m_StartSupplyAllCostText, CurrencyType.Metal, total);
        m_StartSupplyAllLabel.Value = PreBattleManager.GetResupplyLabel();
    }

    public void OnCloseButtonClicked()
    {
        AudioManager.Instance?.PlayButtonSound(AudioManager.ButtonType.BACK);
        PreBattleManager.GoBackToMap();
    }

    public void OnEquipSquadButtonClicked()
    {
        AudioManager.Instance?.PlayButtonSound(AudioManager.ButtonType.GENERIC);
        PreBattleManager.GoToSquadSelectScreen();
    }

    public void OnStartSupplyAllButtonClicked()
    {
        PreBattleManager.Get()!.ResupplyAll();
        // Shows the new cost at once instead of at the next periodic update.
        UpdateSupplyContainerStates();
    }

    public void OnTap(Vector2 position)
    {
        BuildingUnit? building = GetTappedBuilding(position);
        // A tap on nothing closes the panel, and so does a second tap on the same building. The
        // panel can also be closed as a tooltip, which leaves m_SelectedBuilding set; IsOpen is
        // therefore asked too, so that the next tap opens it again.
        if (building == null || (building == m_SelectedBuilding && m_BuildingInfo.IsOpen()))
        {
            CloseBuildingInfo();
            return;
        }

        AudioManager.Instance?.PlayButtonSound(AudioManager.ButtonType.TOGGLE);
        OpenBuildingInfo(building);
    }

    public void OnGesture(Vector2 position) => CloseBuildingInfo();

    public void OpenBuildingInfo(BuildingUnit building)
    {
        m_SelectedBuilding = building;
        m_BuildingInfo.Show(building);
    }

    public void CloseBuildingInfo()
    {
        // Hide starts an animation, so it is left out when the panel is inactive, as at many
        // gestures or when the screen closes.
        if (m_BuildingInfo.Object.Active)
            m_BuildingInfo.Hide();
        m_SelectedBuilding = null;
    }

    public BuildingUnit? GetTappedBuilding(Vector2 position)
    {
        Ray ray = BraskUtil.GetMainCamera()!.ScreenRay(position);
        // The first hit in the list's order is taken, without comparing distances. Exists comes
        // first because the other checks use the building's components.
        return m_Buildings.Find(building => building.Exists() && IsHit(building, ray) && building.GetTargetable().IsTargetable());
    }

    public Surroundings Arrange(Surroundings below) => new() { Bars = ResourceCanvas.Layout.Mineral, Depth = ScreenDepth.Top, IsShifted = true };

    protected override void OnAwake()
    {
        m_CloseButton.Clicked.Add(OnCloseButtonClicked);
        m_EquipSquadButton.Clicked.Add(OnEquipSquadButtonClicked);
        m_StartSupplyAllButton.Clicked.Add(OnStartSupplyAllButtonClicked);
        m_Objective1Text.Value = ObjectiveHUD.Describe(BattleStats.StarObjective.BaseDestruction1)!;
        m_Objective2Text.Value = ObjectiveHUD.Describe(BattleStats.StarObjective.BaseDestruction2)!;
        m_Objective3Text.Value = ObjectiveHUD.Describe(BattleStats.StarObjective.HQDestroyed)!;
    }

    protected override void OnOpen()
    {
        m_Objectives.Initialize(m_Buildings.OfType<BuildingUnit>());
        // The wait for the camera runs as a coroutine, so the rest of the screen opens meanwhile.
        Run(LookAtBase());
        ScreenManager.Get().OpenScreen(ScreenType.BattlePlayerInfo);
    }

    protected override void OnClose() => CloseBuildingInfo();

    protected override void WhenEnabled()
    {
        base.WhenEnabled();
        UpdateSupplyContainerStates();
        // Both handlers are added here and removed in WhenDisabled. Keep them in pairs, or a
        // disabled screen would still react to taps.
        GestureProcessor.AddTapEventHandler(OnTap);
        GestureProcessor.AddGestureEventHandler(OnGesture);
    }

    protected override void WhenDisabled()
    {
        base.WhenDisabled();
        GestureProcessor.RemoveTapEventHandler(OnTap);
        GestureProcessor.RemoveGestureEventHandler(OnGesture);
    }

    /// <summary>Resupplying makes room in the store, so that more of the loot would be paid.</summary>
    protected override void TimeSlicedPostLoadUpdate()
    {
        UpdateSupplyContainerStates();
        m_LootInfo.Initialize();
        WarnOfStrongerOpponent();
    }

    private void WarnOfStrongerOpponent()
    {
        // Levels 7 against 5 give a lead of 2 and show the warning; 6 against 5 doesn't. A weaker
        // opponent gives a negative lead.
        int lead = OpponentData.Get().GetHQLevel() - BraskUtil.GetPlayerHQLevel();
        m_StrongerText.Transform.Parent!.Object.Active = lead >= MUCH_STRONGER;
        m_StrongerText.Value = LocUtil.Localize("Text_Scout_Stronger", lead);
    }

    /// <summary>A map opens on its landing beach, which leaves much of the base out of sight.</summary>
    private IEnumerator LookAtBase()
    {
        // A camera manager that doesn't exist yet gives null, which counts as not ready.
        yield return Wait.Until(static () => TopDownCameraManager.Get()?.CameraIsReady() == true);
        if (m_HasShownBase)
            yield break;
        // Set only after the wait, so an opening that was cut short before the camera was ready
        // doesn't use up the one move to the base.
        m_HasShownBase = true;
        Rect stakes = ((RectTransform)m_LootInfo.Transform).ScreenRect;
        float low = m_EquipSquadButton.Rect.ScreenRect.Top;
        // The part of the display that is left free: right of the loot panel, and from the top of
        // the squad button up to the top of that panel. With a right edge of 400, tops of 1000 and
        // 200, and a display 1920 wide, it starts at (400, 200) and measures 1520 by 800.
        BattleView.ShowBase(new Rect(stakes.Right, low, Display.Width - stakes.Right, stakes.Top - low));
    }

    /// <summary>A click on an add-on counts for the building that carries it.</summary>
    private static bool IsHit(BuildingUnit building, Ray ray)
    {
        // Without a collider of its own a building can't be hit, even through its add-ons.
        if (building.Object.GetBelow<Collider>() is not { } collider)
        {
            Log.Warning($"No Collider found on {building.Name}");
            return false;
        }

        IEnumerable<Unit?> addOns = building.Get<BuildingAddOnBehaviour>()?.GetBuildings() ?? [];
        // The comparison with true makes an add-on without a collider a miss.
        return collider.Raycast(ray, RAY_LENGTH, out _)
            || addOns.Any(addOn => addOn.Exists() && addOn.Object.GetBelow<Collider>()?.Raycast(ray, RAY_LENGTH, out _) == true);
    }
}
