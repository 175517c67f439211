/*
 * Plays the result of a battle as a timed chain of states. Initialize calls Enter with the victory
 * or the defeat banner; after that PostLoadUpdate adds each frame's time, lets Animate draw the
 * current state and, once the duration from GetStep has passed, runs Exit and then Enter for the
 * next one. Both outcomes meet in BackgroundsIn and end in Done, where the update does nothing.
 * Enter sets the state and restarts the timer that Animate and StampStars read.
 */
namespace Ironvale.Game.UI;

/// <summary>The order in which the result appears. Each state shows its part once, when it is entered, and lasts a fixed time.</summary>
public sealed partial class BattleRewards
{
    /// <summary>
    /// Seconds between two stars: they fall at 0, .2 and .4, so m_StarsDuration has to reach .4 for
    /// the third to be stamped.
    /// </summary>
    private const float STAR_INTERVAL = .2f;

    private static readonly string[] s_StarSounds = [SoundNames.UI_VICTORY_STAR1, SoundNames.UI_VICTORY_STAR2, SoundNames.UI_VICTORY_STAR3];

    /// <summary>
    /// Starts as Done, so that updates do nothing until Initialize enters the first state.
    /// </summary>
    private AnimationState m_AnimationState = AnimationState.Done;
    private float m_AnimationTimer;

    [Authored] private float m_VictoryDuration = 1;
    [Authored] private float m_DefeatDuration = 1;
    [Authored] private float m_StarsDuration = 1;
    [Authored] private float m_ScaleTopDuration = 1;
    [Authored] private float m_BackgroundsInDuration = 1;
    [Authored] private float m_BattleCargoDuration = 1;
    [Authored] private float m_BattleCargoDecrementDuration = 1;
    [Authored] private float m_ThreeStarRewardDuration = 1;
    [Authored] private float m_CargoRewardDuration = 1;
    [Authored] private float m_UnitsDuration = 1;
    [Authored] private float m_ButtonsDuration = 1;

    /// <summary>
    /// GetStep decides what follows what, not the order here: ScaleTop leads to BackgroundsIn,
    /// although DefeatText stands between them.
    /// </summary>
    private enum AnimationState
    {
        VictoryText,
        Stars,
        ScaleTop,
        DefeatText,
        BackgroundsIn,
        BattleCargo,
        DecrementBattleCargo,
        ThreeStarReward,
        CargoReward,
        Units,
        Buttons,
        Done,
    }

    protected override void PostLoadUpdate()
    {
        if (m_AnimationState == AnimationState.Done)
            return;
        m_AnimationTimer += Time.Step;
        // Runs before the time check, so the last frame of a state is drawn with a timer at or
        // past its duration.
        Animate();
        (float duration, AnimationState next) = GetStep();
        if (m_AnimationTimer < duration)
            return;
        // Exit reads the state that is ending, so it has to run before Enter overwrites it. Enter
        // also drops the time by which the frame overshot.
        Exit();
        Enter(next);
    }

    private static void PopIn(SceneObject part) => UIZoopAnimation.StartZoop(part, true);

    /// <summary>
    /// With 1 second for each state a victory passes nine states in about 9 seconds, and a defeat
    /// seven in about 7. Initialize has to set m_IsFirstThreeStar beforehand, as it picks the
    /// reward panel. The last arm serves Buttons, since PostLoadUpdate returns early on Done.
    /// </summary>
    private (float Duration, AnimationState Next) GetStep() => m_AnimationState switch
    {
        AnimationState.VictoryText => (m_VictoryDuration, AnimationState.Stars),
        AnimationState.Stars => (m_StarsDuration, AnimationState.ScaleTop),
        AnimationState.ScaleTop => (m_ScaleTopDuration, AnimationState.BackgroundsIn),
        AnimationState.DefeatText => (m_DefeatDuration, AnimationState.BackgroundsIn),
        AnimationState.BackgroundsIn => (m_BackgroundsInDuration, AnimationState.BattleCargo),
        AnimationState.BattleCargo => (m_BattleCargoDuration, AnimationState.DecrementBattleCargo),
        AnimationState.DecrementBattleCargo =>
            (m_BattleCargoDecrementDuration, m_IsFirstThreeStar ? AnimationState.ThreeStarReward : AnimationState.CargoReward),
        AnimationState.ThreeStarReward => (m_ThreeStarRewardDuration, AnimationState.Units),
        AnimationState.CargoReward => (m_CargoRewardDuration, AnimationState.Units),
        AnimationState.Units => (m_UnitsDuration, AnimationState.Buttons),
        _ => (m_ButtonsDuration, AnimationState.Done),
    };

    private void Enter(AnimationState state)
    {
        m_AnimationState = state;
        m_AnimationTimer = 0;
        switch (state)
        {
            case AnimationState.VictoryText:
                PopIn(m_VictoryLayer);
                break;
            case AnimationState.Stars:
                // Two stars light element 1. Only VictoryText leads here, so a victory has to come
                // with at least one star.
                m_StarParticles[BattleStats.StarsEarned - 1].Active = true;
                break;
            case AnimationState.DefeatText:
                PopIn(m_DefeatLayer);
                break;
            // While the banner is large, its ends are outside the window.
            case AnimationState.BackgroundsIn:
                PopIn(m_Crew.Transform.Parent!.Object);
                break;
            case AnimationState.BattleCargo:
                ShowBattleCargo();
                break;
            // The first lessons take no charge.
            case AnimationState.DecrementBattleCargo when !TutorialManager.IsInTutorialBattle():
                // In a tutorial battle no case matches, yet the state still lasts its full time
                // and the loot goes on counting. Otherwise UseCharge is started by the zoop's
                // callback, not directly on entry.
                UIZoopAnimation.StartZoop(m_BattleCargoBarContainer, true, () => TaskManager.Instance.StartTask(UseCharge()));
                break;
            case AnimationState.ThreeStarReward:
                PopIn(m_ThreeStarPanel);
                Deliver(CurrencyType.HardCurrency, m_HardReward, m_ThreeStarDiamondsText.Rect);
                break;
            case AnimationState.CargoReward:
                PlaySound(SoundNames.UI_VICTORY_ADDON1);
                PopIn(m_CargoPanel);
                break;
            case AnimationState.Units:
                PopIn(m_UnitsPanel);
                break;
            case AnimationState.Buttons:
                ShowButtons();
                break;
        }
    }

    private void Animate()
    {
        switch (m_AnimationState)
        {
            case AnimationState.Stars:
                StampStars();
                break;
            case AnimationState.ScaleTop:
                // Going from scale 2 to 1 in 1 second, the banner is at 1.5 after half a second.
                // The clamp keeps the last frame from passing the end scale.
                float progress = Maths.Clamp01(m_AnimationTimer / m_ScaleTopDuration);
                m_VictoryLayer.Transform.LocalScale = new Vector3(Maths.Lerp(m_VictoryStartScale, m_VictoryEndScale, progress));
                break;
            case AnimationState.BattleCargo:
                // One count runs across two states. With 1 second each, half a second into this
                // state gives .25, and half a second into the next gives .75.
                CountLoot(m_AnimationTimer / (m_BattleCargoDuration + m_BattleCargoDecrementDuration));
                break;
            case AnimationState.DecrementBattleCargo:
                CountLoot((m_BattleCargoDuration + m_AnimationTimer) / (m_BattleCargoDuration + m_BattleCargoDecrementDuration));
                break;
        }
    }

    private void Exit()
    {
        switch (m_AnimationState)
        {
            case AnimationState.BackgroundsIn or AnimationState.CargoReward or AnimationState.Units:
                PlaySound(SoundNames.UI_VICTORY_ADDON1);
                break;
            case AnimationState.DecrementBattleCargo:
                StopCounterSound();
                // The last frame may have passed a fraction such as 1.005, so the count is settled
                // on exactly 1.
                CountLoot(1);
                PlaySound(SoundNames.UI_VICTORY_ADDON2);
                break;
        }
    }

    private void StampStars()
    {
        for (int i = 0; i < BattleStats.StarsEarned; i++)
        {
            // An active star counts as stamped, which keeps its sound from repeating every frame.
            // Reset has to hide the stars before each run.
            if (m_Stars[i].Active || m_AnimationTimer < i * STAR_INTERVAL)
                continue;
            m_Stars[i].Active = true;
            SetStarInk(i, s_WonInk);
            PlaySound(s_StarSounds[i]);
        }
    }

    private void ShowButtons()
    {
        UpdateSupplyButtonStates();
        // The first lessons go on at home, whichever button is pressed.
        if (!TutorialManager.IsInTutorialBattle())
            PopIn(m_MapButton);
        PopIn(m_BaseButton);
        PopIn(m_ButtonsPanel);
        // Advice goes before a remark, so at most one of the two is shown.
        if (HasAdvice)
            ShowAdvice();
        else if (HasRemark)
            ShowRemark();
        if (BattleStats.StarsEarned > 0 && DialogueManager.Get() is { } dialogue)
            dialogue.StartConversation(dialogue.m_PostBattleID, DialogueManager.NO_KEY);
    }
}
