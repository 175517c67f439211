/*
 * Advances the XP bar by one step on each UpdateLevel for as long as m_UpdateLevel is set;
 * StartBar and AnimateXP set that flag, and MoveBar clears it at the target. The bar draws
 * m_InfoLevel, which may trail the wallet's level until CheckLevel or CatchUp raises it.
 * StartXPAnim and StartTrophyAnim must run before the matching Animate calls, because they store
 * the count by which the last icon is recognised.
 */
using System.Globalization;
using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>The XP bar, and the icons that fly to it.</summary>
public sealed partial class PlayerInfo
{
    /// <summary>
    /// While this is false, UpdateBar only rewrites the text and leaves the bar where it is.
    /// </summary>
    private bool m_UpdateLevel;
    private int m_XpIncrement;
    private int m_XpIncrementCount;
    /// <summary>
    /// Set once a celebration is queued and reset by StartXPAnim, so MoveBar can't queue a second
    /// one within the same run of icons.
    /// </summary>
    private bool m_LevelTriggered;
    private int m_TrophyIncrement;
    private int m_TrophyIncrementCount;

    /// <summary>A filled image.</summary>
    [Authored] public Image? XpBar { get; private set; }
    [Authored] public Text? XpText { get; private set; }

    /// <summary>Fill speed, in bar lengths per second.</summary>
    [Authored] public float Increment { get; private set; } = .15f;
    [Authored] public UIBipAnimation? IconBip { get; private set; }
    [Authored] public UIColorAnimationHandler? ColorAnim { get; private set; }
    [Authored] public UIColorAnimation? BraskGrad { get; private set; }
    [Authored] public UIColorAnimation? SkarnGrad { get; private set; }
    [Authored] public UIBipAnimation? TrophyIconBip { get; private set; }
    [Authored] public UIColorAnimationHandler? TrophyColorAnim { get; private set; }

    /// <summary>Celebrates a level whose reward hasn't been claimed.</summary>
    public void CheckLevel()
    {
        if (Wallet.GetPlayerLevel() <= Wallet.GetLastLevelClaimed())
            return;
        ScreenManager.Get().EnqueueScreen(ScreenType.PlayerProgression, new PlayerProgressionPopupData(ProgressionType.LevelUp));
        // Goes straight to the wallet's level: from 4 to 7 there is one popup and no stop at 5 or
        // 6.
        m_InfoLevel = Wallet.GetPlayerLevel();
        m_LevelTriggered = true;
    }

    /// <summary>The target of flying XP icons.</summary>
    public RectTransform? GetIconExplosionTarget() => IconBip?.Transform as RectTransform;

    public void StartXPAnim(int incrementCount)
    {
        m_XpIncrementCount = incrementCount;
        m_XpIncrement = 0;
        m_LevelTriggered = false;
        PreparePulse(IconBip, incrementCount);
    }

    public void AnimateXP()
    {
        m_XpIncrement++;
        m_UpdateLevel = true;
        // An icon that lands during a pulse is counted but starts no pulse of its own.
        if (IconBip is { IsRunning: false })
        {
            IconBip.BipEvent();
            ColorAnim?.SetAnimation(Wallet.GetPlayerFaction() == Faction.Skarn ? SkarnGrad : BraskGrad);
            ColorAnim?.PlayAnimation();
        }

        // Equality makes the final pulse run once, on the last expected icon. After a start with 0
        // it never runs, since the first call already counts 1.
        if (m_XpIncrement == m_XpIncrementCount)
            IconBip?.RunFinalBip();
    }

    public void StartTrophyAnim(int incrementCount)
    {
        m_TrophyIncrementCount = incrementCount;
        m_TrophyIncrement = 0;
        PreparePulse(TrophyIconBip, incrementCount);
    }

    /// <summary>
    /// Unlike AnimateXP this moves no bar, and the colour animation doesn't depend on the faction.
    /// </summary>
    public void AnimateTrophies()
    {
        m_TrophyIncrement++;
        if (TrophyIconBip is { IsRunning: false })
        {
            TrophyIconBip.BipEvent();
            TrophyColorAnim?.PlayAnimation();
        }

        if (m_TrophyIncrement == m_TrophyIncrementCount)
            TrophyIconBip?.RunFinalBip();
    }

    /// <summary>One pulse for each icon, each weaker than the one before.</summary>
    private static void PreparePulse(UIBipAnimation? pulse, int count)
    {
        if (!pulse.Exists())
            return;
        pulse.Iterations = count;
        // With a local scale of 1, a Scale of 1.4 and 4 icons the step is (1 - 1.4) / 4 = -0.1, so
        // four steps cover the whole way back to the resting scale. Math.Max avoids a division by
        // zero when there are no icons.
        pulse.BipDegredation = (pulse.Transform.LocalScale.X - pulse.Scale) / Math.Max(1, count);
    }

    private void StartBar()
    {
        if (XpBar.Exists())
            XpBar.Amount = 0;
        m_UpdateLevel = true;
    }

    /// <summary>The first lessons hold back the celebration of a new level. Until then the old one is shown as complete.</summary>
    private void UpdateLevel()
    {
        int level = Wallet.GetPlayerLevel(), celebrated = Wallet.GetLastLevelClaimed();
        if (!TutorialManager.IsOnRails() || level <= celebrated)
        {
            // The smaller number keeps a claimed level that is ahead of the wallet's from raising
            // m_InfoLevel past the real one.
            CatchUp(Math.Min(level, celebrated));
            WriteLevel(m_InfoLevel);
            UpdateBar();
            return;
        }

        // With level 5 reached and 4 claimed, this shows "04" and a full bar.
        WriteLevel(celebrated);
        if (XpBar.Exists())
            XpBar.Amount = 1;
        int total = (int)(PlayerProgressionDB.Get(celebrated)?.m_XPToNext ?? 1);
        LocUtil.AssignText(XpText, UI.Util.ShareToString(total, total));
    }

    /// <summary>The profile may have had a level celebrated before this bar was full.</summary>
    private void CatchUp(int celebrated)
    {
        // This runs on every update, so without the early return StartBar would empty the bar each
        // time.
        if (m_InfoLevel >= celebrated)
            return;
        m_InfoLevel = celebrated;
        StartBar();
    }

    /// <summary>On a level-up the bar fills completely, then restarts from zero.</summary>
    private void UpdateBar()
    {
        int xp = Wallet.GetLevelXP();
        PlayerProgression? row = PlayerProgressionDB.Get(m_InfoLevel);
        // A level without a row counts as 1 of 1. A row with nothing left to gain gets the text
        // for the maximum instead.
        int current = row?.GetGained(xp) ?? 1, toNext = row == null ? 1 : (int)row.m_XPToNext;
        if (m_UpdateLevel)
            MoveBar(current, toNext, TargetOf(xp, current, toNext));
        LocUtil.AssignText(XpText, toNext > 0 ? UI.Util.ShareToString(current, toNext) : LocUtil.Localize("Text_UI_Max"));
    }

    private float TargetOf(int xp, int current, int toNext)
    {
        float target = Share(current, toNext);
        // Only the wallet's own level is clamped. When the wallet is ahead, the target may pass 1,
        // so that the bar can fill and MoveBar notices the level-up.
        if (Wallet.GetPlayerLevel() == m_InfoLevel)
            return Maths.Clamp01(target);
        if (PlayerProgressionDB.Get(Wallet.GetPlayerLevel()) is { m_XPToNext: >= 1 } reached)
            target += (xp - (int)reached.m_TotalXP) / (int)reached.m_XPToNext;
        return target;
    }

    private void MoveBar(int current, int toNext, float target)
    {
        if (!XpBar.Exists())
            return;
        // At the default Increment an empty bar needs 1 / .15, about 6.7 seconds, to fill.
        XpBar.Amount = Maths.MoveTowards(XpBar.Amount, target, Increment * Time.Step);
        if (XpBar.Amount >= 1 && !m_LevelTriggered && m_InfoLevel != Wallet.GetPlayerLevel())
        {
            XpBar.Amount = 0;
            CheckLevel();
        }

        // After a level-up the bar is at 0, below a positive target, so the flag stays set and the
        // next call fills towards the new level's share. A bar already above its target isn't
        // moved down slowly but jumps to the share below.
        if (XpBar.Amount < target)
            return;
        XpBar.Amount = Share(current, toNext);
        m_UpdateLevel = false;
    }

    /// <summary>At the maximum level the bar is full.</summary>
    private static float Share(int current, int toNext) => toNext > 0 ? current / (float)toNext : 1;
}
