namespace Ironvale.Game;

/// <summary>One of the rewards in an <see cref="EventRewardTooltip"/>; hidden without a reward.</summary>
public sealed class EventRewardTooltipItem : EventRewardWidget
{
    public void Setup(EventReward? reward)
    {
        Object.Active = reward != null;
        if (reward != null)
            Setup(reward, null);
    }
}
