/*
 * Runs the result screen of a battle as a small state machine. Initialize stores the reply, resets
 * the visuals, counts the stars, passes the granted values on and enters the first state. From
 * then on PostLoadUpdate advances one shared timer, and each state hands over through Enter once
 * its duration has passed. Victory goes through the text, the stars and the scaling to Done, while
 * defeat goes from its text straight to Done. Only Done brings up the buttons that lead out.
 */
namespace Ironvale.Game.UI;

/// <summary>Closes a battle: applies what the server granted, shows victory or defeat with the stars, and leads out.</summary>
public sealed class BattleRewards : Screen
{
    private const float STAR_INTERVAL = .2f;

    /// <summary>
    /// Indexed like m_Stars, so a battle can't count more stars than there are sounds here.
    /// </summary>
    private static readonly string[] s_StarSounds = [SoundNames.UI_VICTORY_STAR1, SoundNames.UI_VICTORY_STAR2, SoundNames.UI_VICTORY_STAR3];

    /// <summary>
    /// Starts as Done so that updates before Initialize change nothing but the timer.
    /// </summary>
    private AnimationState m_AnimationState = AnimationState.Done;
    private float m_AnimationTimer;
    private int m_StarCount;
    private ServerInterface.BattleRewards? m_Rewards;
    /// <summary>
    /// Kept only so that Redo can pass it to Initialize again.
    /// </summary>
    private BattleCargoState? m_PreviousBattleCargoState;

    [Authored] private SceneObject m_ButtonsPanel = null!;
    [Authored] private SceneObject m_MapButton = null!;
    [Authored] private SceneObject m_BaseButton = null!;
    [Authored] private SceneObject[] m_Stars = [];
    [Authored] private SceneObject[] m_StarParticles = [];
    [Authored] private TooltipButton[] m_Tips = [];
    [Authored] private float m_VictoryStartScale = 2;
    [Authored] private float m_VictoryEndScale = 1;
    [Authored] private SceneObject m_VictoryLayer = null!;
    [Authored] private SceneObject m_DefeatLayer = null!;
    [Authored] private float m_VictoryDuration = 1;
    [Authored] private float m_DefeatDuration = 1;
    [Authored] private float m_StarsDuration = 1;
    [Authored] private float m_ScaleTopDuration = 1;

    private enum AnimationState
    {
        VictoryText,
        Stars,
        ScaleTop,
        DefeatText,
        Done,
    }

    public void Initialize(ServerInterface.BattleRewards reply, BattleCargoState before)
    {
        (m_Rewards, m_PreviousBattleCargoState) = (reply, before);
        // Everything is hidden first because a replay finds it as the last run left it.
        // UpdateStars takes an active star for one already shown and would skip it, sound
        // included.
        m_VictoryLayer.Active = m_DefeatLayer.Active = m_ButtonsPanel.Active = false;
        foreach (SceneObject part in m_Stars.Concat(m_StarParticles))
            part.Active = false;
        m_VictoryLayer.Transform.LocalScale = new Vector3(m_VictoryStartScale);
        // Has to precede Enter and the updates, which rely on m_StarCount.
        SetUpStars();
        Grant(reply);
        Enter(BattleStats.Result == VictoryConditions.BattleResult.Victory ? AnimationState.VictoryText : AnimationState.DefeatText);
    }

    /// <summary>
    /// Replays the whole sequence with the stored arguments, including the grant. Does nothing
    /// before Initialize has run.
    /// </summary>
    public void Redo()
    {
        if (m_Rewards != null && m_PreviousBattleCargoState != null)
            Initialize(m_Rewards, m_PreviousBattleCargoState);
    }

    /// <summary>Popups hide the stars, which would shine through them.</summary>
    public void ToggleStarsPanel(bool shown) => m_VictoryLayer.Active = shown && m_StarCount > 0;

    public void ButtonMap() => Leave(GameMode.WorldMap);

    public void ButtonBase() => Leave(GameMode.Base);

    protected override void OnOpen()
    {
        ScreenManager.Get().CloseScreen(ScreenType.BattlePlayerInfo);
        AudioManager.Instance?.PlaySoundAndForget(SoundNames.UI_BATTLERESULT_APPEAR);
        AudioManager.Instance?.PlaySoundAndForget(SoundNames.UI_VICTORY_POPUP);
    }

    protected override void PostLoadUpdate()
    {
        m_AnimationTimer += Time.Step;
        switch (m_AnimationState)
        {
            case AnimationState.VictoryText when m_AnimationTimer >= m_VictoryDuration:
                Enter(AnimationState.Stars);
                break;
            case AnimationState.Stars:
                UpdateStars();
                break;
            case AnimationState.ScaleTop:
                UpdateScaleTop();
                break;
            case AnimationState.DefeatText when m_AnimationTimer > m_DefeatDuration:
                Enter(AnimationState.Done);
                break;
        }
    }

    private static void Leave(GameMode mode)
    {
        AudioManager.Instance?.PlayButtonSound(AudioManager.ButtonType.GENERIC);
        GameFlowManager.SetGameMode(mode);
    }

    /// <summary>
    /// A part that is null in the reply leaves the matching value of the player untouched.
    /// </summary>
    private static void Grant(ServerInterface.BattleRewards reply)
    {
        PlayerWallet wallet = PlayerWallet.Get()!;
        if (reply.cur != null)
            CurrencyManager.Instance?.SetCurrencies("battle_rewards", reply.cur);
        if (reply.totalTrophies != null)
            wallet.SetTrophies(reply.totalTrophies);
        if (reply.cargoReward is { } crate)
            wallet.AddCargoAtIndex(new LootCargo(crate), crate.slot);
    }

    private void SetUpStars()
    {
        m_StarCount = 0;
        for (int i = 0; i < m_Tips.Length; i++)
        {
            bool isWon = BattleStats.IsStarObjectiveComplete(i, out BattleStats.StarObjective objective);
            // Only the number of objectives met decides which stars light up. With the first and
            // third met, the count is 2 and stars 0 and 1 appear, while the tips still tell which
            // objective failed.
            m_StarCount += isWon ? 1 : 0;
            m_Tips[i].OverrideTitle(LocUtil.Localize(isWon ? "Text_TIP_VPStar_CompleteTitle" : "Text_TIP_VPStar_FailedTitle"));
            // Without a description, the tip keeps the text it had.
            if (ObjectiveHUD.Describe(objective) is { } description)
                m_Tips[i].OverrideDescription(description);
        }
    }

    private void Enter(AnimationState state)
    {
        m_AnimationState = state;
        // Each state measures its duration from zero.
        m_AnimationTimer = 0;
        switch (state)
        {
            case AnimationState.VictoryText:
                UIZoopAnimation.StartZoop(m_VictoryLayer, true);
                break;
            case AnimationState.DefeatText:
                UIZoopAnimation.StartZoop(m_DefeatLayer, true);
                break;
            case AnimationState.Stars:
                // One effect per star count: two stars activate element 1.
                m_StarParticles[m_StarCount - 1].Active = true;
                break;
            case AnimationState.Done:
                ShowButtons();
                break;
        }
    }

    private void UpdateStars()
    {
        for (int i = 0; i < m_StarCount; i++)
        {
            // Star i is due after i * .2 seconds, so three stars appear at 0, .2 and .4. The
            // active flag makes each sound play once.
            if (m_Stars[i].Active || m_AnimationTimer < i * STAR_INTERVAL)
                continue;
            m_Stars[i].Active = true;
            AudioManager.Instance?.PlaySoundAndForget(s_StarSounds[i]);
        }

        // Checked after the loop, so stars due in this frame still appear. m_StarsDuration must be
        // at least .4 for a third star to show.
        if (m_AnimationTimer > m_StarsDuration)
            Enter(AnimationState.ScaleTop);
    }

    private void UpdateScaleTop()
    {
        // With the default values, the scale is 1.75 after a quarter of a second.
        m_VictoryLayer.Transform.LocalScale = new Vector3(Maths.Lerp(m_VictoryStartScale, m_VictoryEndScale, m_AnimationTimer / m_ScaleTopDuration));
        if (m_AnimationTimer > m_ScaleTopDuration)
            Enter(AnimationState.Done);
    }

    private void ShowButtons()
    {
        m_MapButton.Active = GameFlowManager.IsModeBuilt(GameMode.WorldMap);
        m_BaseButton.Active = true;
        UIZoopAnimation.StartZoop(m_ButtonsPanel, true);
        AudioManager.Instance?.PlaySoundAndForget(SoundNames.UI_VICTORY_ADDON1);
    }
}
