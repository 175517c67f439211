/*
 * Shows the state of a running replay and lets the player pause it, change its speed or leave.
 * Once loading is over, Initialize takes the battle time, name, last frame and cards from the
 * current replay. After that, PostLoadUpdate counts the time down and reads the frame from
 * ReplayManager for the cards and the progress bar. The pause and speed buttons act only through
 * TimeScaleManager, whose state outlasts this screen, so both leaving and destruction reset it.
 */
using Ironvale.Game.Core;

namespace Ironvale.Game.UI;

/// <summary>The screen of a replay: the attacker's name, the time left, the objectives, and buttons for pause, speed and leaving.</summary>
public sealed class ReplayHUD : Screen, IHUDManager
{
    public const int MAXSPEED = 4;

    private bool m_Play = true;
    private int m_CurPlaySpeed = 1;

    /// <summary>Seconds left; negative before the replay has started and after its end.</summary>
    private float m_BattleTime = -1;
    /// <summary>
    /// The number last written to m_TimeText, so that the text is built only when it changes. No
    /// clamped value equals -1, so the first update writes it.
    /// </summary>
    private int m_ShownSeconds = -1;

    [Authored] private Text? m_TimeText;
    [Authored] private Text? m_AttackerName;
    [Authored] private Text? m_SpeedText;

    /// <summary>Pause and speed, hidden once the replay is over.</summary>
    [Authored] private SceneObject? m_Controls;
    [Authored] private SceneObject? m_PlayIcon;
    [Authored] private SceneObject? m_StopIcon;
    [Authored] private ObjectiveHUD m_Objectives = new();
    [Authored] private ReplayCards? m_Cards;
    [Authored] private ProgressBar? m_Progress;

    private int m_LastFrame;

    public static ReplayHUD? Get() => ScreenManager.Get().GetScreen<ReplayHUD>(ScreenType.ReplayHUD);

    public void Initialize(ReplayData? replay)
    {
        // Without a battle, m_BattleTime stays negative and UpdateTimer does nothing.
        if (replay?.InitData is not { } battle)
        {
            Log.Error("ReplayHUD.Initialize() is failed because replayData is null.");
            return;
        }

        m_BattleTime = battle.GetBattleTime();
        m_AttackerName?.Value = battle.GetAttackerName();
        m_LastFrame = replay.FindLastFrame();
        m_Cards?.Initialize(replay);
        UpdatePlayAndStopButton(playing: true);
        UpdatePlaySpeedText(m_CurPlaySpeed);
    }

    public void UpdatePlayAndStopButton(bool playing)
    {
        if (m_PlayIcon == null || m_StopIcon == null)
            return;
        // The icon shows what a click will do, not the current state: the stop icon while playing,
        // the play icon while paused.
        m_StopIcon.Active = playing;
        m_PlayIcon.Active = !playing;
    }

    public void UpdatePlaySpeedText(int speed) => m_SpeedText?.Value = $"x{speed}";

    public void UpdateTimer(float elapsed)
    {
        if (m_TimeText == null || m_BattleTime < 0)
            return;
        m_BattleTime -= elapsed;
        // Rounded up, so 12.3 seconds left show as 13, and the closing text comes only when no
        // time is left. The update that passes zero still gets here, writes that text and hides
        // the controls; later ones return above.
        int seconds = Math.Max(Maths.Cut(MathF.Ceiling(m_BattleTime)), 0);
        if (seconds != m_ShownSeconds)
            LocUtil.AssignText(m_TimeText, seconds > 0 ? Util.SecondsToString(seconds) : LocUtil.Localize("Text_Replay_Ends"));
        m_ShownSeconds = seconds;
        m_Controls?.Active = seconds > 0;
    }

    public void OnClickedPlayAndStopButton()
    {
        m_Play = !m_Play;
        if (m_Play)
            TimeScaleManager.PressedResume();
        else
            TimeScaleManager.PressedPause();
        UpdatePlayAndStopButton(m_Play);
    }

    public void OnClickedPlaySpeedButton()
    {
        // Doubles up to MAXSPEED and then starts over: 1, 2, 4, 1.
        m_CurPlaySpeed = m_CurPlaySpeed * 2 > MAXSPEED ? 1 : m_CurPlaySpeed * 2;
        TimeScaleManager.SetBaseTimeScale(m_CurPlaySpeed);
        UpdatePlaySpeedText(m_CurPlaySpeed);
    }

    public void OnClickedMapButton()
    {
        RestoreTimeScale();
        AudioManager.Instance?.PlayButtonSound(AudioManager.ButtonType.GENERIC);
        PlayerBaseMoveManager.Instance?.ClearBuildingSelection();
        PreBattleManager.GoBackToMap();
    }

    /// <summary>This and the two below do nothing: no page covers a replay.</summary>
    public void ShowHUD()
    {
    }

    public void HideMost()
    {
    }

    public void HideAll()
    {
    }

    protected override void OnAwake()
    {
        // Both handlers are registered on the type, not on one objective, so WhenDestroyed has to
        // remove the same two, or they would go on calling the m_Objectives of a closed screen.
        ObjectiveBehaviour.AddOnCompleteAction(m_Objectives.DispatchObjectiveCompleteExplosion);
        ObjectiveBehaviour.Damaged += m_Objectives.OnDamaged;
        BattleStats.Reset();
    }

    protected override void OnPostLoadStart()
    {
        if (BattleInitData.GetReplayData() is { } replay)
            Initialize(replay);
    }

    protected override void OnOpen() => m_Objectives.Initialize();

    protected override void PostLoadUpdate()
    {
        UpdateTimer(Time.Step);
        m_Objectives.Update();
        int frame = ReplayManager.Get()?.Frame ?? 0;
        m_Cards?.Show(frame);
        // The cast keeps the fraction, so frame 150 of 600 gives 0.25, and the lower limit of 1
        // avoids dividing by zero when the last frame is 0.
        m_Progress?.Value = (float)frame / Math.Max(m_LastFrame, 1);
    }

    /// <summary>A lost connection leaves the replay without the map button, and must not leave the game paused or fast.</summary>
    protected override void WhenDestroyed()
    {
        base.WhenDestroyed();
        ObjectiveBehaviour.RemoveOnCompleteAction(m_Objectives.DispatchObjectiveCompleteExplosion);
        ObjectiveBehaviour.Damaged -= m_Objectives.OnDamaged;
        RestoreTimeScale();
    }

    private static void RestoreTimeScale()
    {
        // The manager may already be gone when the screen is destroyed.
        if (TimeScaleManager.Get() == null)
            return;
        TimeScaleManager.SetBaseTimeScale(1);
        TimeScaleManager.PressedResume();
    }
}
