namespace Ironvale.Game;

/// <summary>Construction and upgrades.</summary>
public sealed partial class PlayerBuilding
{
    private const float MODEL_WAIT_DURATION = 0.25f;
    private const float SITE_REMOVAL_DURATION = 4;

    /// <summary>Seconds for which nothing covers a building that has just been finished; a headquarters, until its page opens.</summary>
    private const float SHOW_DURATION = 1.5f, HQ_SHOW_DURATION = 2.2f;

    /// <summary>The headquarters screen opens when the scaffold has this many seconds left.</summary>
    private const float HQ_SCREEN_TIME = 2;

    private readonly SafeTimer m_ConstructionTimer = new();
    private float m_ConstructionSiteRemovalTimer;
    private float m_ModelChangeTimer;
    private bool m_ModelChangeDue;
    private bool m_HQScreenShown = true;

    /// <summary>Raised when the scaffold can be removed.</summary>
    public event Action? OnConstructionTimerFinished;

    /// <summary>The argument is true if the player paid or used an item to finish.</summary>
    public event Action<bool>? OnConstructionEnded;

    /// <summary>The finished headquarters opens its own page in a moment.</summary>
    public bool IsCelebrationDue => !m_HQScreenShown;

    /// <summary>It has just been finished, and is shown without the marks of a selected building.</summary>
    public bool IsOnShow => GetData().m_Role != BuildingRole.Wall
        && m_ConstructionSiteRemovalTimer > SITE_REMOVAL_DURATION - (IsHQ() ? HQ_SHOW_DURATION : SHOW_DURATION);

    /// <summary>Bought outright, with no build time.</summary>
    public bool IsInstantBuilding { get; private set; }

    /// <summary>A running construction was finished early for Diamonds.</summary>
    public bool IsInstantComplete { get; private set; }

    /// <summary>A speed-up item ran the timer out.</summary>
    public bool IsCompletedWithSpeedUp { get; private set; }

    /// <summary>Missing resources are paid for in Diamonds.</summary>
    public bool CanSpendHardCurrency { get; private set; }

    /// <summary>The server has not yet confirmed the start of the upgrade and would reject its completion.</summary>
    public bool IsUpgradeUnreported { get; set; }

    /// <summary>The server can only finish a job that it has confirmed.</summary>
    public bool CanFinishEarly => IsUnderConstruction() && HasServerID;

    /// <summary>In seconds.</summary>
    private float FullTime => GetData().m_BuildTime * 60;

    public void SetInstantBuild() => IsInstantBuilding = true;

    public void SetInstantComplete() => IsInstantComplete = true;

    public void SetCanSpendHardCurrency() => CanSpendHardCurrency = true;

    public void SetConstructionComplete() => m_ConstructionState = ConstructionState.Completed;

    public void ConfirmConstruction() => m_ConstructionState = ConstructionState.ConstructionConfirmed;

    /// <summary>The player may have left the base, or the game, before the page of a finished headquarters could open.</summary>
    public void ResumeCelebration()
    {
        if (IsHQ() && PlayerPreferences.UncelebratedHeadquarters == GetFinishedData().m_Level)
            m_HQScreenShown = false;
    }

    public void BeginConstruction()
    {
        m_ConstructionState = ConstructionState.UnderConstruction;
        // The previous job's scaffold may still be coming down; its timer would remove the new one.
        m_ConstructionSiteRemovalTimer = 0;
        CelebrateHeadquarters();
        PlayerBasePrefabLoader.Instance?.LoadUnitModel(GetData());
        StartConstructionTimer();
    }

    /// <summary>Adds one second to the build time, so that the completion request never reaches the server too early.</summary>
    public void StartConstructionTimer() => m_ConstructionTimer.InitTimer(IsInstantBuilding ? 0 : FullTime + 1);

    /// <summary>Remaining seconds.</summary>
    public float GetConstructionTime() => m_ConstructionTimer.GetRemainingTime();

    /// <summary>The remaining fraction: 1 at the start, 0 at the end.</summary>
    public float GetConstructionPercent() => FullTime > 0 ? GetConstructionTime() / FullTime : 0;

    /// <summary>Build time of the next level, in minutes.</summary>
    public float GetMaxUpgradeTime() => GetData().GetNextLevelData()?.m_BuildTime ?? 0;

    /// <summary>During an upgrade the data is already that of the next level, so both levels are given: "3 → 4".</summary>
    public string GetLevelText()
    {
        int level = GetData().m_Level;
        return IsUnderConstruction() && level > 1 ? $"{level - 1} → {level}" : $"{level}";
    }

    /// <summary>The row of the level that the building had before the upgrade that is underway, if any.</summary>
    public BuildingData GetFinishedData()
    {
        BuildingData row = GetData();
        return IsUnderConstruction() && row.m_Level > 1 ? BuildingDB.Get(CardNames.NameLevelToID(row.m_Name, row.m_Level - 1))! : row;
    }

    /// <summary>The Diamond price of finishing the construction now.</summary>
    public int CalculateInstantCompleteCost() => ConstructionRules.GetFinishPrice(GetData(), GetConstructionTime());

    /// <summary>The Diamond price of an instant upgrade.</summary>
    public int GetTotalInstantUpgradeCost() =>
        GetData().GetNextLevelData() is { } next ? ConstructionRules.GetInstantPrice(DBManager.Tables, next) : 0;

    /// <summary>Called once the player has confirmed an upgrade they can afford.</summary>
    public void ConfirmUpgrade()
    {
        m_ConstructionState = ConstructionState.UpgradeConfirmed;
        if (IsHQ())
            UI.NonCombatHud.Get()?.RefreshStoreBadge();
        PlayerBase.Get()?.ForcePostLoadUpdate();
        UpdateProductionAndStorageStats();
    }

    /// <summary>
    /// Pays for the next level from the player's own stock, and Diamonds for what is missing there and for the build time.
    /// </summary>
    public void UpgradeFromStockAndFinish()
    {
        SetCanSpendHardCurrency();
        ConfirmUpgrade();
        DoInstantCompletion();
    }

    /// <summary>Pays for the next level and switches to its data; the old model stays until construction ends.</summary>
    public bool UpgradeBuilding()
    {
        if (GetData().GetNextLevelData() is not { } next || !PayFor(next))
        {
            Log.Info("[Upgrade Building] no valid upgrade ID, or too expensive");
            m_ConstructionState = ConstructionState.Completed;
            IsInstantBuilding = CanSpendHardCurrency = false;
            return false;
        }

        m_Data = next;
        return true;
    }

    public bool DoInstantCompletion()
    {
        if (!CanFinishEarly
            || !CurrencyManager.Instance.DeductCost(CurrencyType.HardCurrency, CalculateInstantCompleteCost(), CurrencySource.complete_construction))
            return false;
        SetInstantComplete();
        EndConstruction(CalculateInstantCompleteCost());
        return true;
    }

    /// <summary>The construction itself ends in the next frame.</summary>
    public bool DoSpeedUp(int seconds)
    {
        m_ConstructionTimer.ApplyDeltaTime(-seconds);
        IsCompletedWithSpeedUp = IsUnderConstruction() && m_ConstructionTimer.IsDone();
        return true;
    }

    /// <summary>Replaces the scene object with one for the current level as soon as its assets are loaded.</summary>
    public void ChangeBuilding()
    {
        m_ModelChangeDue = true;
        if (IsUnderConstruction() || PlayerBasePrefabLoader.Instance is not { } loader || !loader.IsReady(GetData()))
            return;

        m_ModelChangeDue = false;
        BuildingUnitPlayerBase? old = GetUnit();
        OnBuildingChanged?.Invoke();
        if (loader.Spawn(this, addBuilding: false) is not { } unit)
            return;
        if (old != null)
            unit.TakeOver(old);
        m_Unit = unit;
        if (IsOnShow)
            unit.Celebrate();

        // It hangs on the old object, and is due anew.
        RemoveCollectionMarker();
        PlayerBaseMoveManager.Instance?.ShowSelectedBuildingFX();
    }

    /// <summary>Completion is deferred until the player can see it: while a menu is open, and on the way to the other faction's base.</summary>
    private void UpdateConstruction()
    {
        if (!IsUnderConstruction())
            return;

        // The server counts from the arrival of the request, and its builder is busy until then.
        if (!HasServerID || IsUpgradeUnreported)
            StartConstructionTimer();
        if (!HasServerID || !m_ConstructionTimer.IsDone())
            return;
        if (UI.Util.IsAnyMenuOpenOrQueued() || Modes.IsChanging)
            return;
        EndConstruction(0);
        AudioManager.Instance?.PlaySoundAndForget(SoundNames.BUILDING_COMPLETE);
        if (IsHQ())
            return;
        string message = GetData().m_Level > 1 ? "Text_NOTIFY_UpgradeCompleteToast" : "Text_NOTIFY_BuildCompleteToast";
        UI.ToastScreen.QueueToast(LocUtil.Localize(message, LocUtil.Localize(GetData().m_TextName), GetData().m_Level));
    }

    private bool PayFor(BuildingData next) => IsInstantBuilding
        ? CurrencyManager.Instance.DeductCost(CurrencyType.HardCurrency, GetTotalInstantUpgradeCost(), CurrencySource.start_upgrade)
        : CurrencyManager.Instance.DeductCosts(
            PlayerBaseConstructionManager.GetConstructionCosts(next.m_ID, CanSpendHardCurrency), CurrencySource.start_upgrade);

    private void EndConstruction(int gemCostUsed)
    {
        PlayerBaseConstructionManager.VerifyConstructionCompleted(this, notifyServer: !IsInstantBuilding);
        BraskAnalyticsManager.Instance?.BuildingUpgradeCompletedAnalytics(this, IsCompletedWithSpeedUp, gemCostUsed);
        bool instant = IsInstantBuilding || IsInstantComplete || IsCompletedWithSpeedUp;
        m_ConstructionState = ConstructionState.Completed;
        m_ConstructionSiteRemovalTimer = SITE_REMOVAL_DURATION;
        m_HQScreenShown = !IsHQ();
        // The tutorial leads away before the page can open, and does without it.
        if (IsHQ() && !TutorialManager.IsOnRails())
            PlayerPreferences.UncelebratedHeadquarters = GetData().m_Level;
        IsInstantBuilding = IsInstantComplete = IsCompletedWithSpeedUp = CanSpendHardCurrency = false;
        PlayerBaseMoveManager.Instance?.HideSelectedBuildingFX(this);
        BaseHUDManager.Get()?.CelebrateBuilding(this);
        m_ModelChangeDue = true;
        m_ModelChangeTimer = MODEL_WAIT_DURATION;
        OnConstructionEnded?.Invoke(instant);
    }

    private void UpdateAfterConstruction()
    {
        if (m_ConstructionSiteRemovalTimer > 0)
        {
            bool wasOnShow = IsOnShow;
            m_ConstructionSiteRemovalTimer -= Time.Step;
            if (wasOnShow && !IsOnShow && PlayerBaseMoveManager.Instance is { } selection && selection.SelectedBuilding == this)
                selection.ShowSelectedBuildingFX();
            if (m_ConstructionSiteRemovalTimer <= 0)
                OnConstructionTimerFinished?.Invoke();
        }

        if (m_ConstructionSiteRemovalTimer < HQ_SCREEN_TIME)
            CelebrateHeadquarters();
    }

    /// <summary>Its page opens as soon as no other is open.</summary>
    private void CelebrateHeadquarters()
    {
        if (m_HQScreenShown)
            return;
        m_HQScreenShown = true;
        UI.ScreenManager.Get().EnqueueScreen(UI.ScreenType.HQUpgrade, new HQUpgradeScreenData(this, UpgradeComplete: true));
    }

    private void UpdateModel()
    {
        if (m_ModelChangeTimer > 0)
            m_ModelChangeTimer -= Time.Step;
        else if (m_ModelChangeDue && !IsUnderConstruction())
            ChangeBuilding();
    }
}
