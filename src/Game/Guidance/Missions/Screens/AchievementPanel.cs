/*
 * Binds a list row to an achievement step. Init stores the step and fills the row, and
 * AchievementScreen calls it again on the same row to show a later step. A click on collect claims
 * the step through the base class and then unlocks the platform's achievement.
 */
namespace Ironvale.Game.UI;

/// <summary>One row of the achievement list.</summary>
public sealed class AchievementPanel : AcheivablePanelItem
{
    private AchievementProgress m_AchievementProgress = null!;

    public AchievementProgress AchievementProgress => m_AchievementProgress;

    public void Init(AchievementProgress progress, Action? onClaim, Action? onClaimFinished)
    {
        m_AchievementProgress = progress;
        SetCallbacks(onClaim, onClaimFinished);
        Fill();
    }

    public override void OnClickedCollect()
    {
        // Drops the click while the manager is still busy with a claim, and on a step that isn't
        // ready to collect.
        if (AchievementManager.Get() is not { IsClaimingAchieveable: false } manager || !m_AchievementProgress.IsComplete)
            return;
        Collect(manager, m_AchievementProgress);
        // The platform hears of an achievement when it is collected, not when it is completed. A
        // step without a platform ID is claimed in the game alone.
        if (m_AchievementProgress.GetData().GooglePlayAchievementID is { Length: > 0 } id)
            Platform.AchievementManager.Instance?.UnlockAchievement(id);
    }

    public override void OnClickedGoTo() => m_AchievementProgress.GetData().TakeShortcut(m_AchievementProgress.GoToFeature);

    protected override void Fill()
    {
        AchievementData row = m_AchievementProgress.GetData();
        Fill(m_AchievementProgress, row.VisibleAfterComplete, row.ProgressBarVisible);
    }
}
