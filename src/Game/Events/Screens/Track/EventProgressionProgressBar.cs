namespace Ironvale.Game;

/// <summary>One page of a track: the rewards of one display group, each with an equal segment of the bar.</summary>
public sealed class EventProgressionProgressBar : RewardBar
{
    [Authored] private RectTransform m_ProgressTransform = null!;
    [Authored] private RectTransform m_NarrowParent = null!;
    [Authored] private RectTransform m_WideParent = null!;

    private ProgressionComponent m_ProgressionComponent = null!;
    private ProgressionReward[] m_Rewards = [];

    private EventProgressionTrackerWidget Tracker => Object.GetAbove<EventProgressionTrackerWidget>()!;

    /// <param name="componentID">The track.</param>
    /// <param name="displayGroup">The group of its rewards.</param>
    /// <param name="isNarrow">Leaves room for the widget of the last reward, which the final page doesn't have.</param>
    /// <param name="onRewardClicked">Called with the reward of a pressed widget.</param>
    public void Setup(string componentID, int displayGroup, bool isNarrow, Action<EventReward>? onRewardClicked)
    {
        m_ProgressionComponent = ProgressionComponentDB.Get(componentID)!;
        m_Rewards = ProgressionRewardDB.Instance.GetRewardsInDisplayGroup(componentID, displayGroup);
        m_ProgressTransform.SetParent(isNarrow ? m_NarrowParent : m_WideParent);
        m_ProgressTransform.Fill();
        PlaceRewards(m_Rewards, static reward => !reward.IsFinalReward(), onRewardClicked);
        SetProgressBarValue(GetSliderValueForIndex(m_Rewards.Length - 1));
    }

    /// <summary>How far the player's points fill the bar, up to the reward at this index at most.</summary>
    public float GetSliderValueForIndex(int index) => m_Rewards.Length == 0 ? 0 : MathF.Min(
        ProgressionComponents.GetSegmentedShare(m_Rewards, m_ProgressionComponent.GetProgressValue()),
        (Math.Clamp(index, 0, m_Rewards.Length - 1) + 1f) / m_Rewards.Length);

    public float GetSliderValueForReward(ProgressionReward? reward) =>
        Array.IndexOf(m_Rewards, reward) is >= 0 and int index ? GetSliderValueForIndex(index) : 0;

    public void AnimateProgressBarValue(float from, float to, float duration, Action? onComplete = null) =>
        AnimateProgressBar(from, to, duration, onComplete);

    public void MarkFinalRewardCollected() => Tracker.MarkFinalRewardCollected();

    protected override EventProgressionRewardWidget? FindWidget(ProgressionReward reward) =>
        reward.IsFinalReward() ? Tracker.FinalRewardWidget : base.FindWidget(reward);
}
