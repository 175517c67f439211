namespace Ironvale.Game.UI;

/// <summary>The HUD buttons of the base and the map, with their badges.</summary>
public sealed partial class NonCombatHud : Screen, IHUDManager
{
    private const int MOST_XP_ICONS = 50;

    private float m_StoreItemTimer;
    private StoreData? m_TimedOffer;

    [Authored] public SceneObject? WorldButton { get; private set; }
    [Authored] public SceneObject? SquadButton { get; private set; }
    [Authored] public SceneObject? StoreButton { get; private set; }
    [Authored] public SceneObject? CargoButton { get; private set; }
    [Authored] public SceneObject? AllianceButton { get; private set; }
    [Authored] public SceneObject? LeaderboardButton { get; private set; }
    [Authored] public SceneObject? AchievementsButton { get; private set; }
    [Authored] public SceneObject? EventHubButton { get; private set; }
    [Authored] public SceneObject? MailButton { get; private set; }
    [Authored] public SceneObject? LogsButton { get; private set; }
    [Authored] public SceneObject? BaseButton { get; private set; }

    /// <summary>The store in the base, the battle log on the map.</summary>
    [Authored] public SceneObject? LeftButton { get; private set; }

    /// <summary>Switches between the base and the map.</summary>
    [Authored] public SceneObject? RightButton { get; private set; }
    [Authored] public SceneObject? TimedStoreItemButton { get; private set; }
    [Authored] public Text? TimedStoreItemText { get; private set; }
    [Authored] public Image? TimedStoreItemImage { get; private set; }
    [Authored] public Image? AdsButtonImage { get; private set; }
    [Authored] public Image? AdsButtonIcon { get; private set; }

    /// <summary>All buttons at the left edge.</summary>
    [Authored] public SceneObject[] LeftButtons { get; private set; } = [];

    /// <summary>The middle of the screen, between the buttons and bars at its edges.</summary>
    [Authored] public RectTransform FreeArea { get; private set; } = null!;

    /// <summary>The places of all that covers the world around it.</summary>
    [Authored] public RectTransform[] Panels { get; private set; } = [];

    public bool HasLeftButtons
    {
        get => LeftButtons.All(static group => group.Active);
        set => Array.ForEach(LeftButtons, group => group.Active = value);
    }

    /// <summary>XP earned with cards, to be shown once no menu covers the player's level.</summary>
    public int UnitXPGain { get; set; }

    public int TrophyGain { get; set; }

    private static GameMode Mode => Modes.Current;

    private static bool HasEvent => EventManager.GetActiveEventCount() > 0;

    private static StoreData? TimedOffer => StoreScheduleManager.Instance?.GetHighestPriorityTimedStoreData(includeEventItems: false);

    public static NonCombatHud? Get() => ScreenManager.Get().GetScreen<NonCombatHud>(ScreenType.NonCombatHUD);

    public void ShowHUD()
    {
        Open();
        SharedHUDManager.Get()?.ShowHUD();
    }

    public void HideMost() => Hide(static shared => shared.HideMost());

    public void HideAll() => Hide(static shared => shared.HideAll());

    /// <summary>Shows the buttons that apply to this mode and player.</summary>
    public void SetButtonsActive()
    {
        bool isBase = Mode == GameMode.Base;
        StoreButton!.Active = isBase;
        LogsButton!.Active = !isBase;
        WorldButton!.Active = isBase;
        BaseButton!.Active = !isBase;
        AllianceButton!.Active = LeaderboardButton!.Active = AchievementsButton!.Active = true;
        EventHubButton!.Active = HasEvent;
        ShowTimedOffer();
    }

    /// <summary>Another offer may have taken the place of the one that the button shows.</summary>
    public void UpdateTimedStoreItemText()
    {
        if (TimedOffer == m_TimedOffer && m_TimedOffer?.GetTimeRemaining() is > 0 and { } seconds)
            LocUtil.AssignText(TimedStoreItemText, Util.SecondsToDayHrMin(seconds));
        else
            ShowTimedOffer();
    }

    /// <summary>Flies XP to the player's level bar, from a button or a world position.</summary>
    public static void ShowXP(int gain, Transform? from)
    {
        if (gain < 1 || PlayerInfoScreen.Get()?.PlayerInfo is not { } info || info.GetIconExplosionTarget() is not { } target)
            return;
        int count = Math.Min(gain, MOST_XP_ICONS);
        info.StartXPAnim(count);
        if (from is RectTransform or null)
            Fly(from?.Object, target, SpriteLoader.XPIcon, count, info.AnimateXP);
        else
            WorldUINotificationManager.Get()?.SpawnIconExplosion3D(from, target, SpriteLoader.XPIcon, count, info.AnimateXP, null);
    }

    /// <summary>Shows the XP that is still pending.</summary>
    public void FireXP()
    {
        ShowXP(UnitXPGain, SquadButton?.Transform);
        UnitXPGain = 0;
    }

    /// <summary>The gain is not reset: the report shows it both when it opens and when it closes.</summary>
    public void FireTrophies()
    {
        if (TrophyGain < 1 || PlayerInfoScreen.Get()?.PlayerInfo is not { } info)
            return;
        info.StartTrophyAnim(TrophyGain);
        Fly(WorldButton, info.Trophy?.Rect, SpriteLoader.TrophyIcon, TrophyGain, info.AnimateTrophies);
    }

    protected override void OnPostLoadStart()
    {
        CheckAllBadges();
        UnitXPGain = 0;
    }

    protected override void OnOpen()
    {
        SetButtonsActive();
        CheckAllBadges();
    }

    protected override void OnClose() => ClearBadges();

    protected override void WhenEnabled()
    {
        EventManager.OnEventStarted += OnEventsChanged;
        EventManager.OnEventFinished += OnEventsChanged;
    }

    protected override void WhenDisabled()
    {
        EventManager.OnEventStarted -= OnEventsChanged;
        EventManager.OnEventFinished -= OnEventsChanged;
    }

    protected override void PostLoadUpdate()
    {
        if (!IsOpen())
            return;
        UpdateBadges();
        if (UnitXPGain > 0 && !Util.IsAnyMenuOpen())
            FireXP();
        m_StoreItemTimer += Time.Step;
        if (m_StoreItemTimer < 1)
            return;
        m_StoreItemTimer = 0;
        UpdateTimedStoreItemText();
    }

    private static void Fly(SceneObject? from, RectTransform? to, Sprite? icon, int count, Action onArrived)
    {
        if (to.Exists())
            WorldUINotificationManager.Get()?.SpawnIconExplosion(from?.Transform as RectTransform, to, icon, count, onArrived, null, ScreenDepth.Stack);
    }

    private void Hide(Action<SharedHUDManager> hideShared)
    {
        WorldMapManager.Get()?.Deselect();
        if (SharedHUDManager.Get() is { } shared)
            hideShared(shared);
        Close();
    }

    private void OnEventsChanged(EventData row)
    {
        if (IsOpen())
            SetButtonsActive();
    }

    private void ShowTimedOffer()
    {
        m_TimedOffer = TimedOffer;
        TimedStoreItemButton!.Active = m_TimedOffer?.GetTimeRemaining() > 0;
        if (!TimedStoreItemButton.Active)
            return;
        TimedStoreItemImage!.Sprite = BraskABM.Instance.LoadAsset<Sprite>("sprites/storeitems", SpriteLoader.InOwnColours(m_TimedOffer!.m_ItemImageSprite));
        UpdateTimedStoreItemText();
    }
}
