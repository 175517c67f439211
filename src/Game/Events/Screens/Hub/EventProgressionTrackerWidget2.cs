namespace Ironvale.Game;

/// <summary>All rewards of a track on one bar. Its value is points over the final reward's, and it waits at the next reward to collect.</summary>
public sealed class EventProgressionTrackerWidget2 : RewardBar
{
    private ProgressionComponent m_ProgressionComponent = null!;
    private EventProgress m_Progress = null!;

    public void Setup(ProgressionComponent component)
    {
        (m_ProgressionComponent, m_Progress) = (component, component.GetEventProgress()!);
        ProgressionReward[] rewards = component.GetRewards();
        if (rewards.Length == 0)
            Log.Error($"Could not find any rewards for ProgressionComponent: {component.ID}");
        PlaceRewards(rewards, static _ => true, static reward => ShowTooltip(reward));
        SetProgressBarValue(GetValueForPoints(GetExpectedProgressBarValue()));
    }

    /// <summary>The points at which the fill stops.</summary>
    public long GetExpectedProgressBarValue() =>
        ProgressionRewardDB.TryGet(m_Progress.GetNextUncollectedProgressionRewardID(m_ProgressionComponent.ID), out ProgressionReward? next)
            ? next.PointsRequired
            : m_Progress.GetProgress(m_ProgressionComponent.ID);

    public float GetValueForPoints(long points) => m_ProgressionComponent.GetFinalRewardValue() is > 0 and long final ? (float)points / final : 1;

    public void StartCollectRewardsSequence(Action? onComplete) => new EventProgressionRewardSequence(this, m_ProgressionComponent).Start(onComplete);

    public void AnimateToReward(ProgressionReward reward, float duration, Action? onComplete) =>
        AnimateProgressBar(CurrentProgressBarValue, GetValueForPoints(reward.PointsRequired), duration, onComplete);

    /// <summary>The rewards are evenly spaced but their points are not; the fill must reach a reward when the points do.</summary>
    protected override float ToFill(float value) =>
        ProgressionComponents.GetSegmentedShare(m_ProgressionComponent.GetRewards(), value * m_ProgressionComponent.GetFinalRewardValue());
}
