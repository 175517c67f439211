namespace Ironvale.Game.UI;

/// <summary>Base class for the cards of a faction's best entry.</summary>
public abstract class EventLeaderboardScreenTopWidget : Behaviour
{
    protected abstract string NobodyTextKey { get; }

    public void Setup(EventLeaderboardCollection collection, ILeaderboardEntry? entry)
    {
        if (entry == null)
        {
            SetupAsEmpty();
            return;
        }

        LeaderboardReward? reward = LeaderboardRewardDB.Instance.GetRewardForEntry(collection, entry);
        Get<EventStandingWidget>()!.Show(LeaderboardComponentDB.Get(collection.LeaderboardID)!, entry, reward);
    }

    public void SetupAsEmpty() => Get<EventStandingWidget>()!.ShowNobody(NobodyTextKey);
}
