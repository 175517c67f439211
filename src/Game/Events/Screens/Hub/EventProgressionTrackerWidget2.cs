namespace Ironvale.Game;

/// <summary>All rewards of a track on one bar. Its value is the player's points over the final reward's.</summary>
public sealed class EventProgressionTrackerWidget2 : RewardBar
{
    private ProgressionComponent m_ProgressionComponent = null!;

    public void Setup(ProgressionComponent component)
    {
        m_ProgressionComponent = component;
        ProgressionReward[] rewards = component.GetRewards();
        if (rewards.Length == 0)
            Log.Error($"Could not find any rewards for ProgressionComponent: {component.ID}");
        PlaceRewards(rewards, static _ => true, static reward => ShowTooltip(reward));
        SetProgressBarValue(component.GetFinalRewardValue() is > 0 and long final ? (float)component.GetProgressValue() / final : 1);
    }

    public void StartCollectRewardsSequence(Action? onComplete) => new EventProgressionRewardSequence(this, m_ProgressionComponent).Start(onComplete);

    /// <summary>The rewards are evenly spaced but their points are not; the fill must reach a reward when the points do.</summary>
    protected override float ToFill(float value) =>
        ProgressionComponents.GetSegmentedShare(m_ProgressionComponent.GetRewards(), value * m_ProgressionComponent.GetFinalRewardValue());
}
