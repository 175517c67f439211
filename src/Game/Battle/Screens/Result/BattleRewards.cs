/*
 * Runs the screen that ends a battle, from the server's reply to the way out to the map or the
 * base. Initialize clears what an earlier run left, stores the reply, starts the sequence and
 * fills the panels, which stay hidden until their state is entered. The outcome and the stars are
 * read from the static BattleStats, so these have to be final before Initialize is called. While
 * the screen is open, a slower update keeps the drying time and the cargo timer current.
 */
namespace Ironvale.Game.UI;

/// <summary>Closes a battle: applies what the server granted, shows it panel by panel, and leads out.</summary>
public sealed partial class BattleRewards : Screen, IArrangesHud
{
    private const int ALL_STARS = (int)BattleStats.StarObjective.Last;

    private static readonly Color s_WonInk = Color.Parse("6E3B08"), s_OpenInk = Color.Parse("DCE6EE");

    /// <summary>
    /// Null until Initialize has run; Redo and the slower update check for that.
    /// </summary>
    private Messages.BattleRewards? m_Rewards;
    private BattleCargoState m_PreviousBattleCargoState = new();

    [Authored] private SceneObject m_ButtonsPanel = null!;
    [Authored] private SceneObject m_MapButton = null!;
    [Authored] private SceneObject m_BaseButton = null!;

    /// <summary>A designer's aid that players never see.</summary>
    [Authored] private SceneObject? m_ReplayButton;
    /// <summary>
    /// Index i means the same star in m_Stars, m_Tips, m_StarShares and m_StarHouses, so these
    /// arrays have to be filled in the same order.
    /// </summary>
    [Authored] private SceneObject[] m_Stars = [];

    /// <summary>The celebration for one, two and three stars.</summary>
    [Authored] private SceneObject[] m_StarParticles = [];
    [Authored] private TooltipButton[] m_Tips = [];

    /// <summary>What each star takes: a share of the base, or the headquarters.</summary>
    [Authored] private Text[] m_StarShares = [];
    [Authored] private Image[] m_StarHouses = [];
    [Authored] private float m_VictoryStartScale = 2;
    [Authored] private float m_VictoryEndScale = 1;
    [Authored] private SceneObject m_VictoryLayer = null!;
    [Authored] private SceneObject m_DefeatLayer = null!;
    [Authored] private GraphicColorSet[] m_ColorSets = [];

    private static bool IsVictory => BattleStats.Result == VictoryConditions.BattleResult.Victory;

    /// <summary>
    /// Null if the screen doesn't exist or is closed, so callers need only one check.
    /// </summary>
    public static BattleRewards? GetIfOpen() =>
        ScreenManager.Get().GetScreen<BattleRewards>(ScreenType.BattleRewards) is { } screen && screen.IsOpen() ? screen : null;

    /// <param name="reply">The server's response to the battle's result.</param>
    /// <param name="before">The battle cargo before that response used a charge.</param>
    public void Initialize(Messages.BattleRewards reply, BattleCargoState before)
    {
        // Has to come before Enter, which would otherwise have its banner hidden again.
        Reset();
        m_Rewards = reply;
        m_PreviousBattleCargoState = before;
        // GetReward reads m_Rewards, so the reply has to be stored first. Any diamonds in it mark
        // the first three-star win, which swaps the cargo reward for the three-star panel here and
        // in GetStep.
        m_IsFirstThreeStar = GetReward(RewardKeys.DIAMONDS) > 0;
        ShowGrade();
        Enter(IsVictory ? AnimationState.VictoryText : AnimationState.DefeatText);

        SetUpStars();
        TakeCrate(reply);
        SetUpBattleCargo();
        SetUpLoot();
        SetUpTrophies(reply);
        if (m_IsFirstThreeStar)
            SetUpThreeStarReward();
        else
            SetUpCargoReward(reply);
        SetUpUnits();
        BraskAnalyticsManager.Instance?.BattleOverAnalytics(m_OilReward, m_MetalReward, m_IntelReward, m_TrophiesReward, GetReward(RewardKeys.DIAMONDS));
    }

    public void OnReplay()
    {
        // Called by hand, as the screen is already open: this repeats the opening sounds before
        // the sequence starts over.
        OnOpen();
        Redo();
    }

    public void Redo()
    {
        // Passes the stored cargo state from before the battle's charge was used, so the cargo
        // display starts from the same point again.
        if (m_Rewards != null)
            Initialize(m_Rewards, m_PreviousBattleCargoState);
    }

    public Surroundings Arrange(Surroundings below) => new() { Bars = ResourceCanvas.Layout.BattleRewards, IsShifted = true };

    /// <summary>Screens that cover the result hide the stars.</summary>
    public void ToggleStarsPanel(bool shown) => m_VictoryLayer.Active = shown && IsVictory;

    public void ButtonMap() => Leave(GameMode.WorldMap);

    public void ButtonBase() => Leave(GameMode.Base);

    protected override void OnAwake()
    {
        m_StartSupplyAllButton.Clicked.Add(OnStartSupplyAllButtonClicked);
        m_ReplayButton?.Active = false;
    }

    protected override void OnOpen()
    {
        // The resource bars take its place.
        ScreenManager.Get().GetScreen(ScreenType.BattlePlayerInfo)?.Close(skipAnimation: true);
        UpdateSupplyButtonStates();
        PlaySound(SoundNames.UI_BATTLERESULT_APPEAR);
        PlaySound(SoundNames.UI_VICTORY_POPUP);
    }

    protected override void TimeSlicedPostLoadUpdate()
    {
        // Repeated so that the remaining time counts down, and the button gives way to the all-dry
        // notice once the last unit has recovered.
        if (m_Rewards != null)
            UpdateSupplyButtonStates();
        UpdateBattleCargoTimer();
    }

    protected override void OnClose() => StopCounting();

    protected override void WhenDestroyed()
    {
        // Closing and Reset do this as well, so StopCounting has to cope with nothing being
        // counted.
        StopCounting();
        base.WhenDestroyed();
    }

    private static void PlaySound(string name) => AudioManager.Instance?.PlaySoundAndForget(name);

    private static void Leave(GameMode mode)
    {
        AudioManager.Instance?.PlayButtonSound(AudioManager.ButtonType.GENERIC);
        Modes.Request(mode);
    }

    /// <summary>
    /// Gives 0 if there is no reply, no reward table or no entry of that name.
    /// </summary>
    private int GetReward(string name) => (int)(m_Rewards?.rewards?.GetValueOrDefault(name) ?? 0);

    private void Reset()
    {
        StopCounting();
        m_Crate = null;
        // Each part the sequence brings in has to be listed here, or it would be visible from the
        // start of a second run. The parent of m_Crew is the object that BackgroundsIn pops in.
        SceneObject[] hidden =
        [
            m_NoCargoBecauseFullObject, m_NoCargoBecauseEmptyBattleCargoObject, m_NoCargoBecauseNotThreeStarObject,
            m_NoCargoBecauseAlreadyThreeStarObject, m_MapButton, m_BaseButton, m_VictoryLayer, m_DefeatLayer, m_BattleCargoPanel,
            m_CargoPanel, m_CargoTextBadge, m_ThreeStarPanel, m_UnitsPanel, m_ButtonsPanel, m_ThreeStarCargoGradeBanner,
            m_ThreeStarCargoFullObject, m_AdvicePanel, m_RemarkPanel, .. m_Stars, .. m_StarParticles, m_Crew.Transform.Parent!.Object,
        ];
        foreach (SceneObject part in hidden)
            part.Active = false;
        foreach (GraphicColorSet set in m_ColorSets)
        {
            foreach (Graphic graphic in set.GetGraphics())
                graphic.Color = IsVictory ? set.VictoryColor : set.DefeatColor;
        }

        // ScaleTop shrinks the layer, so a second run would otherwise begin with the small banner.
        m_VictoryLayer.Transform.LocalScale = new Vector3(m_VictoryStartScale);
        MakeRoomForAdvice();
    }

    private void SetUpStars()
    {
        for (int i = 0; i < m_Tips.Length; i++)
        {
            bool isWon = BattleStats.IsStarObjectiveComplete(i, out BattleStats.StarObjective objective);
            m_Tips[i].OverrideTitle(LocUtil.Localize(isWon ? "Text_TIP_VPStar_CompleteTitle" : "Text_TIP_VPStar_FailedTitle"));
            // Without a description the tooltip keeps the one it has.
            if (ObjectiveHUD.Describe(objective) is { } description)
                m_Tips[i].OverrideDescription(description);
            m_StarShares[i].Value = ObjectiveHUD.DescribeShare(objective) ?? "";
            m_StarHouses[i].Object.Active = objective == BattleStats.StarObjective.HQDestroyed;
            // Won stars start with the ink for empty ones too, as no star is stamped yet;
            // StampStars changes it star by star.
            SetStarInk(i, s_OpenInk);
        }
    }

    /// <summary>What a star takes is bright on an empty one, and dark on gold.</summary>
    private void SetStarInk(int star, Color ink) => m_StarShares[star].Color = m_StarHouses[star].Color = ink;

    /// <summary>Graphics whose colour depends on the outcome.</summary>
    public sealed class GraphicColorSet
    {
        [Authored] private Color m_VictoryColor = new(0, 0, 1, 1);
        [Authored] private Color m_DefeatColor = new(1, 0, 0, 1);
        [Authored] private Graphic?[] m_Graphics = [];

        public Color VictoryColor => m_VictoryColor;

        public Color DefeatColor => m_DefeatColor;

        /// <summary>
        /// OfType skips slots left empty, so Reset can colour the rest without null checks.
        /// </summary>
        public IEnumerable<Graphic> GetGraphics() => m_Graphics.OfType<Graphic>();
    }
}
