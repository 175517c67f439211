/*
 * Shows a leading entry through the EventStandingWidget on the same object and adds a title for
 * its faction. Subclasses supply the text for a board without such an entry.
 */
namespace Ironvale.Game.UI;

/// <summary>Base class for the cards of a faction's best entry.</summary>
public abstract class EventLeaderboardScreenTopWidget : Behaviour
{
    [Authored] private Text m_Title = null!;

    protected abstract string NobodyTextKey { get; }

    public void Setup(EventLeaderboardCollection collection, ILeaderboardEntry? entry)
    {
        // Set on each setup, because the card is reused and may have been empty before.
        m_Title.Object.Active = entry != null;
        if (entry == null)
        {
            SetupAsEmpty();
            return;
        }

        LocUtil.LocalizeAndAssignText(m_Title, entry.Faction == Faction.Skarn ? "Text_Event_BestOfSkarn" : "Text_Event_BestOfIronvale");
        // Looked up by entry, since the leader is usually not the local player.
        LeaderboardReward? reward = LeaderboardRewardDB.Instance.GetRewardForEntry(collection, entry);
        Get<EventStandingWidget>()!.Show(LeaderboardComponentDB.Get(collection.LeaderboardID)!, entry, reward);
    }

    public void SetupAsEmpty() => Get<EventStandingWidget>()!.ShowNobody(NobodyTextKey);
}
