namespace Ironvale.Game.UI;

/// <summary>One row of the tip list.</summary>
public sealed class TipsPanelItem : AcheivablePanelItem
{
    private TipsProgress m_TipsProgress = null!;
    private string m_TipID = "";
    private bool m_IsExclusive = true;

    public bool IsExclusive => m_IsExclusive;

    public void Init(TipsProgress progress, Action? onClaim, Action? onClaimFinished)
    {
        m_TipsProgress = progress;
        m_TipID = progress.AchievableID;
        m_IsExclusive = progress.m_IsExclusive;
        SetCallbacks(onClaim, onClaimFinished);
        Fill();

        // Forced, because the row that this one replaces lives until the end of the frame.
        if (progress.IsComplete)
            TutorialManager.Get()?.RegisterTarget(TutorialButton.CollectAhievement, CollectButton, force: true);
    }

    public override void OnClickedCollect()
    {
        if (m_TipsProgress.IsComplete)
            Collect(TipsManager.Get()!, m_TipsProgress);
    }

    public override void OnClickedGoTo() => OnClickedInfo();

    /// <summary>Leads to the tip's place or, if it has none, explains it.</summary>
    public void OnClickedInfo() => AchievementScreen.LeaveFor(
        m_TipsProgress.GetData().GoToID.Length > 0 ? m_TipsProgress.GoToFeature : () => TipsManager.Get()!.TipDialogue(m_TipID));

    protected override void Fill()
    {
        TipsData row = m_TipsProgress.GetData();
        Fill(m_TipsProgress, row.VisibleAfterComplete, row.ProgressBarVisible);
    }
}
