using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>The actions for the selected building, shown next to it.</summary>
public sealed partial class BuildingContextScreen : Screen
{
    private PlayerBuilding? m_Building;
    private int m_Level;
    private PlayerBuilding.ConstructionState m_State;

    [Authored] public BuildingFrame? Frame { get; private set; }
    [Authored] public SceneObject? InfoButton { get; private set; }
    [Authored] public SceneObject? UpgradeButton { get; private set; }

    /// <summary>Covers the button while something else has to be reached first. The page behind the button says what.</summary>
    [Authored] public SceneObject? UpgradeLock { get; private set; }

    /// <summary>The level that the next one waits for, in place of the price.</summary>
    [Authored] public SceneObject? UpgradeNeed { get; private set; }
    [Authored] public SceneObject? UpgradeNeedIcon { get; private set; }
    [Authored] public Text? UpgradeNeedText { get; private set; }

    /// <summary>The price of the next level; hidden while the building can't have it.</summary>
    [Authored] public BuildCosts? UpgradeCosts { get; private set; }
    [Authored] public SceneObject? AcceptButton { get; private set; }
    [Authored] public SceneObject? CancelButton { get; private set; }
    [Authored] public SceneObject? SpeedUpButton { get; private set; }
    [Authored] public SceneObject? InstantButton { get; private set; }
    [Authored] public SceneObject? CollectResourcesButton { get; private set; }
    [Authored] public SceneObject? GarrisonButton { get; private set; }
    [Authored] public Image? CollectResourcesImage { get; private set; }
    [Authored] public Text? CollectAmountText { get; private set; }
    [Authored] public Image? GarrisonDefaultImage { get; private set; }
    [Authored] public Image? GarrisonHeroImage { get; private set; }
    [Authored] public Text? NameText { get; private set; }
    [Authored] public Text? LevelText { get; private set; }

    /// <summary>For walls, the connected traps and their maximum; for producers, what they hold and how much they can.</summary>
    [Authored] public Text? TTCountText { get; private set; }
    [Authored] public Text? InstantCostText { get; private set; }

    /// <summary>Replaces the level while the building is in a place where it doesn't fit.</summary>
    [Authored] public Text? BlockedSign { get; private set; }

    /// <summary>Progress of the current construction; optional.</summary>
    [Authored] public BuildingProgressBar? Progress { get; private set; }

    public PlayerBuilding? Building => IsOpen() ? m_Building : null;

    /// <summary>What a building that has to stand beside another is told in place of its level; null for all others.</summary>
    private string? PlaceRule =>
        BuildingAddOnBehaviour.FindOwnerName(m_Building!.GetData()) is { } owner
            ? LocUtil.Localize(IsWithoutSlot ? "Text_BUILD_MoreWithLand" : "Text_BUILD_OnlyBeside", owner)
            : null;

    /// <summary>The stores of the first land have fewer slots than a grown headquarters allows producers.</summary>
    private bool IsWithoutSlot => m_Building!.IsConstructionAwaitingConfirmation() && !BuildingAddOnBehaviour.HasFreeSlot(m_Building.GetData());

    private bool IsProducing => m_Building!.IsProducer() && !m_Building.IsStorage() && m_Building.IsCompleted();

    public void Initialize(PlayerBuilding building)
    {
        m_Building = building;
        bool isWall = building.GetData().m_Role == BuildingRole.Wall;
        LocUtil.AssignText(NameText, building.GetData().GetTextName());
        ShowLevel();
        LocUtil.AssignText(TTCountText, "");
        TTCountText!.Object.Active = isWall;
        LocUtil.AssignText(BlockedSign, PlaceRule ?? LocUtil.Localize("Text_Battle_NotHere"));
        LevelText!.Object.Active = !isWall;
        SetWorldAnchor();
        if (building.IsGarrison() || building.IsHelipad())
            UpdateGarrisonImage();
        UpdateBuilding();
    }

    /// <summary>An upgraded building gets a new scene object.</summary>
    public void SetWorldAnchor() => Frame!.Follow(m_Building?.GetUnit());

    public void SetButtonsActive()
    {
        PlayerBuilding building = m_Building!;
        bool isAwaiting = building.IsConstructionAwaitingConfirmation(), isBusy = building.IsUnderConstruction();
        bool isPost = building.IsGarrison() || building.IsHelipad();
        bool canCollect = IsProducing && building.IsCollectionAvailable();

        // Near the lower edge they would cover the building that the player is to drag.
        bool isMoveLesson = TutorialChunkPlayer.Get()?.GetCurrentChunk()?.GetCurrentStep() is MoveBuildingStep;
        InfoButton!.Active = !isAwaiting && !isMoveLesson;
        UpgradeButton!.Active = !isAwaiting && !isBusy && !isMoveLesson && !building.IsMaxLevel();
        bool canUpgrade = PlayerBaseConstructionManager.CanUpgrade(building);
        UpgradeLock!.Active = !canUpgrade;
        UpgradeCosts!.Object.Active = UpgradeButton.Active && canUpgrade;
        Prices.ShowFace(UpgradeButton.Get<Button>()!, UpgradeCosts.Refresh());
        UpgradeNeed!.Active = UpgradeButton.Active && !canUpgrade;
        AcceptButton!.Active = isAwaiting && building.GetUnit() != null && PlayerBaseMoveManager.ValidateMove(building.GetPosition(), building);
        CancelButton!.Active = isAwaiting;
        SpeedUpButton!.Active = building.CanFinishEarly && building.GetConstructionTime() > SpeedUpPopUp.TOO_LATE;
        InstantButton!.Active = building.CanFinishEarly;
        CollectResourcesButton!.Active = canCollect;
        GarrisonButton!.Active = !isAwaiting && !isBusy && isPost;
        Prices.WriteOnButton(InstantCostText, building.CalculateInstantCompleteCost());
        Progress?.Object.Active = isBusy;
        if (isBusy)
            Progress?.SetProgress(1 - building.GetConstructionPercent(), building.GetConstructionTime());
        if (!canCollect || building.GetProductionType() == CurrencyType.None)
            return;
        CollectResourcesImage!.Sprite = SpriteLoader.GetCurrencyImage(building.GetProductionType());
        LocUtil.AssignText(CollectAmountText, Core.Util.FormatNumber(building.GetUncollectedProduction()));
    }

    protected override void OnOpen() => Frame!.Enabled = true;

    protected override void OnClose() => Frame!.Enabled = false;

    protected override void PostLoadUpdate() => UpdateBuilding();

    private void UpdateBuilding()
    {
        if (!IsOpen() || m_Building == null)
            return;

        // Work can start and end while the screen is open, and a new building can be confirmed.
        if ((m_Building.GetData().m_Level, m_Building.GetConstructionState()) != (m_Level, m_State))
            ShowLevel();
        ShowFrame(!m_Building.IsOnShow);
        SetButtonsActive();
        if (m_Building.GetUnit() is { } unit)
            ShowUnit(unit);

        // A page above may refuse to close, for instance while it pays a reward.
        if (!UI.Util.IsAnyMenuOpen() && AndroidBackButton.IsBackButtonPressed())
            ButtonCancel();
    }

    private void ShowFrame(bool shown)
    {
        if (Frame!.Object.Active == shown)
            return;
        Frame.Object.Active = shown;
        if (shown)
            SetWorldAnchor();
    }

    private void ShowLevel()
    {
        m_Level = m_Building!.GetData().m_Level;
        m_State = m_Building.GetConstructionState();
        if (m_Building.GetData().GetNextLevelData() is { } next)
        {
            UpgradeCosts!.Initialize(next);
            UpgradeNeedIcon!.Active = NextLevelNeed.IsPlayerLevel(next);
            LocUtil.AssignText(UpgradeNeedText, UpgradeNeedIcon.Active
                ? LocUtil.Localize("Text_DYN_RequiresPlayerLevel", next.m_PlayerUnlockReq)
                : BraskUtil.GetNeedsHQText(next.m_HQUnlockReq));
        }

        string? rule = m_Building.IsConstructionAwaitingConfirmation() ? PlaceRule : null;
        LocUtil.AssignText(LevelText, rule ?? $"{BraskUtil.GetLevelWord(m_Building.GetData())} {m_Building.GetLevelText()}");
    }

    /// <summary>A new building is spawned shortly after the screen opens.</summary>
    private void ShowUnit(BuildingUnitPlayerBase unit)
    {
        bool isWall = m_Building!.GetData().m_Role == BuildingRole.Wall;
        if (isWall)
            LocUtil.AssignText(
                TTCountText, $"{1 + (unit.Get<TankTrapNetworkBehaviour>()?.GetNetworkConnectionCount() ?? 0)}/{TankTrapNetworkBehaviour.MAX_NETWORK + 1}");
        else if (IsProducing)
            LocUtil.AssignText(TTCountText, UI.Util.ShareToString(m_Building.GetUncollectedProduction(), m_Building.GetStorageCapacity()));
        TTCountText!.Object.Active = isWall || IsProducing;
        bool isBlocked = unit.Get<UnitSelection>()?.Color == UnitSelection.HighlightColor.Invalid;
        BlockedSign!.Object.Active = isBlocked;
        if (isBlocked && isWall)
            LocUtil.LocalizeAndAssignText(BlockedSign, TTNetwork.ValidatePosition(m_Building) ? "Text_Battle_NotHere" : "Text_BUILD_WallTooClose");
        LevelText!.Object.Active = !isBlocked && !isWall;
        if (!Frame!.HasTarget)
            SetWorldAnchor();
    }
}
