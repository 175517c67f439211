namespace Ironvale.Engine;

/// <summary>Is notified of the messages that a support desk sends to many players at once.</summary>
public interface ICampaignsListener
{
    void OnUnreadMessagesCount(int count);

    void OnSessionBegan();

    void OnSessionEnded();
}
