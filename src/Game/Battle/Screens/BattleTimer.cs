namespace Ironvale.Game.UI;

/// <summary>The two clocks of a battle: a short countdown that the first press ends, then the time limit.</summary>
public sealed class BattleTimer : LoadingClientBehaviour
{
    private const float EXPIRED = -1;
    private const int LAST_MINUTE = 59, WARNING_SECONDS = 30, FINAL_SECONDS = 10;
    private const float WARNING_SCALE = 1.5f, FINAL_SCALE = 3, ENDING_SCALE = 1.8f;

    /// <summary>Digits are up to this much wider at other window sizes.</summary>
    private const float WIDTH_RESERVE = 1.06f;

    /// <summary>Of the plate under the last seconds and the last word, in canvas units.</summary>
    private const float WARNING_HEIGHT = 60, FINAL_HEIGHT = 72, ENDING_HEIGHT = 78;

    /// <summary>Scale of the last word where there is hardly any room for it.</summary>
    private const float SMALLEST_ENDING = .4f;

    /// <summary>Of the icon beside the last word, in canvas units.</summary>
    private const float ENDING_ICON = 40;

    private static BattleTimer? s_Singleton;

    private float m_TotalBattleTime, m_FightTime;
    private float m_NormalFontSize;
    private int m_ShownSeconds = -1;
    private bool m_ShowsEnding;

    [Authored] private float m_PreBattleTimer = 10;
    [Authored] private float m_BattleTimer = 180;
    [Authored] private Text m_PreBattleText = null!;
    [Authored] private SceneObject m_PreBattleLayer = null!;
    [Authored] private Text m_TimerText = null!;

    /// <summary>Keeps the plate as wide as the longest time needs until the text gets clearly shorter or larger.</summary>
    [Authored] private LayoutEntry m_TimerWidth = null!;
    [Authored] private RectTransform m_TimerPlate = null!;
    [Authored] private SceneObject m_BattleLayer = null!;
    [Authored] private Image m_TimerIcon = null!;
    [Authored] private Sprite? m_HeadquartersIcon, m_CrewIcon;

    /// <summary>In place of the dark plate, once the headquarters has fallen.</summary>
    [Authored] private Sprite? m_WonPlate;

    /// <summary>Beside the last word when the time is up, which alone doesn't tell how the battle went.</summary>
    [Authored] private SceneObject m_StarRow = null!;
    [Authored] private Image[] m_Stars = [];
    [Authored] private Sprite? m_WonStar;
    [Authored] private UIBaseAnimationHandler m_ExpiryPulse = null!;

    /// <summary>Lets the number beat with each tick.</summary>
    [Authored] private UIBaseAnimationHandler m_TickPulse = null!;

    public static BattleTimer? Get() => s_Singleton.Exists() ? s_Singleton : null;

    public static bool IsBattleStarted() => Get()?.m_PreBattleTimer < 0;

    public static bool IsBattleDone() => Get()?.m_BattleTimer < 0;

    /// <summary>Includes the countdown.</summary>
    public float GetBattleTotalTime() => m_TotalBattleTime;

    /// <summary>What the battle clock has counted, without the countdown.</summary>
    public float GetFightTime() => m_FightTime;

    /// <summary>Negative once the time is up.</summary>
    public float GetRemainingTime() => m_BattleTimer;

    public void EndPreBattle() => m_PreBattleTimer = EXPIRED;

    /// <summary>
    /// Lets the plate of the clock say why the battle is over. As the HUD has closed, it moves to another panel, below all that flies there.
    /// </summary>
    /// <param name="ending">The fall of the headquarters, the end of the time or of the crew.</param>
    /// <param name="place">The other panel.</param>
    /// <param name="room">The largest width, in pixels.</param>
    public void ShowEnding(BattleEnding ending, Transform place, float room)
    {
        if (m_ShowsEnding)
            return;
        m_ShowsEnding = true;
        m_TimerPlate.SetParent(place, keepWorld: true);
        m_TimerPlate.SetFirst();
        (Sprite? icon, string key) = ending switch
        {
            BattleEnding.HQ => (m_HeadquartersIcon, "Text_Battle_HeadquartersDown"),
            BattleEnding.WipeOut => (m_CrewIcon, "Text_Battle_Nobody"),
            _ => (m_TimerIcon.Sprite, "Text_Battle_TimeUp"),
        };
        m_TimerIcon.Sprite = icon;
        m_TimerText.Color = Color.White;
        if (ending == BattleEnding.HQ)
            m_TimerPlate.Get<Image>()!.Sprite = m_WonPlate;

        m_StarRow.Active = ending == BattleEnding.Time;
        for (int i = 0; i < BattleStats.StarsEarned; i++)
            m_Stars[i].Sprite = m_WonStar;

        // The loss of the crew is no reason to shout.
        bool isQuiet = ending == BattleEnding.WipeOut;
        string text = LocUtil.Localize(key);
        LocUtil.AssignText(m_TimerText, isQuiet ? text : text.ToUpperInvariant());
        m_TimerPlate.SetSize(Axis.Vertical, isQuiet ? WARNING_HEIGHT : ENDING_HEIGHT);
        m_TimerText.Size = m_NormalFontSize * (isQuiet ? WARNING_SCALE : ENDING_SCALE);
        if (!isQuiet)
            m_TimerIcon.Rect.SizeDelta = new Vector2(ENDING_ICON);
        m_TimerWidth.Enabled = false;
        LayoutPass.RebuildNow(m_TimerPlate);
        m_TimerPlate.LocalScale *= Math.Clamp(room / m_TimerPlate.ScreenRect.Width, SMALLEST_ENDING, 1);
        if (!isQuiet)
            m_ExpiryPulse.PlayAnimation();
    }

    /// <summary>Counts one frame. The timer does so itself for as long as the HUD is shown.</summary>
    public void Advance()
    {
        m_TotalBattleTime += Time.Step;
        if (m_PreBattleTimer > 0)
            UpdateCountdown();
        else if (m_BattleTimer > 0)
            UpdateBattleClock();
    }

    protected override void WhenCreated()
    {
        s_Singleton = this;
        m_NormalFontSize = m_TimerText.Size;
        LocUtil.AssignText(m_TimerText, Util.SecondsToString(MathF.Ceiling(m_BattleTimer) - 1));
        FitWidth();
        if (TutorialManager.IsInTutorialBattle())
        {
            EndPreBattle();
            m_BattleTimer = float.MaxValue;
            m_TimerText.Enabled = false;
            m_BattleLayer.Add<TutorialDisable>();
        }

        ShowLayer(isCountdown: m_PreBattleTimer > 0);

        // The first frame is drawn before the first update.
        ShowCountdown();
    }

    protected override void PostLoadUpdate() => Advance();

    /// <summary>Never leaves a clock at exactly 0, where it would be neither running nor over.</summary>
    private static float CountDown(float seconds) => seconds > Time.Step ? seconds - Time.Step : EXPIRED;

    private void FitWidth() => m_TimerWidth.Preferred = m_TimerWidth.Preferred with { X = m_TimerText.PreferredWidth * WIDTH_RESERVE };

    private void UpdateCountdown()
    {
        m_PreBattleTimer = CountDown(m_PreBattleTimer);
        ShowCountdown();
        if (Pointer.Down)
            EndPreBattle();
    }

    private void ShowCountdown()
    {
        if (TryAdvanceSecond(m_PreBattleTimer))
            LocUtil.AssignText(m_PreBattleText, Util.SecondsToStringSeconds(m_ShownSeconds));
    }

    private void UpdateBattleClock()
    {
        ShowLayer(isCountdown: false);
        m_FightTime += Time.Step;
        m_BattleTimer = CountDown(m_BattleTimer);
        if (m_ShowsEnding || !TryAdvanceSecond(m_BattleTimer))
            return;
        bool isFinal = m_ShownSeconds <= FINAL_SECONDS;
        LocUtil.AssignText(m_TimerText, isFinal ? $"{m_ShownSeconds}" : Util.SecondsToString(m_ShownSeconds));
        if (m_ShownSeconds == LAST_MINUTE)
            FitWidth();
        if (m_ShownSeconds >= WARNING_SECONDS)
            return;

        // Scaling the font keeps the digits sharp.
        m_TimerText.Size = m_NormalFontSize * (isFinal ? FINAL_SCALE : WARNING_SCALE);
        m_TimerText.Color = BraskColorManager.Get()!.GetColor(BraskColorManager.BraskColors.TimerRed);
        m_TimerPlate.SetSize(Axis.Vertical, isFinal ? FINAL_HEIGHT : WARNING_HEIGHT);
        if (m_ShownSeconds is WARNING_SECONDS - 1 or FINAL_SECONDS or FINAL_SECONDS - 1)
            FitWidth();
        if (!isFinal && m_ShownSeconds != WARNING_SECONDS - 1)
            return;
        m_TickPulse.PlayAnimation();
        AudioManager.Instance?.PlaySoundAndForget(SoundNames.UI_BATTLE_TICK);
    }

    private bool TryAdvanceSecond(float remaining)
    {
        int before = m_ShownSeconds;
        m_ShownSeconds = Math.Max(Maths.Cut(MathF.Ceiling(remaining)), 0);
        return m_ShownSeconds != before;
    }

    private void ShowLayer(bool isCountdown)
    {
        m_PreBattleLayer.Active = isCountdown;
        m_BattleLayer.Active = !isCountdown;
    }
}
